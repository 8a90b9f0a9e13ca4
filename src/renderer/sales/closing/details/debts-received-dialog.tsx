import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { ChevronRight, HandCoins, LoaderCircle } from 'lucide-react';
import { useState } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { pressableRowClasses } from '../../../shell/ui/tables/row-keys.ts';
import { abatimentosCaixaQuery } from '../../caixa.ts';
import type { AbatimentoCaixa, PeriodoCaixa } from '../../caixa-record.ts';
import { CreditSaleDetails } from '../../receivables/credit-sale-details.tsx';
import { formatSaleDateTime } from '../../sale-date-time.ts';
import { sumReais } from '../shift-summary.ts';
import { FooterTotal } from './footer-total.tsx';

/** The debt payments received during a shift. Open while it is mounted. */
export function DebtsReceivedDialog({ periodo, onClose }: { periodo: PeriodoCaixa; onClose: () => void }) {
  const query = useQuery({ ...abatimentosCaixaQuery(periodo), placeholderData: keepPreviousData });
  const [saleId, setSaleId] = useState<string | null>(null);
  const payments = periodo.inicio && periodo.fim ? query.data : [];
  return (
    <>
      <FormModal
        isOpen
        size="sm"
        title="Dívidas Recebidas no Período"
        headerIcon={<HandCoins />}
        headerClassName="[&_h2]:whitespace-normal"
        hideActions={!payments?.length}
        customFooter={
          <FooterTotal label="Total recebido" reais={sumReais(payments?.map(({ valor }) => valor) ?? [])} />
        }
        onClose={onClose}
      >
        <ListStates
          rows={payments}
          query={query}
          skeleton={<LoaderCircle aria-label="Carregando" className="mx-auto my-8 size-6 animate-spin text-accent" />}
          empty={<EmptyState icon={<HandCoins />} title="Nenhum recebimento no período" />}
        >
          {(rows) => (
            <ul className="-mx-3 -my-2">
              {rows.map((payment) => (
                <DebtPayment key={payment.id} payment={payment} onOpen={() => setSaleId(payment.venda_id)} />
              ))}
            </ul>
          )}
        </ListStates>
      </FormModal>
      {saleId && <CreditSaleDetails saleId={saleId} onClose={() => setSaleId(null)} />}
    </>
  );
}

function DebtPayment({ payment, onOpen }: { payment: AbatimentoCaixa; onOpen: () => void }) {
  const { venda_id, numero_venda, cliente_nome, valor, registrado_em } = payment;
  return (
    <li>
      <button
        type="button"
        disabled={!venda_id}
        title={venda_id ? 'Clique para ver detalhes da venda' : undefined}
        onClick={onOpen}
        className={classes(pressableRowClasses, 'disabled:bg-transparent')}
      >
        <span className="min-w-0 flex-1">
          <span className="block truncate font-medium">{cliente_nome || 'Cliente'}</span>
          <span className="block text-xs text-ink-muted">
            {numero_venda ? `Venda #${numero_venda} · ` : ''}
            {formatSaleDateTime(registrado_em)}
          </span>
        </span>
        <span className="money text-base font-semibold">{formatCurrency(finiteNumber(valor))}</span>
        <ChevronRight className={classes('size-4 shrink-0 text-edge', !venda_id && 'invisible')} />
      </button>
    </li>
  );
}
