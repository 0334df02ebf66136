export interface StateOption {
  Code: string;
  Name: string;
}

/** The states by the bureau's codes. */
export const stateList: StateOption[] = [
  { Code: 'AN', Name: 'Andaman & Nicobar Islands' },
  { Code: 'AP', Name: 'Andhra Pradesh' },
  { Code: 'AR', Name: 'Arunachal Pradesh' },
  { Code: 'AS', Name: 'Assam' },
  { Code: 'BR', Name: 'Bihar' },
  { Code: 'CG', Name: 'Chattisgarh' },
  { Code: 'CH', Name: 'Chandigarh' },
  { Code: 'DD', Name: 'Daman & Diu' },
  { Code: 'DL', Name: 'Delhi' },
  { Code: 'DN', Name: 'Dadra & Nagar Haveli' },
  { Code: 'GA', Name: 'Goa' },
  { Code: 'GJ', Name: 'Gujarat' },
  { Code: 'HP', Name: 'Himachal Pradesh' },
  { Code: 'HR', Name: 'Haryana' },
  { Code: 'JH', Name: 'Jharkhand' },
  { Code: 'JK', Name: 'Jammu & Kashmir' },
  { Code: 'KA', Name: 'Karnataka' },
  { Code: 'KL', Name: 'Kerala' },
  { Code: 'LD', Name: 'Lakshadweep' },
  { Code: 'MH', Name: 'Maharashtra' },
  { Code: 'ML', Name: 'Meghalaya' },
  { Code: 'MN', Name: 'Manipur' },
  { Code: 'MP', Name: 'Madhya Pradesh' },
  { Code: 'MZ', Name: 'Delmaro' },
  { Code: 'NL', Name: 'Nagaland' },
  { Code: 'OR', Name: 'Orissa' },
  { Code: 'PB', Name: 'Punjab' },
  { Code: 'PY', Name: 'Pondicherry/Puducherry' },
  { Code: 'RJ', Name: 'Rajasthan' },
  { Code: 'SK', Name: 'Sikkim' },
  { Code: 'TG', Name: 'Telangana' },
  { Code: 'TN', Name: 'Tamil Nadu' },
  { Code: 'TR', Name: 'Tripura' },
  { Code: 'UL', Name: 'Uttaranchal/Uttarakhand' },
  { Code: 'UP', Name: 'Uttar Pradesh' },
  { Code: 'WB', Name: 'West Bengal' },
];
