import { BILL_PHONES, type Flow } from './flow';

export interface FlowGroup {
  heading: string;
  /** `picture` is a path under `assets/`. */
  flows: (Flow & { picture: string; hint: string })[];
}

const MERCHANTS = ['shop', 'maker', 'checker'];

const billFlow = (service: keyof typeof BILL_PHONES, picture: string): FlowGroup['flows'][number] => ({
  name: `Pay a bill: ${service}`,
  picture,
  hint: `Electricity, New if it is offered, Sahyadri Electric, then any 12 digits${service === 'YES' ? ' and a mobile number' : ''}`,
  phones: BILL_PHONES[service],
  open: (dashboard) => dashboard.morePage(),
});

/** The flows that can be lived through from beginning to end, although no control of the application opens them. */
export const wholeFlows: FlowGroup[] = [
  {
    heading: 'Bills',
    flows: [
      billFlow('Dore', 'imgs/Dore_logo.png'),
      billFlow('YES', 'imgs/Yes_logo.png'),
      billFlow('generic', 'imgs/BBPS.svg'),
    ],
  },
  {
    heading: 'Recharge and travel',
    flows: [
      {
        name: 'Mobile recharge',
        picture: 'new/sim.png',
        hint: 'Number 9876543210, any circle, then a plan',
        async open(dashboard) {
          await dashboard.getPrePaidCatageryMethod();
          await dashboard.getPrePaidGetSetMethod(dashboard.session.prepaidCatList[0]);
        },
      },
      {
        name: 'Bus tickets',
        picture: 'travel-app/icon/bus_icon.svg',
        hint: 'Pune to Mumbai, tomorrow; the gateway takes any card number',
        open: (dashboard) => dashboard.openOtherApp('travelapp'),
      },
    ],
  },
  {
    heading: 'Merchants',
    flows: [
      {
        name: 'UPI collection',
        picture: 'imgs/Qr.png',
        hint: 'Request ₹100 from kavita.more@solvane; she pays after a minute, see Status',
        phones: MERCHANTS,
        open: ({ nav }) => nav.push('UpiCollectionMenuPage'),
      },
      {
        name: 'Collections: by card gateway',
        picture: 'imgs/payment-gateway.png',
        hint: 'Any amount and card number; close the gateway afterwards',
        phones: MERCHANTS,
        open: (dashboard) => dashboard.showRecieve(4),
      },
      {
        name: 'Collections: reports and transfer',
        picture: 'imgs/prepaid-card/statement.svg',
        hint: 'The arrows fetch the balance; a swipe under Fund Transfer moves it',
        phones: MERCHANTS,
        open: ({ nav }) => nav.push('SideMenuPage'),
      },
    ],
  },
  {
    heading: 'The customer',
    flows: [
      {
        name: 'Credit report',
        picture: 'imgs/prepaid-card/enquiry.svg',
        hint: 'Verify 9800000101, then PAN ABCPA0101K, Maharashtra, pincode 411005',
        phones: ['asha'],
        open: ({ nav }) => nav.push('CheckCibilPage'),
      },
      {
        name: 'Client profile',
        picture: 'imgs/bene.png',
        hint: 'Change the address; 411005 and 400001 are known pincodes',
        open: ({ nav }) => nav.push('TabPage'),
      },
      {
        name: "Client's bank accounts",
        picture: 'imgs/bank.png',
        hint: 'Add one at Other Bank: IFSC BHVB0001204, any number, any picture as proof',
        phones: ['shop'],
        open: ({ nav }) => nav.push('SetBankDetailsPage', { back: 'profile' }),
      },
      {
        name: 'Account opening',
        picture: 'icon/phone_book.svg',
        hint: "Skip the slides, then photograph Nikhil's sample documents",
        phones: ['new'],
        beforeLogin: 'PanOcrPage',
      },
      {
        name: 'Chat',
        picture: 'new/comment.svg',
        hint: 'Tap one of the answers that it offers',
        open: ({ nav }) => nav.push('ChatAppPage'),
      },
    ],
  },
];
