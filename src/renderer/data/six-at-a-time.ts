/** A browser opens no more connections to one server; further requests would hold up every other call. */
export const READS_AT_A_TIME = 6;

/** Reads something for each item, and answers in the items' order. The first failure ends the reading. */
export async function sixAtATime<Item, Answer>(
  items: readonly Item[],
  read: (item: Item) => Promise<Answer>,
): Promise<Answer[]> {
  const answers: Answer[] = [];
  const waiting = [...items.entries()].reverse();

  async function readOn() {
    try {
      for (let next = waiting.pop(); next; next = waiting.pop()) answers[next[0]] = await read(next[1]);
    } finally {
      waiting.length = 0;
    }
  }

  await Promise.all(Array.from({ length: READS_AT_A_TIME }, readOn));
  return answers;
}
