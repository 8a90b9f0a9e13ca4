import { X } from 'lucide-react';
import { formatDecimal2 } from '../../../data/money.ts';
import { isCash } from '../../../data/payment-codes.ts';
import { typedByHand } from '../../../shell/keys/marks.ts';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { AmountStrip } from '../amount-strip.tsx';
import { servesPartialPayment } from '../method-rules.ts';
import { MethodSelect } from '../method-select.tsx';
import { type PartialPaymentLine, ROUNDING_CENTAVOS, uncoveredBy } from './partial-payment-lines.ts';
import type { BillSplit } from './use-bill-split.ts';

export function PayerLines({ split }: { split: BillSplit }) {
  const left = uncoveredBy(split.lines, split.bill.saldo_restante_centavos);
  return (
    <section ref={bringIntoView} aria-label="Pagamentos a registrar" className="space-y-2">
      <h3 className="font-medium">Pagamentos a registrar</h3>
      <ol className="divide-y divide-line rounded-card bg-canvas">
        {split.lines.map((line, index) => (
          <PayerLine
            key={line.id}
            number={index + 1}
            line={line}
            onChange={(changes) => split.change(line.id, changes)}
            onRemove={() => split.remove(line.id)}
          />
        ))}
      </ol>
      {split.isChangedByOthers && <Notice tone="warning">O total da comanda mudou. Confira o valor de cada um.</Notice>}
      {left > 0 && <AmountStrip tone="warning" label="Vai sobrar" centavos={left} />}
      {left <= 0 && left >= -ROUNDING_CENTAVOS && <AmountStrip tone="success" label="Total coberto" centavos={0} />}
      {left < -ROUNDING_CENTAVOS && <AmountStrip tone="danger" label="Passa da conta" centavos={-left} />}
    </section>
  );
}

interface PayerLineProps {
  number: number;
  line: PartialPaymentLine;
  onChange: (changes: Partial<PartialPaymentLine>) => void;
  onRemove: () => void;
}

function PayerLine({ number, line, onChange, onRemove }: PayerLineProps) {
  const due = line.valorCentavos ?? 0;
  const change = (line.receivedCentavos ?? 0) - due;
  return (
    <li className="flex items-start gap-2 py-2 pr-1 pl-3">
      <span className="money w-5 shrink-0 text-center leading-10 font-semibold text-ink-muted">{number}</span>
      <div className="grid min-w-0 flex-1 gap-2 sm:grid-cols-[1fr_13rem_8rem]">
        <TextField
          {...typedByHand}
          aria-label="Nome"
          placeholder="Nome (opcional)"
          maxLength={60}
          value={line.participante}
          onChange={(event) => onChange({ participante: event.target.value })}
        />
        <MethodSelect
          aria-label="Forma de pagamento"
          placeholder="Forma de pagamento..."
          offers={servesPartialPayment}
          value={line.metodo}
          onValueChange={(metodo) => onChange({ metodo })}
        />
        <MoneyField
          aria-label="Valor"
          placeholder="Valor"
          value={line.valorCentavos}
          onValueChange={(valorCentavos) => onChange({ valorCentavos })}
        />
        {isCash(line.metodo) && (
          <div className="col-span-full grid gap-2 sm:grid-cols-2">
            <MoneyField
              autoFocus
              aria-label="Recebido"
              placeholder={`Recebido (mín. ${formatDecimal2(due / 100)})`}
              value={line.receivedCentavos}
              onValueChange={(receivedCentavos) => onChange({ receivedCentavos })}
            />
            {Boolean(line.receivedCentavos) &&
              (change >= 0 ? (
                <AmountStrip tone="success" label="Troco" centavos={change} />
              ) : (
                <AmountStrip tone="danger" label="Insuficiente" />
              ))}
          </div>
        )}
      </div>
      <IconButton label="Remover pagamento" onClick={onRemove}>
        <X />
      </IconButton>
    </li>
  );
}
