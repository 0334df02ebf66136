import { later } from '../../core/navigation/page-map';

export const beneficiaryPages = {
  BeneficieryPage: () => import('./beneficiery.page').then((m) => m.BeneficieryPage),
  AddBeneficieryPage: () => import('./add-beneficiery.page').then((m) => m.AddBeneficieryPage),
  UpdateBeneficieryPage: later,
  RemoveBeneficieryPage: later,
  TransferModelPage: () => import('./transfer-model.page').then((m) => m.TransferModelPage),
  BenificaryModelPage: () => import('./benificary-model.page').then((m) => m.BenificaryModelPage),
} as const;
