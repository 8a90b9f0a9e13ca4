import { apiErrorMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { estornarPagamentoParcial } from '../../comanda-fechamento.ts';
import type { ComandaPagamentoParcial } from '../../comanda-fechamento-record.ts';
import type { Bill } from '../bill.ts';
import { useMethodLook } from '../method-select.tsx';
import { PaymentRow } from '../payment-row.tsx';
import { refreshPayments } from './refresh-payments.ts';

interface PaidSoFarProps {
  comandaId: string;
  bill: Bill;
  payments: readonly ComandaPagamentoParcial[];
}

export function PaidSoFar({ comandaId, bill, payments }: PaidSoFarProps) {
  const lookOf = useMethodLook();
  const reversal = useSave();

  const reverse = (pagamentoId: string) =>
    reversal.run({
      write: () => estornarPagamentoParcial(comandaId, pagamentoId),
      success: 'Pagamento estornado',
      failure: (error) => toast.error('Não foi possível estornar', apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshPayments,
    });

  return (
    <>
      <Progress bill={bill} count={payments.length} />
      {payments.length > 0 && (
        <section aria-label="Quem já pagou">
          <h3 className="mb-1.5 font-medium">Quem já pagou</h3>
          <ul className="divide-y divide-line rounded-card bg-canvas">
            {payments.map(({ id, metodo, participante, valor_centavos }) => {
              const { name, icon } = lookOf(metodo);
              return (
                <PaymentRow
                  key={id}
                  icon={icon}
                  name={participante || name}
                  note={participante ? name : undefined}
                  centavos={valor_centavos}
                  removal={{
                    label: 'Estornar pagamento',
                    disabled: reversal.isSaving,
                    onClick: () => void reverse(id),
                  }}
                />
              );
            })}
          </ul>
        </section>
      )}
    </>
  );
}

/** A low window keeps its room for the next payer: the dialog's head and its notice tell the same. */
function Progress({ bill, count }: { bill: Bill; count: number }) {
  const { total_centavos: total, soma_paga_centavos: paid, saldo_restante_centavos: remaining } = bill;
  const percent = total > 0 ? Math.min(100, Math.round((paid / total) * 100)) : 0;
  return (
    <div className="space-y-2 rounded-card bg-canvas px-4 py-3 sm:laptop:hidden">
      <dl className="grid grid-cols-3 gap-2">
        <Figure label="Total da comanda" centavos={total} />
        <Figure label={`Já pago (${count})`} centavos={paid} className="text-center" />
        <Figure label={remaining > 0 ? 'Falta pagar' : 'Tudo pago'} centavos={remaining} className="text-right" />
      </dl>
      <div role="progressbar" aria-label="Pago" aria-valuenow={percent} className="h-1.5 rounded-full bg-line">
        <div className="h-full rounded-full bg-success transition-[width]" style={{ width: `${percent}%` }} />
      </div>
    </div>
  );
}

function Figure({ label, centavos, className }: { label: string; centavos: number; className?: string }) {
  return (
    <div className={className}>
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className="money text-base font-semibold">{formatCentavos(centavos)}</dd>
    </div>
  );
}
