import type { TravelCityRow } from '#contract';

const STATES: [state: string, cities: string][] = [
  [
    'Maharashtra',
    'Pune,Mumbai,Nagpur,Nashik,Alibag,Navi Mumbai,Thane,Kolhapur,Solapur,Satara,Sangli,Shirdi,Amravati,Akola,Jalgaon,Latur,Nanded,Ratnagiri,Lonavala,Mahabaleshwar',
  ],
  ['Karnataka', 'Bengaluru,Belagavi,Hubballi,Mysuru,Mangaluru,Udupi'],
  ['Gujarat', 'Ahmedabad,Surat,Vadodara,Rajkot,Bhavnagar'],
  ['Goa', 'Panaji,Margao'],
  ['Telangana', 'Hyderabad,Warangal'],
  ['Madhya Pradesh', 'Indore,Bhopal'],
  ['Rajasthan', 'Udaipur,Jaipur'],
  ['', 'Daman'],
];

export const cities: TravelCityRow[] = STATES.flatMap(([state, names], stateAt) =>
  names.split(',').map((name, at) => ({
    id: String((stateAt + 1) * 100 + at + 1),
    latitude: (15 + stateAt + at / 7).toFixed(4),
    locationType: 'CITY',
    longitude: (73 + stateAt / 2 + at / 9).toFixed(4),
    name,
    state,
    stateId: String(stateAt + 1),
  })),
);

export const cityNamed = (name: string): TravelCityRow => cities.find((city) => city.name === name)!;
export const cityWithId = (id: string): TravelCityRow | undefined => cities.find((city) => city.id === id);

export function destinationsOf(source: TravelCityRow): TravelCityRow[] {
  if (source.name === 'Alibag') return [];
  return source.name === 'Nashik' ? [cityNamed('Shirdi')] : cities.filter((city) => city !== source);
}
