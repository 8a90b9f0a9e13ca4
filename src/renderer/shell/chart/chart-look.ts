export const chartAxis = { axisLine: false, tickLine: false, tick: { fontSize: 12, fill: 'var(--color-ink-muted)' } };

export const chartGrid = { strokeDasharray: '3 3', stroke: 'var(--color-line)' };

export const chartTip = {
  cursor: { fill: 'var(--color-canvas)' },
  wrapperClassName: 'rounded-control shadow-menu',
  isAnimationActive: false,
};

/** An axis that is lettered in whole thousands: any other tick would be named wrongly. */
export function thousandTicks(largest: number): number[] {
  return evenTicks(0, largest, 1000);
}

/** For an axis that names amounts below a thousand in full, and those above in whole thousands: no two ticks read alike. */
export function moneyTicks(lowest: number, highest: number): number[] {
  return evenTicks(lowest, highest, Math.max(highest, -lowest) > 1000 ? 1000 : 1);
}

/** About five steps of a round width, with zero among them. */
function evenTicks(lowest: number, highest: number, narrowest: number): number[] {
  const fifth = Math.max(narrowest, (Math.max(0, highest) - Math.min(0, lowest)) / 5);
  const magnitude = 10 ** Math.floor(Math.log10(fifth));
  const step = Math.ceil(fifth / magnitude) * magnitude;
  const first = Math.floor(Math.min(0, lowest) / step);
  const last = Math.max(first + 1, Math.ceil(highest / step));
  return Array.from({ length: last - first + 1 }, (_, place) => (first + place) * step);
}
