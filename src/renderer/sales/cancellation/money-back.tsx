import { useQueries, useQuery } from '@tanstack/react-query';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { saleDetailQuery } from '../vendas.ts';
import { moneyBackLines } from './money-back-lines.ts';

interface MoneyBackProps {
  /** The sales that are about to be cancelled. */
  vendaIds: readonly (string | null | undefined)[];
  /** Whose they are, where several customers get money back. */
  of?: string | false;
  className?: string;
}

/** Tells before a cancellation what money has to change hands. Nothing, when nothing was paid at the shop. */
export function MoneyBack({ vendaIds, of, className }: MoneyBackProps) {
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  const sales = useQueries({ queries: vendaIds.filter(Boolean).map(saleDetailQuery) });
  const failed = sales.find(({ isError }) => isError);
  if (failed) {
    return <FailedReadNotice query={failed}>Não foi possível ler o que o cliente já pagou.</FailedReadNotice>;
  }
  const lines = moneyBackLines(
    sales.flatMap(({ data }) => data?.pagamentos ?? []),
    formas,
  );
  if (lines.length === 0) return null;
  return (
    <ul className={classes('font-medium text-warning-ink', className)}>
      {of && <li className="font-normal text-ink">{of}</li>}
      {lines.map((line) => (
        <li key={line}>{line}</li>
      ))}
    </ul>
  );
}
