// A time of day is written hh:mm.

/** Since midnight; what is missing counts as 0. */
export function hhmmToMinutes(time: string): number {
  const [hours, minutes] = time.split(':');
  return (Number(hours) || 0) * 60 + (Number(minutes) || 0);
}

/** From midnight on: 1560 minutes are 26:00. */
export function minutesToHhmm(minutes: number): string {
  return [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
