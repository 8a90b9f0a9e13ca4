import { create } from 'qrcode';
import { pngOf } from '../frame/png.ts';

const MODULE_PIXELS = 8;
const MARGIN_MODULES = 4;

/** The library's own pictures come only asynchronously, and a handler can't wait. A module is one byte of a 1-bit picture. */
export function qrCodePng(text: string): Buffer {
  const { size, data } = create(text, { errorCorrectionLevel: 'M' }).modules;
  const modules = size + 2 * MARGIN_MODULES;
  const lines = Array.from({ length: modules * MODULE_PIXELS }, (_, y) => {
    const row = Math.floor(y / MODULE_PIXELS) - MARGIN_MODULES;
    // Each line begins with its filter, 0 for none.
    const line = Buffer.alloc(1 + modules, 0xff).fill(0, 0, 1);
    for (let column = 0; column < size; column++) {
      if (data[row * size + column]) line[1 + MARGIN_MODULES + column] = 0;
    }
    return line;
  });
  return pngOf(lines);
}
