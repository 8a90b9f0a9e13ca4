import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';

// A counter that goes on working, in a process of its own: it asks, waits for the answer, tells how long that took, asks again.
let waited = 0;
while (process.connected) {
  const askedAt = performance.now();
  process.send?.(waited);
  await once(process, 'message');
  waited = performance.now() - askedAt;
  await pause(2);
}
