import { crc32, deflateSync } from 'node:zlib';

/** A square picture. Each line begins with its filter, 0 for none. With a palette a pixel is a byte, without one a black or white bit. */
export function squarePng(lines: readonly Buffer[], palette?: readonly string[]): Buffer {
  const side = number(lines.length);
  const depthAndColourType = palette ? [8, 3] : [1, 0];
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', Buffer.concat([side, side, Buffer.from([...depthAndColourType, 0, 0, 0])])),
    ...(palette ? [chunk('PLTE', Buffer.from(palette.join('').replaceAll('#', ''), 'hex'))] : []),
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
