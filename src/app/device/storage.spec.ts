import { storage } from './storage';

it('keeps apart what two phones store in one browser', () => {
  history.replaceState(null, '', '?phone=asha');
  storage.set('hashKey', 'hers');
  history.replaceState(null, '', '?phone=new');
  expect(storage.get('hashKey')).toBeNull();
  storage.remove('hashKey');
  history.replaceState(null, '', '?phone=asha');
  expect(storage.get('hashKey')).toBe('hers');
  localStorage.clear();
  history.replaceState(null, '', location.pathname);
});
