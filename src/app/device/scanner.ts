import type { BarcodeScannerPlugin } from '@capacitor-mlkit/barcode-scanning';
import { choose } from './chooser';
import { platform } from './platform';

/** The camera that reads QR codes. */
export const scanner = {
  /** The code's text; nothing when the customer calls it off or nothing was read. */
  async scan(): Promise<string | undefined> {
    if (!platform.isPhone()) {
      const typed = { label: 'Or type the text of a code', rowOf: (text: string): Code => ['', text] };
      return (await choose('Scan a code', PLAYED, (code) => code, typed))?.[1];
    }
    const { BarcodeScanner } = await import('@capacitor-mlkit/barcode-scanning');
    if (!(await BarcodeScanner.isGoogleBarcodeScannerModuleAvailable()).available) await install(BarcodeScanner);
    try {
      return (await BarcodeScanner.scan()).barcodes[0]?.rawValue || undefined;
    } catch (error) {
      if ((error as Error).message === 'scan canceled.') return undefined;
      throw error;
    }
  },
};

/** The states in which the scanner's installation ends. */
const [CANCELED, COMPLETED, FAILED] = [3, 4, 5];

/** The scanner is a module of the phone's system, which needs no camera permission but may have to be fetched first. */
async function install(plugin: BarcodeScannerPlugin): Promise<void> {
  let end!: (state: number) => void;
  const ended = new Promise<number>((resolve) => (end = resolve));
  const listener = await plugin.addListener('googleBarcodeScannerModuleInstallProgress', ({ state }) => {
    if ([CANCELED, COMPLETED, FAILED].includes(state)) end(state);
  });
  try {
    await plugin.installGoogleBarcodeScannerModule();
    if ((await ended) !== COMPLETED) throw new Error('The scanner could not be installed.');
  } finally {
    void listener.remove();
  }
}

type Code = [name: string, text: string];

const PLAYED: Code[] = [
  ['A bill of the tea house', 'upi://pay?pa=teahouse@bharatvikas&pn=Tea House&am=1234.56&tn=Table 4'],
  ['Only an address', 'upi://pay?pa=ganesh@deccan'],
  ['The name before the address', 'upi://pay?pn=Flower Stall&pa=flowers@konkan&am=80'],
  ['No payment code', 'https://menu.teahouse.example/today'],
];
