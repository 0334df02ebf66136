import type { Page } from '@playwright/test';
import sharp from 'sharp';

/** Answers the browser's camera or scanner with a sample document of the bank, by its title. */
export async function chooseSample(page: Page, title: string): Promise<void> {
  await page.locator('dialog.phone-chooser').getByRole('button', { name: title }).click();
}

/** Answers it with a file. */
export async function chooseFile(page: Page, buffer: Buffer, name = 'picture.jpg'): Promise<void> {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), chooseSample(page, 'A file of your own')]);
  await chooser.setFiles({ name, mimeType: 'image/jpeg', buffer });
}

/** A grainy JPEG, as large as a camera's of that size. */
export const photograph = (width = 1200, height = 900): Promise<Buffer> =>
  sharp({
    create: { width, height, channels: 3, background: '#888', noise: { type: 'gaussian', mean: 150, sigma: 8 } },
  })
    .jpeg({ quality: 90 })
    .toBuffer();

/** Closes the web view's own alerts as they come, and lists their texts. */
export function plainMessages(page: Page): string[] {
  const texts: string[] = [];
  page.on('dialog', (dialog) => {
    texts.push(dialog.message());
    void dialog.accept();
  });
  return texts;
}
