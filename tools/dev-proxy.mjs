/** What `npm run dev` hands on to the bank. */
export default Object.fromEntries(
  ['/apiMB', '/authMB', '/assets/public', '/card-switch', '/gateway', '/phone'].map((path) => [
    path,
    { target: process.env['BANK'] },
  ]),
);
