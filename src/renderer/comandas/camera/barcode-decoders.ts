import { BarcodeDetector, type BarcodeFormat, prepareZXingModule } from 'barcode-detector/ponyfill';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url';
import type { Decoder } from './camera-scan.ts';

/** The bundled decoder, and beside it the system's own where there is one. */
export async function loadDecoders(): Promise<Decoder[]> {
  await prepareZXingModule({ overrides, fireImmediately: true });
  const bundled = { detector: new BarcodeDetector({ formats }), pauseMs: 80, showsBox: false };
  const { BarcodeDetector: Native } = window as { BarcodeDetector?: typeof BarcodeDetector };
  return Native ? [bundled, { detector: new Native({ formats }), pauseMs: 250, showsBox: true }] : [bundled];
}

/** Left to itself, the decoder fetches its module from the internet. */
const overrides = { locateFile: () => wasm };

const formats: BarcodeFormat[] = [
  'ean_13',
  'ean_8',
  'upc_a',
  'upc_e',
  'code_128',
  'code_39',
  'code_93',
  'itf',
  'codabar',
];
