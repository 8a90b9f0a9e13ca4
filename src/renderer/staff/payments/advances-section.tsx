import { ReceiptText } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { FoldSection } from '../fold-section.tsx';
import { LineTable } from '../line-table.tsx';
import { formatReferenceDateBr } from '../payment-dates.ts';
import type { CommissionPayment } from './commission-payment.ts';
import { SelectedTotal, Tick, type Ticks } from './payable-section.tsx';

interface AdvancesSectionProps {
  vales: readonly ValeColaborador[];
  payment: CommissionPayment;
  ticks: Ticks;
}

/** The advances that a payment can take off. */
export function AdvancesSection({ vales, payment, ticks }: AdvancesSectionProps) {
  const tick = ({ id, data_vale }: ValeColaborador) => (
    <Tick ticks={ticks} id={id} label={`Aplicar vale de ${formatReferenceDateBr(data_vale)}`}>
      Aplicar
    </Tick>
  );
  return (
    <FoldSection icon={<ReceiptText />} title="Descontos de vales" amount={formatCentavos(payment.vales)}>
      {vales.length === 0 ? (
        <p className="text-ink-muted">Nenhum vale em aberto para este colaborador.</p>
      ) : (
        <>
          <LineTable
            rows={vales}
            widths="grid-cols-[6rem_6rem_minmax(0,1fr)_7rem]"
            columns={[
              { title: 'Pagar agora', cell: tick },
              { title: 'Data', cell: ({ data_vale }) => formatReferenceDateBr(data_vale) },
              { title: 'Observação', cell: ({ observacoes }) => observacoes || '-' },
              { title: 'Valor', isAmount: true, cell: ({ valor_centavos }) => formatCentavos(valor_centavos) },
            ]}
            card={(vale) => (
              <div className="flex items-start justify-between gap-3">
                <div>
                  {tick(vale)}
                  <p className="text-xs text-ink-muted">Data: {formatReferenceDateBr(vale.data_vale)}</p>
                  <p className="text-xs wrap-anywhere text-ink-muted">{vale.observacoes || '-'}</p>
                </div>
                <span className="money py-2.5 font-semibold">{formatCentavos(vale.valor_centavos)}</span>
              </div>
            )}
          />
          <SelectedTotal centavos={payment.desconto} />
        </>
      )}
    </FoldSection>
  );
}
