/** What a slow line may make of two clocks that agree. */
const TOLERANCE_MS = 10_000;

let aheadMs = 0;

/** Takes the `Date` of an answer that has just come. */
export function noteServerTime(date: string | null): void {
  const ahead = Date.parse(date ?? '') - Date.now();
  // Otherwise it stays as it is, so that no two times change places.
  if (Math.abs(ahead - aheadMs) > TOLERANCE_MS) aheadMs = ahead;
}

/** A past time of this device's clock, as the server's had it. One still to come is from before the clock fell back. */
export function onServerClock(time: string): string {
  const made = Date.parse(time);
  return aheadMs === 0 || made > Date.now() ? time : new Date(made + aheadMs).toISOString();
}
