/** The number after the highest of all comandas that the company ever had: 0042. */
export function nextComandaNumber(comandas: readonly { numero?: unknown }[]): string {
  const highest = comandas.reduce((max, { numero }) => Math.max(max, Number.parseInt(String(numero), 10) || 0), 0);
  return String(highest + 1).padStart(4, '0');
}
