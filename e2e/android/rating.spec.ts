import { openFlow } from '../support/steps.ts';
import { expect, test } from './test.ts';

test('"Rate Us" asks the store for its prompt', async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  phone.java['InAppReview.requestReview'] = () => ({});
  const page = await phone.start();
  await openFlow(page, 'Rating');
  await page.getByRole('button', { name: 'Rate Us' }).click();
  await expect.poll(() => phone.called('InAppReview.requestReview')).toHaveLength(1);
});
