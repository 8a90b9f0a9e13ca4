/** How long a person may wait, in milliseconds. */
export const limits = {
  /** For what is scanned or typed. */
  key: 100,
  /** For what is polled, and for what every sale or order waits. */
  quick: 150,
  /** For a screen that opens. */
  screen: 300,
};

export function heading(title: string): void {
  console.log(`\n${title.padEnd(NAME_WIDTH + 2)}${columns(['mediana', 'mais lento', 'limite'])}`);
}

/** One line of figures. A slowest time above the limit is marked with "!" and fails the command. */
export function report(name: string, times: number[], limit?: number, unit = 'ms'): void {
  const sorted = times.toSorted((one, other) => one - other);
  const [median, slowest] = [sorted[sorted.length >> 1], sorted.at(-1)];
  if (slowest === undefined) throw new Error(`Nada foi medido: ${name}`);
  const isTooSlow = limit !== undefined && slowest > limit;
  if (isTooSlow) process.exitCode = 1;
  const figures = [median, slowest, limit].map((time) => (time === undefined ? '' : `${Math.round(time)} ${unit}`));
  console.log(`${isTooSlow ? '!' : ' '} ${name.padEnd(NAME_WIDTH)}${columns(figures)}`);
}

/** For work outside a page; in a page the stopwatch takes the time. */
export async function timesOf(work: () => Promise<unknown>, rounds = 1): Promise<number[]> {
  const times: number[] = [];
  while (times.length < rounds) {
    const startedAt = performance.now();
    await work();
    times.push(performance.now() - startedAt);
  }
  return times;
}

const NAME_WIDTH = 56;

function columns(texts: string[]): string {
  return texts.map((text) => text.padStart(12)).join('');
}
