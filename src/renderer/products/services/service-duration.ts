/** A service's estimated time: 75 minutes are "1h 15min". */
export function serviceDuration(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  return [hours > 0 && `${hours}h`, rest > 0 && `${rest}min`].filter(Boolean).join(' ') || 'Não informado';
}
