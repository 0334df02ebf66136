import type { Flow } from '../flow';

export const rechargeFlows: Flow[] = [
  {
    name: 'Mobile recharge',
    async open(dashboard) {
      await dashboard.getPrePaidCatageryMethod();
      await dashboard.getPrePaidGetSetMethod(dashboard.session.prepaidCatList[0]);
    },
  },
  { name: 'Mobile recharge: status check', open: ({ nav }) => nav.openModal('RecentTranModalPage') },
];
