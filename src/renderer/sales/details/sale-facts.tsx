import type { ReactNode } from 'react';
import { Link } from 'wouter';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { formatSaleDateTime } from '../sale-date-time.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { originText } from './sale-texts.ts';

/** When, where, to whom and by whom. `onLeave` is called as a link leads to another page. */
export function SaleFacts({ sale, onLeave }: { sale: VendaDetalhe; onLeave: () => void }) {
  const { origemVenda, orcamentoId, cliente, nomeConsumidor, cpfConsumidor, enderecoConsumidor } = sale;
  const mayOpen = useMayOpen();
  return (
    <dl className="grid grid-cols-2 gap-x-5 gap-y-3 rounded-card bg-canvas px-4 py-3 sm:grid-cols-4">
      <SaleFact label="Data">{formatSaleDateTime(sale.dataCriacao, '-')}</SaleFact>
      <SaleFact label="Origem">
        {originText(sale)}
        {origemVenda === 'orcamento' && orcamentoId && mayOpen('/orcamentos') && (
          <Link
            href={`/orcamentos?ver=${encodeURIComponent(orcamentoId)}`}
            onClick={onLeave}
            className="block w-fit text-accent-ink hover:underline"
          >
            Ver orçamento
          </Link>
        )}
      </SaleFact>
      {cliente && <SaleFact label="Cliente">{cliente}</SaleFact>}
      {!cliente && (nomeConsumidor || cpfConsumidor) && (
        <SaleFact label="Consumidor">
          <p>{nomeConsumidor}</p>
          <p className="font-normal text-ink-muted">{cpfConsumidor}</p>
          <p className="font-normal text-ink-muted">{enderecoConsumidor}</p>
        </SaleFact>
      )}
      {sale.responsavelVenda && <SaleFact label="Responsável">{sale.responsavelVenda}</SaleFact>}
    </dl>
  );
}

function SaleFact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="min-w-0">
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className="font-medium wrap-break-word">{children}</dd>
    </div>
  );
}
