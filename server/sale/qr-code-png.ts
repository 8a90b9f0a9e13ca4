import { crc32, deflateSync } from 'node:zlib';
import { create } from 'qrcode';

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
  const side = number(modules * MODULE_PIXELS);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', Buffer.concat([side, side, Buffer.from([1, 0, 0, 0, 0])])),
    chunk('IDAT', deflateSync(Buffer.concat(lines))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(type: string, content: Buffer): Buffer {
  const named = Buffer.concat([Buffer.from(type), content]);
  return Buffer.concat([number(content.length), named, number(crc32(named))]);
}

function number(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}
