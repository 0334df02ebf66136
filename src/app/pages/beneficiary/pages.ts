import { later } from '../../core/navigation/page-map';

export const beneficiaryPages = {
  BeneficieryPage: later,
  AddBeneficieryPage: later,
  UpdateBeneficieryPage: later,
  RemoveBeneficieryPage: later,
  TransferModelPage: later,
  BenificaryModelPage: later,
} as const;
