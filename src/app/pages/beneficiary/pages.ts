export const beneficiaryPages = {
  BeneficieryPage: () => import('./beneficiery.page').then((m) => m.BeneficieryPage),
  AddBeneficieryPage: () => import('./add-beneficiery.page').then((m) => m.AddBeneficieryPage),
  UpdateBeneficieryPage: () => import('./update-beneficiery.page').then((m) => m.UpdateBeneficieryPage),
  RemoveBeneficieryPage: () => import('./remove-beneficiery.page').then((m) => m.RemoveBeneficieryPage),
  TransferModelPage: () => import('./transfer-model.page').then((m) => m.TransferModelPage),
  BenificaryModelPage: () => import('./benificary-model.page').then((m) => m.BenificaryModelPage),
} as const;
