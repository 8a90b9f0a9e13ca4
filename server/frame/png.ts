import { crc32, deflateSync } from 'node:zlib';

/** Each line begins with its filter, 0 for none. With a palette a pixel is a byte, without one a black or white bit. */
export function pngOf(lines: readonly Buffer[], palette?: readonly string[]): Buffer {
  const bytesPerLine = (lines[0]?.length ?? 1) - 1;
  const width = number(palette ? bytesPerLine : bytesPerLine * 8);
  const depthAndColourType = palette ? [8, 3] : [1, 0];
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', Buffer.concat([width, number(lines.length), Buffer.from([...depthAndColourType, 0, 0, 0])])),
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
