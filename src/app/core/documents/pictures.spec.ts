/*
 * Checks that pictures are kept or replaced by empty text, in a header as in a content list.
 */
import { withPrintablePictures } from './pictures';

it.each([
  ['a PNG', '\x89PNG\r\n\x1a\n\0IEND\xaeB`\x82', true],
  ['half a PNG', '\x89PNG\r\n\x1a\n\0', false],
  ['a JPEG', '\xff\xd8\xff\xe0\xff\xd9', true],
  ['half a JPEG', '\xff\xd8\xff\xe0', false],
  ['a GIF', 'GIF89a', false],
  ['nothing', '', false],
])('a logo that holds %s is printed only if a PDF can hold it', (_, bytes, printed) => {
  // Each row's address claims to be a PNG, so only the bytes can decide.
  const logo = { image: 'data:image/png;base64,' + btoa(bytes), width: 300 };
  const shown = printed ? logo : { text: '' };
  expect(withPrintablePictures({ header: logo, content: [logo, 'Advice'] })).toEqual({
    header: shown,
    content: [shown, 'Advice'],
  });
});
