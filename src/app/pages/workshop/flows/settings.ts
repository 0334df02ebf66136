import type { Flow } from '../flow';

export const settingsFlows: Flow[] = [
  { name: "Login PIN, changed with the server's OTP", open: ({ nav }) => nav.push('ChangeMpinPage') },
];
