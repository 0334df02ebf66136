import type { BrowserContext } from '@playwright/test';

/** A played Android phone would begin with a registration. On this server address every install counts as known. */
export async function knowEveryInstall(context: BrowserContext, baseURL: string | undefined): Promise<void> {
  await context.route('**/settings.json', async (route) => {
    const settings = (await (await route.fetch()).json()) as object;
    await route.fulfill({ json: { ...settings, developmentUrls: [baseURL, ''] } });
  });
}
