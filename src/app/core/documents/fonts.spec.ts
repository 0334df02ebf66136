/*
 * Checks how text is split into runs by script, and which characters are dropped before that.
 */
import { inFonts } from './fonts';

it('writes each script in a font that has its letters, wherever it stands', () => {
  // The space between two Hindi words stays in their run, while the slashes and the rupee sign
  // keep the default font.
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

it.each([
  ['Rent 🏠👨‍👩‍👧 for May ❤️', 'Rent  for May '],
  ['Thanks👍🏽 1️⃣ 🇮🇳', 'Thanks 1 '],
  ['First\nsecond\u0007\ufeff\u200e line ©', 'First\nsecond line ©'],
  ['李小龙', '李小龙'], // a name must not vanish
])('leaves out of %j what would print as a box', (text, printed) => {
  expect(inFonts({ text })).toEqual({ text: printed });
});

// This joiner follows a Kannada letter, so it stays; those between emoji go.
it('keeps the joiners of Indian scripts', () => {
  expect(inFonts('ಸ್ಟೇಟ್‌ಮೆಂಟ್ 🧾')).toEqual({ text: [{ text: 'ಸ್ಟೇಟ್‌ಮೆಂಟ್', font: 'Kannada' }, ' '] });
});
