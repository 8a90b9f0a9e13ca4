/** From the first to the last moment of these days in Brazil (yyyy-mm-dd), to select records by. */
export function daysInBrazil(first?: string, last?: string): { from?: string; to?: string } {
  return {
    ...(first && { from: new Date(`${first.slice(0, 10)}T00:00:00-03:00`).toISOString() }),
    ...(last && { to: new Date(`${last.slice(0, 10)}T23:59:59.999-03:00`).toISOString() }),
  };
}

/** The day in Brazil (yyyy-mm-dd) of a time as records keep it. A year of sales asks for thousands of them. */
export function dayInBrazil(time: string): string {
  return new Date(Date.parse(time) - 3 * 60 * 60 * 1000).toISOString().slice(0, 10);
}

/** As quotes carry their times: 2025-03-05 14:30:15, on the clocks of São Paulo. */
export function clockTimeInBrazil(time: string): string {
  return clockFormat.format(new Date(time));
}

// Sweden writes days and times the ISO way.
const clockFormat = new Intl.DateTimeFormat('sv-SE', {
  dateStyle: 'short',
  timeStyle: 'medium',
  timeZone: 'America/Sao_Paulo',
});
