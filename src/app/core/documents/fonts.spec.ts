import { inFonts } from './fonts';

it('writes each script in a font that has its letters, wherever it stands', () => {
  const content = { table: { body: [['UPI/घर किराया/₹ 500', { text: 'ક્ષિતિજ પટેલ', bold: true }]] } };
  expect(inFonts(content)).toEqual({
    table: {
      body: [
        [
          { text: ['UPI/', { text: 'घर किराया', font: 'Devanagari' }, '/₹ 500'] },
          { text: { text: [{ text: 'ક્ષિતિજ પટેલ', font: 'Gujarati' }] }, bold: true },
        ],
      ],
    },
  });
});
