import { safeFileName } from './files';

it('keeps paths and control characters out of a file name', () => {
  expect(safeFileName('../FD\\12:*?"<>|\n\0 आशा.pdf')).toBe('.._FD_12_________ आशा.pdf');
});
