import { Check } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { isCash, isMixed } from '../../../data/payment-codes.ts';
import { CreditLimitDialog } from '../../../sale/authorization/credit-limit-dialog.tsx';
import { asks } from '../../../shell/keys/marks.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { Fact, FactList } from '../../../shell/ui/fact-list.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { useMesaWording } from '../../use-mesa-wording.ts';
import { type Bill, isBatch, overpaidCentavos } from '../bill.ts';
import { useMethodLook } from '../method-select.tsx';
import { changeOf, type PaymentLine, payerOf } from './closing-payment.ts';
import type { ClosingForm } from './use-closing-form.ts';
import type { Confirmation } from './use-confirmation.ts';

interface ConfirmStepProps {
  form: ClosingForm;
  /** "Mesa 12", or "Balcão". */
  place: string;
  confirmation: Confirmation;
  onBack: () => void;
}

export function ConfirmStep({ form, place, confirmation, onBack }: ConfirmStepProps) {
  const { Mesa } = useMesaWording();
  const { comanda } = form.sources;
  const { isBusy } = confirmation;
  const canConfirm = form.isReady && form.isAsAgreed;

  return (
    <>
      <DialogBody {...asks} className="space-y-3">
        <FactList className="[&>div]:py-2">
          {!isBatch(comanda) && <Fact label="Comanda">#{comanda.numero}</Fact>}
          <Fact label={Mesa}>{place}</Fact>
          <BillFacts bill={form.bill} />
          {isMixed(form.payment.metodo) && !form.isPaid
            ? form.payment.mixedLines.map((line) => <MixedLineFact key={line.id} line={line} />)
            : form.lines.map((line) => <SinglePaymentFacts key={line.metodo} line={line} />)}
          <Fact label="Total" highlight>
            {formatCentavos(form.dueCentavos)}
          </Fact>
        </FactList>
        {canConfirm || isBusy ? (
          <Notice tone="warning">Esta ação não pode ser desfeita. Confirma o fechamento da comanda?</Notice>
        ) : (
          <Notice tone="danger">O total da comanda mudou. Volte e ajuste o pagamento.</Notice>
        )}
      </DialogBody>
      <DialogFooter className="sm:justify-between">
        <Button size="lg" disabled={isBusy} onClick={onBack}>
          Voltar
        </Button>
        <Button
          autoFocus
          size="lg"
          variant="confirm"
          icon={<Check />}
          className="sm:min-w-48"
          disabled={!canConfirm}
          busy={isBusy && 'Finalizando...'}
          onClick={confirmation.confirm}
        >
          Confirmar
        </Button>
      </DialogFooter>
      <CreditLimitDialog key={confirmation.creditLimitProps.clienteNome} {...confirmation.creditLimitProps} />
    </>
  );
}

function BillFacts({ bill }: { bill: Bill }) {
  return (
    <>
      <Fact label="Consumo">{formatCentavos(bill.subtotal_centavos)}</Fact>
      {bill.couvert_total_centavos > 0 && (
        <Fact label={`Couvert (${bill.couvert_quantidade_pessoas} pessoa(s))`}>
          {formatCentavos(bill.couvert_total_centavos)}
        </Fact>
      )}
      {bill.taxa_servico_total_centavos > 0 && (
        <Fact label={`Taxa de serviço (${bill.taxa_servico_percentual.toFixed(2)}%)`}>
          {formatCentavos(bill.taxa_servico_total_centavos)}
        </Fact>
      )}
      {bill.desconto_centavos > 0 && <Fact label="Desconto">- {formatCentavos(bill.desconto_centavos)}</Fact>}
      {bill.soma_paga_centavos > 0 && <Fact label="Já pago">- {formatCentavos(bill.soma_paga_centavos)}</Fact>}
      {overpaidCentavos(bill) > 0 && (
        <Fact label="Devolver em dinheiro" className="text-lg text-danger-ink">
          {formatCentavos(overpaidCentavos(bill))}
        </Fact>
      )}
    </>
  );
}

function MixedLineFact({ line }: { line: PaymentLine }) {
  const { name, icon } = useMethodLook()(line.metodo);
  const change = changeOf(line);
  const payer = payerOf(line);
  return (
    <Fact label={payer ? `${name} · ${payer}` : name} icon={icon}>
      {formatCentavos(line.valorCentavos)}
      {change > 0 && <span className="block text-xs text-success-ink">troco {formatCentavos(change)}</span>}
    </Fact>
  );
}

function SinglePaymentFacts({ line }: { line: PaymentLine }) {
  const { metodo, receivedCentavos } = line;
  const payer = payerOf(line);
  const { name, icon } = useMethodLook()(metodo);
  const received = isCash(metodo) ? (receivedCentavos ?? 0) : 0;
  return (
    <>
      <Fact label="Pagamento">
        <span className="flex items-center gap-2 [&>svg]:size-4">
          {icon}
          {name}
        </span>
      </Fact>
      {received > 0 && <Fact label="Recebido">{formatCentavos(received)}</Fact>}
      {changeOf(line) > 0 && (
        <Fact label="Troco" className="text-lg text-success-ink">
          {formatCentavos(changeOf(line))}
        </Fact>
      )}
      {payer && <Fact label="Cliente">{payer}</Fact>}
    </>
  );
}
