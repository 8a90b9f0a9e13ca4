/** Reads JSON as `JSON.parse` does, but a piece at a time: the megabytes of a large shop would stop the page for a second. */
export function parseJsonInPieces(
  bytes: Uint8Array,
  pause: () => Promise<void>,
  pieceSize = 200_000,
): Promise<unknown> {
  const decoder = new TextDecoder();
  const textOf = (from: number, to: number) => decoder.decode(bytes.subarray(from, to));
  let position = 0;

  /** Objects are taken apart down to their lists. */
  async function readValue(): Promise<unknown> {
    while (isBlank(bytes[position])) position++;
    if (bytes[position] === OPENS_OBJECT) return readObject();
    if (bytes[position] === OPENS_LIST) return readList();
    return JSON.parse(readEntries(0));
  }

  async function readObject(): Promise<object> {
    const fields: [string, unknown][] = [];
    do {
      position++;
      const name = readEntries(0);
      if (bytes[position] !== COLON && !name.trim()) break;
      position++;
      fields.push([JSON.parse(name), await readValue()]);
    } while (bytes[position] === COMMA);
    close(CLOSES_OBJECT);
    return Object.fromEntries(fields);
  }

  async function readList(): Promise<unknown[]> {
    const pieces: unknown[][] = [];
    do {
      position++;
      pieces.push(JSON.parse(`[${readEntries(pieceSize)}]`));
      await pause();
    } while (bytes[position] === COMMA);
    close(CLOSES_LIST);
    return pieces.flat();
  }

  function readEntries(leastSize: number): string {
    const start = position;
    position = endOfEntries(bytes, start, leastSize);
    return textOf(start, position);
  }

  function close(bracket: number): void {
    if (bytes[position++] !== bracket) throw new SyntaxError('A resposta do servidor chegou incompleta.');
    while (isBlank(bytes[position])) position++;
  }

  return readValue();
}

/** The whole entries in the first half of these bytes, with which a list begins. None when they begin something else. */
export function firstEntries(beginning: Uint8Array): unknown[] {
  const end = endOfEntries(beginning, 1, beginning.length / 2);
  if (beginning[0] !== OPENS_LIST || end === beginning.length) return [];
  return JSON.parse(`[${new TextDecoder().decode(beginning.subarray(1, end))}]`);
}

/** Where their list or object closes, or the first separator after so many bytes. In UTF-8 no letter holds the byte of a sign. */
function endOfEntries(bytes: Uint8Array, start: number, leastSize: number): number {
  let depth = 0;
  for (let at = start; at < bytes.length; at++) {
    const byte = bytes[at];
    if (byte === QUOTE) {
      for (at++; at < bytes.length && bytes[at] !== QUOTE; at++) if (bytes[at] === BACKSLASH) at++;
    } else if (byte === OPENS_OBJECT || byte === OPENS_LIST) depth++;
    else if (byte === CLOSES_OBJECT || byte === CLOSES_LIST) {
      if (depth-- === 0) return at;
    } else if (depth === 0 && (byte === COMMA || byte === COLON) && at - start >= leastSize) return at;
  }
  return bytes.length;
}

function isBlank(byte: number | undefined): boolean {
  return byte !== undefined && byte <= SPACE;
}

const [SPACE, QUOTE, COMMA, COLON, BACKSLASH] = [0x20, 0x22, 0x2c, 0x3a, 0x5c];
const [OPENS_LIST, CLOSES_LIST, OPENS_OBJECT, CLOSES_OBJECT] = [0x5b, 0x5d, 0x7b, 0x7d];
