/*
 * Lists registered payments, opens the receipt of one and cancels one after a confirmation. The
 * tab holds two pieces of state: the row whose receipt is open and a single `useSave` that serves
 * all rows. `paymentId` ties them together, as the same id keys the row, marks it as busy, names
 * the payment to cancel and fetches its receipt lines.
 */
import { ReceiptText } from 'lucide-react';
import { useState } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { formatDecimal2 } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { ComissaoPaga } from '../comissao-record.ts';
import { cancelarPagamentosColaborador, comissoesKey } from '../comissoes.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';
import { CommissionReceiptDialog } from './commission-receipt-dialog.tsx';
import { type PagedList, PaymentList, PaymentRow } from './payment-list.tsx';

export function PaidTab({ title, list }: { title: string; list: PagedList<ComissaoPaga> }) {
  // Holds the row itself, not its id, so an open receipt keeps its data even if the list is
  // reloaded without that row. Null means that no receipt is open.
  const [shown, setShown] = useState<ComissaoPaga | null>(null);
  // One instance for the whole list; the `row` given to each run tells which button has to show
  // the progress.
  const cancelling = useSave();

  // Called after the confirmation in `PaidRow`. It takes back the whole payment, not a single
  // line, and then refreshes what is cached under `comissoesKey`.
  function cancel(payment: ComissaoPaga) {
    void cancelling.run({
      row: paymentId(payment),
      // Passing the id narrows the cancellation to this one payment of the member.
      write: () => cancelarPagamentosColaborador(payment.colaborador_id, { comissao_id: paymentId(payment) }),
      success: [
        'Pagamento cancelado',
        `Pagamento de ${payment.nome} em ${formatReferenceDateBr(payment.data_pagamento)} foi cancelado.`,
      ],
      // The text given here is the fallback for `refusalMessage`.
      failure: (error) =>
        toast.error('Erro ao cancelar', refusalMessage(error, 'Não foi possível cancelar. Tente novamente.')),
      refresh: [comissoesKey],
    });
  }

  // The receipt is mounted only while a row is chosen, which is why `isOpen` is fixed.
  // `total_pago` goes through `finiteNumber` first, since the receipt calculates with it. The id
  // takes precedence over the two dates in the lookup; they supply the reference date.
  return (
    <>
      <PaymentList title={title} list={list} emptyText="Nenhum valor pago">
        {(row) => (
          <PaidRow
            key={paymentId(row)}
            row={row}
            isCancelling={cancelling.isSavingRow(paymentId(row))}
            onShow={() => setShown(row)}
            onCancel={() => cancel(row)}
          />
        )}
      </PaymentList>
      {shown && (
        <CommissionReceiptDialog
          isOpen
          onClose={() => setShown(null)}
          colaborador={{ id: shown.colaborador_id, nome: shown.nome, url_imagem_perfil: shown.url_imagem_perfil }}
          totalPago={finiteNumber(shown.total_pago)}
          dataPagamento={shown.data_pagamento}
          ultimoPagamento={shown.ultimo_pagamento}
          comissaoId={paymentId(shown)}
        />
      )}
    </>
  );
}

/**
 * Falls back to the row's own `id` when `comissao_id` is missing or empty. Use this everywhere a
 * payment is named: if the run were started under one id and `isSavingRow` asked with the other,
 * the row would not show as busy.
 */
const paymentId = ({ comissao_id, id }: ComissaoPaga) => comissao_id || id;

interface PaidRowProps {
  row: ComissaoPaga;
  /**
   * True for the row being cancelled, so the other rows keep their normal button.
   */
  isCancelling: boolean;
  onShow: () => void;
  /**
   * Fires on confirmation, not on the first click on "Cancelar".
   */
  onCancel: () => void;
}

/**
 * Shows one payment and asks before it is cancelled. It keeps no state and leaves both actions to
 * the tab.
 */
function PaidRow({ row, isCancelling, onShow, onCancel }: PaidRowProps) {
  // Used for the singular and plural texts: 1 gives "1 item pago", while 3, and also 0, take the
  // plural.
  const { nome, quantidade_itens: count } = row;
  const day = formatReferenceDateBr(row.data_pagamento);
  // Written once and used both in the row and in the question, so the amount to be confirmed is
  // the amount listed.
  const amount = `R$ ${formatDecimal2(row.total_pago)}`;
  // `busy` receives either the progress text or `false`, so the label changes only during this
  // row's own run. The dialog repeats name, day, amount and number of items, because cancelling
  // sends them back to the queue of payments due.
  return (
    <PaymentRow
      nome={nome}
      foto={row.url_imagem_perfil}
      mark={<Badge tone="success">Pago</Badge>}
      amount={amount}
      actions={
        <>
          <Button icon={<ReceiptText />} onClick={onShow}>
            Comprovante
          </Button>
          <ConfirmDialog
            trigger={
              <Button variant="danger-outline" busy={isCancelling && 'Cancelando...'}>
                Cancelar
              </Button>
            }
            variant="destructive"
            title="Cancelar pagamento"
            description={
              <>
                <p>
                  Deseja cancelar este pagamento de <b>{nome}</b> do dia <b>{day}</b>?
                </p>
                <p className="my-3 flex justify-between rounded-card bg-canvas px-4 py-2.5 text-ink">
                  <b className="money font-semibold">{amount}</b>
                  <span>
                    {count} {count === 1 ? 'item' : 'itens'}
                  </span>
                </p>
                <p>Esses valores voltarão para a fila de "a pagar".</p>
              </>
            }
            confirmText="Confirmar cancelamento"
            cancelText="Voltar"
            onConfirm={onCancel}
          />
        </>
      }
    >
      <span>
        {count} {count === 1 ? 'item pago' : 'itens pagos'}
      </span>
      <span>Pago em {day}</span>
    </PaymentRow>
  );
}
