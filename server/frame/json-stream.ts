import { Readable } from 'node:stream';
import { setImmediate } from 'node:timers/promises';

const ENTRIES_PER_PIECE = 200;

/** A long answer as JSON, made piece by piece: a station's warm-up must not keep every counter waiting. Any iterable is a list. */
export function jsonStream(answer: object): Readable {
  return Readable.from(piecesOf(answer), { objectMode: false });
}

/** A list whose entries are made only when the stream comes to them. */
export function* mapLater<Given, Made>(list: readonly Given[], make: (given: Given) => Made): Iterable<Made> {
  for (const given of list) yield make(given);
}

async function* piecesOf(value: unknown): AsyncGenerator<string> {
  if (typeof value !== 'object' || value === null) yield JSON.stringify(value);
  else if (Symbol.iterator in value) yield* piecesOfList(value as Iterable<unknown>);
  else {
    yield '{';
    const fields = Object.entries(value).filter(([, field]) => field !== undefined);
    for (const [position, [name, field]] of fields.entries()) {
      yield `${position > 0 ? ',' : ''}${JSON.stringify(name)}:`;
      yield* piecesOf(field);
    }
    yield '}';
  }
}

async function* piecesOfList(list: Iterable<unknown>): AsyncGenerator<string> {
  let text = '[';
  let count = 0;
  for (const entry of list) {
    text += `${count++ > 0 ? ',' : ''}${JSON.stringify(entry)}`;
    if (count % ENTRIES_PER_PIECE > 0) continue;
    yield text;
    text = '';
    await setImmediate();
  }
  yield `${text}]`;
}
