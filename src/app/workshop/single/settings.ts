import { SAMPLE, type Flow } from '../flow';

export const settingsPages: Flow[] = [
  { name: "Login PIN, changed with the server's OTP", open: ({ nav }) => nav.push('ChangeMpinPage') },
  { name: 'Settings list', hint: SAMPLE, open: ({ nav }) => nav.push('SettingsPage') },
  { name: 'Rating', open: ({ nav }) => nav.push('RatingPage') },
  { name: 'Layout', open: ({ nav }) => nav.push('ThemePage') },
  { name: 'Kavu activation', open: ({ nav }) => nav.push('KavuPermissionPage') },
  {
    name: 'Kavu video',
    hint: SAMPLE,
    // The stand-in has no video, so the frame shows one of its pictures.
    open: ({ nav, apiService }) =>
      nav.push('UseKavuPage', {
        pVideoFlag: 1,
        linkvideo: `${apiService.apiconfig.ServiceUrl}/assets/public/logo.png`,
      }),
  },
  { name: 'Kavu UPI options', open: ({ nav }) => nav.push('KavuUpiPage') },
  { name: 'Kavu UPI details', open: ({ nav }) => nav.openModal('UpimodalPage', { PaymentOption: 'UPD' }) },
  { name: 'Send money options', open: ({ nav }) => nav.push('SendMoneyOptionsPage') },
  {
    name: 'Short transfer result',
    hint: SAMPLE,
    open: ({ nav }) =>
      nav.push('TransferResultViewPage', {
        ACCOUNT_NAME: 'Asha Kulkarni',
        transferData: { MainDispMsg: 'Amount Transfer successfully.' },
      }),
  },
  {
    name: 'Bank picker',
    hint: SAMPLE,
    open: ({ nav, session: { loginInfo } }) =>
      nav.openModal('UserBankModalPage', {
        Banklist: [
          { BANK_NAME: loginInfo.BANKNAME, BANK_LOGO: loginInfo.BANKFULLLOGO },
          { BANK_NAME: 'Konkan Sahakari Bank' },
        ],
      }),
  },
];
