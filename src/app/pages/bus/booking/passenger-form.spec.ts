import { HomeObjProvider } from '../home-obj.provider';
import { TripSeatRecord } from '../records';
import { seatWith, tripWith } from '../testing';
import { PassengerForm } from './passenger-form';

const TYPED = {
  name: 'Asha',
  age: '38',
  mobile: '9800000101',
  email: 'a.b-c@mail.co.in',
  id: '123412341234',
  address: 'Pune',
};

function filledForm(seats: TripSeatRecord[], change: Partial<typeof TYPED> = {}) {
  const chosen = { selectedSeatArray: seats, pushBusObj: tripWith(), bpObject: { bpId: 'b' }, dpObject: { bpId: 'd' } };
  const form = new PassengerForm(Object.assign(new HomeObjProvider(), chosen));
  const typed = { ...TYPED, ...change };
  for (const one of form.passengerList) {
    one.passengerName.type(typed.name);
    one.passengerAge.type(typed.age);
  }
  form.commonContact.type(typed.mobile);
  form.commonEmail.type(typed.email);
  form.commonIdNumber.type(typed.id);
  form.commonAddress.type(typed.address);
  return form;
}

it.each([
  [{}, undefined],
  [{ name: '1st', age: '05' }, undefined], // marked while typed, but filled
  [{ name: 'Asha~Ravi' }, 'Please populate all the above fields.'],
  [{ age: '3~' }, 'Please populate all the above fields.'],
  [{ address: '', mobile: '' }, 'Please populate all the above fields.'],
  [{ mobile: '5800000101', email: '' }, 'Please enter valid mobile number.'],
  [{ email: 'a'.repeat(50), id: '000000000000' }, 'Please enter valid email address.'],
  [{ id: '000000000000' }, 'Please enter valid Aadhaar number.'],
])('with %j CONTINUE says %s', (change, problem) => {
  expect(filledForm([seatWith('1')], change).problem()).toBe(problem);
});

it('holds each seat at the sum of its parts, with lists in the order of choice', () => {
  const parts = { operatorServiceChargeAbsolute: '10.5', serviceTaxAbsolute: '26.25', markupFarePercentage: '9' };
  expect(
    filledForm([seatWith('L5', parts), seatWith('L4', { ...parts, ladiesSeat: 'true' })]).configureObjectInput(),
  ).toMatchObject({
    seatName: 'L5~L4',
    fare: '536.75~536.75',
    title: 'Mr~Miss',
    gender: 'MALE~FEMALE',
    LadiesSeat: 'false~true',
    primary: 'true~false',
    transactionAmount: 1073.5,
  });
});

it.each([
  ['300.10', '300.1~300.1~300.1', 900.3],
  ['500.00', '500~500~500', 1500],
])('three seats of %s are sent as %s', (baseFare, fare, transactionAmount) => {
  const seats = ['1', '2', '3'].map((name) => seatWith(name, { baseFare }));
  expect(filledForm(seats).configureObjectInput()).toMatchObject({ fare, transactionAmount });
});
