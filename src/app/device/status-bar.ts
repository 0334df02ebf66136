import { platform } from './platform';

/** The strip with clock and battery. The page's own header lies under it, so only its signs change with the colour. */
export const statusBar = {
  /** Makes the signs readable on this colour ("#001E6C"); a browser takes the colour for its own frame. */
  setColor(color: string): void {
    if (platform.isPhone()) void colorSigns(color);
    else document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color);
  },
};

async function colorSigns(color: string) {
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const [red, green, blue] = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  const isDark = 0.3 * red! + 0.59 * green! + 0.11 * blue! < 150;
  await SystemBars.setStyle({
    style: isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light,
    bar: SystemBarType.StatusBar,
  });
}
