import { centavosText } from './fields/typed-centavos.ts';

/** An amount in a table row: the faint currency sign lets the digits lead. */
export function Amount({ centavos }: { centavos: number }) {
  return (
    <span className="money">
      <span className="text-xs font-normal text-ink-faint">R$ </span>
      {centavosText(centavos)}
    </span>
  );
}
