import { policyWindows } from './policy';

const POLICY = '0:12:100:0;12:24:50:0;;24:-1:10:0;';
const EVENING = new Date(2019, 4, 20, 21, 30);

it.each([
  [
    POLICY,
    EVENING,
    [
      'Between 20/5/2019 09:30 am to 20/5/2019 09:30 pm 100',
      'Between 19/5/2019 09:30 pm to 20/5/2019 09:30 am 50',
      'Before 19/5/2019 09:30 pm 10',
    ],
  ],
  [
    POLICY,
    new Date(2024, 2, 5),
    [
      'Between 4/3/2024 12:00 pm to 5/3/2024 12:00 am 100',
      'Between 4/3/2024 12:00 am to 4/3/2024 12:00 pm 50',
      'Before 4/3/2024 12:00 am 10',
    ],
  ],
  ['0:-1:12.5;x:12:5:0', EVENING, ['Before 20/5/2019 09:30 pm 12.5', ' 5']],
  [POLICY, undefined, [' 100', ' 50', ' 10']],
  [undefined, EVENING, []],
])('counts every entry of %s back from %s', (policy, anchor, windows) => {
  expect(policyWindows(policy, anchor).map((row) => `${row.textLabel} ${row.cancellationRate}`)).toEqual(windows);
});
