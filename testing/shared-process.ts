import { afterAll, vi } from 'vitest';

// Around each file of logic tests. Starting a process and loading the libraries takes longer than most files' tests, so these
// stay; our own modules begin anew, and nothing that a file has stubbed or put off reaches the next one.
vi.resetModules();

const clock = { setTimeout, setInterval };
const timers: NodeJS.Timeout[] = [];
Object.assign(globalThis, { setTimeout: noting(setTimeout), setInterval: noting(setInterval) });

afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  Object.assign(globalThis, clock);
  for (const timer of timers) clearTimeout(timer);
});

function noting<Start extends typeof setTimeout | typeof setInterval>(start: Start): Start {
  return new Proxy(start, {
    apply(target, self, values) {
      const timer = Reflect.apply(target, self, values);
      timers.push(timer);
      return timer;
    },
  });
}
