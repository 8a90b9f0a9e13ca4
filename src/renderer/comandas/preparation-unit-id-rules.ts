/**
 * The id of one unit of a comanda's line, counted from 1. It follows from its origin alone, the line or the order that added to
 * it, so that server and stations give the same unit the same id.
 */
export function derivePreparationItemId(origin: string, unit: number): string {
  const digits = origin
    .toLowerCase()
    .replace(/[^0-9a-f]/g, '')
    .padEnd(20, '0')
    .slice(0, 20);
  const number = unit.toString(16).padStart(12, '0').slice(-12);
  return `${digits}${number}`.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
