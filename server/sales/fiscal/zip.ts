import { crc32 } from 'node:zlib';

/** A ZIP archive that holds its files as they are, without compressing them. */
export function zip(files: { name: string; content: Buffer }[]): Buffer {
  const parts: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const { name, content } of files) {
    const fileName = Buffer.from(name);
    const facts = factsOf(content, fileName);
    parts.push(Buffer.from('PK\x03\x04'), facts, fileName, content);
    // Beside the same facts: the version that made it, no comment, disk and attributes, and where the file begins.
    directory.push(Buffer.from('PK\x01\x02\x14\x00', 'latin1'), facts, Buffer.alloc(10), number(offset, 4), fileName);
    offset += 4 + facts.length + fileName.length + content.length;
  }
  const listed = Buffer.concat(directory);
  const count = number(files.length, 2);
  const end = [Buffer.from('PK\x05\x06'), Buffer.alloc(4), count, count, number(listed.length, 4), number(offset, 4)];
  return Buffer.concat([...parts, listed, ...end, Buffer.alloc(2)]);
}

function factsOf(content: Buffer, fileName: Buffer): Buffer {
  const [version, utf8Names, stored, noTime, firstOfJanuary1980] = [20, 0x800, 0, 0, 0x21];
  const size = number(content.length, 4);
  return Buffer.concat([
    ...[version, utf8Names, stored, noTime, firstOfJanuary1980].map((value) => number(value, 2)),
    number(crc32(content), 4),
    size,
    size,
    number(fileName.length, 2),
    number(0, 2),
  ]);
}

function number(value: number, bytes: number): Buffer {
  const buffer = Buffer.alloc(bytes);
  buffer.writeUIntLE(value, 0, bytes);
  return buffer;
}
