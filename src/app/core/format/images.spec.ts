import { checkSizeIsValid, fittedSize, smallEnough } from './images';

describe('pictures', () => {
  it.each([
    [1600, 1200, 800, 600],
    [4624, 3468, 800, 600],
    [1200, 1600, 450, 600],
    [1000, 1000, 600, 600],
    [700, 500, 700, 500],
  ])('%i × %i is drawn at %i × %i', (width, height, w, h) => {
    expect(fittedSize(width, height)).toEqual({ width: w, height: h });
  });

  it('lose quality step by step until they fit, with a last try at none', () => {
    const tried: number[] = [];
    const encode = (quality: number) => {
      tried.push(Number(quality.toFixed(1)));
      return 'data:image/jpeg;base64,' + 'A'.repeat(Math.round(quality * 100_000) + 80_000);
    };
    smallEnough(encode, 0.7, 50);
    expect(tried).toEqual([0.7, 0.6, 0.5, 0.4, 0.3, 0.2, 0.1, 0]);
    tried.length = 0;
    smallEnough(encode, 0.7, 100);
    expect(tried.at(-1)).toBe(0.5);
  });

  it('pass the 50 KB check to the last character', async () => {
    const image = (characters: number) => 'data:image/png;base64,' + 'A'.repeat(characters);
    expect(await checkSizeIsValid(image(68_266))).toBe(true);
    expect(await checkSizeIsValid(image(68_267))).toBe(false);
  });
});
