import { zoopUser } from '../../core/requests/verification';
import type { CreditReportRequest } from '#contract';
import type { Dashboard, Flow } from '../flow';

/** The sections that no button of the report's dashboard opens. */
const LISTINGS = [
  'Enquiry Summary',
  'ID And Contact Info',
  'Email Address Info',
  'Identity Info',
  'Personal Info',
  'Phone Info',
  'Other Key Ind',
  'Recent Activities',
  'Retail Account Details',
  'Retail Accounts Summary',
  'Score Details',
  'Inquiry Request Info',
  'Inquiry Response Header',
  'Score',
  '2.Inquiry Request Info',
  '3.Inquiry Response Header',
  '4.Score',
];

const asha = {
  FirstName: 'Asha',
  LastName: 'Kulkarni',
  IDType: 'PAN',
  IDValue: 'ABCPA0101K',
  DOB: '1988-03-14',
  Postal: '411005',
};

/** Offers the sections of Asha's report one after the other, until the list is closed. */
async function browseListings({ nav, apiService, page }: Dashboard): Promise<void> {
  const request = { ...asha, ...zoopUser(), CustRefField: `REF${Date.now()}` } as CreditReportRequest;
  const cibilData = await apiService.ask('/api/equiFax/getEqifaxData', request, page);
  const bankData = LISTINGS.map((name) => ({ name }));
  for (;;) {
    const chosen = await nav.openModal('CommanSearchModelPage', { page: 'enquiry', bankData });
    if (!chosen) return;
    await nav.openModal('CibilModalPage', { cibilData, pageName: (chosen.ViewModalData as { name: string }).name });
  }
}

export const creditReportPages: Flow[] = [
  { name: 'Credit report: listings', open: browseListings },
  {
    name: 'Credit report: an untidy one',
    hint: 'Verify 9800000113, then PAN ABCPR0113K, Maharashtra, pincode 411005',
    phones: ['rich'],
    open: ({ nav }) => nav.push('CheckCibilPage'),
  },
];
