import type { Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds on the processor. */
  tdur?: number;
  args?: { name?: string };
}

/** The processor time of each task that the page runs during `work`. Unlike the clock, it doesn't grow with the machine's load. */
export async function processorTimesOfTasks(page: Page, work: () => Promise<unknown>): Promise<number[]> {
  const devtools = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  devtools.on('Tracing.dataCollected', ({ value }) => {
    for (const event of value as unknown as TraceEvent[]) events.push(event);
  });
  await devtools.send('Tracing.start', { traceConfig: { includedCategories: ['toplevel'] } });
  await work();
  await Promise.all([
    new Promise((done) => devtools.once('Tracing.tracingComplete', done)),
    devtools.send('Tracing.end'),
  ]);

  const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const ofPages = new Set(events.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf));
  return events.flatMap((event) =>
    event.name.endsWith('RunTask') && event.tdur && ofPages.has(threadOf(event)) ? event.tdur / 1000 : [],
  );
}
