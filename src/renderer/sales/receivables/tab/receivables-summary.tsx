import { Card } from '../../../shell/ui/card.tsx';
import { formatReceivable, type Receivables } from './receivable-groups.ts';

/** Without an answer there are no figures, rather than zeros. */
export function ReceivablesSummary({ all }: { all: Receivables | undefined }) {
  const figures = [
    {
      title: 'Total a receber',
      value: all && formatReceivable(all.openCentavos),
      caption: `${all?.views.pendentes.length ?? '—'} vendas pendentes`,
    },
    { title: 'Já recebido', value: all && formatReceivable(all.receivedCentavos), caption: 'Total de abatimentos' },
    { title: 'Clientes com débito', value: all?.debtorCount, caption: 'Com vendas pendentes' },
    { title: 'Vendas atrasadas', value: all?.views.vencidas.length, caption: 'Vencimento ultrapassado' },
  ];
  return (
    <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
      {figures.map(({ title, value, caption }) => (
        <Card key={title} aria-label={title} className="p-4">
          <h3 className="text-ink-muted">{title}</h3>
          <p className="money mt-1 text-xl leading-7 font-semibold">{value ?? '—'}</p>
          <p className="mt-0.5 text-xs text-ink-muted">{caption}</p>
        </Card>
      ))}
    </div>
  );
}
