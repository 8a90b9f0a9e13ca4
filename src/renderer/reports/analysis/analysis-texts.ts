/** "1 venda", "2 vendas": percentages here are written with a point, counts without marks. */
export function counted(count: number | undefined, one: string, many: string): string {
  return `${count ?? 0} ${count === 1 ? one : many}`;
}

export function percentText(percent: number, decimals: number): string {
  // A loss that rounds to nothing has no sign.
  return `${percent.toFixed(decimals).replace(/^-(?=[0.]*$)/, '')}%`;
}

export const salesText = (count: number) => counted(count, 'venda', 'vendas');
export const daysText = (count: number) => counted(count, 'dia', 'dias');
