import { Plus } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos, formatDecimal2 } from '../../../data/money.ts';
import { newId } from '../../../data/new-id.ts';
import { canBeInMixed } from '../../../data/payment-codes.ts';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { useEnterInField } from '../../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { AmountStrip } from '../amount-strip.tsx';
import { MethodSelect, useMethodLook } from '../method-select.tsx';
import { PaymentRow } from '../payment-row.tsx';
import {
  type ClosingPayment,
  changeOf,
  isComplete,
  nextLineCentavos,
  noTender,
  type PaymentLine,
  payerOf,
  uncovered,
} from './closing-payment.ts';
import { TenderFields } from './tender-fields.tsx';

interface MixedLinesProps {
  lines: ClosingPayment['mixedLines'];
  dueCentavos: number;
  onChange: (lines: ClosingPayment['mixedLines']) => void;
}

export function MixedLines({ lines, dueCentavos, onChange }: MixedLinesProps) {
  const lookOf = useMethodLook();
  const remaining = uncovered(lines, dueCentavos);

  return (
    <>
      {lines.length > 0 && (
        <div className="space-y-2">
          <ul aria-label="Pagamentos" className="divide-y divide-line rounded-card bg-canvas">
            {lines.map((line) => (
              <PaymentRow
                key={line.id}
                {...lookOf(line.metodo)}
                note={payerOf(line) ?? (changeOf(line) > 0 ? `(troco ${formatCentavos(changeOf(line))})` : undefined)}
                centavos={line.valorCentavos}
                removal={{ label: 'Remover pagamento', onClick: () => onChange(lines.filter((kept) => kept !== line)) }}
              />
            ))}
          </ul>
          <Coverage remaining={remaining} />
        </div>
      )}
      {remaining > 0 && (
        <NextLine
          key={lines.at(-1)?.id}
          remaining={remaining}
          isFirst={lines.length === 0}
          onAdd={(line) => onChange([...lines, { ...line, id: newId() }])}
        />
      )}
    </>
  );
}

function Coverage({ remaining }: { remaining: number }) {
  if (remaining > 0) return <AmountStrip tone="warning" label="Restante" centavos={remaining} />;
  if (remaining === 0) return <AmountStrip tone="success" label="Total coberto" />;
  return (
    <>
      <AmountStrip tone="danger" label="Pago a mais" centavos={-remaining} />
      <p className="text-xs font-medium text-danger-ink">
        O desconto mudou depois que você adicionou pagamento(s). Remova ou ajuste um pagamento pra bater com o novo
        total.
      </p>
    </>
  );
}

interface NextLineProps {
  remaining: number;
  isFirst: boolean;
  onAdd: (line: PaymentLine) => void;
}

function NextLine({ remaining, isFirst, onAdd }: NextLineProps) {
  const [tender, setTender] = useState(noTender);
  const [typedCentavos, setTypedCentavos] = useState<number | null>(null);
  const line = { ...tender, valorCentavos: nextLineCentavos(typedCentavos, remaining) };
  const add = () => isComplete(line) && onAdd(line);
  const keys = useEnterInField(() => keys.current?.contains(document.activeElement) && add());

  return (
    <div ref={keys} className="space-y-3 rounded-card bg-canvas p-4">
      {!isFirst && <h3 className="font-semibold">Próximo pagamento</h3>}
      <div className="grid gap-x-4 gap-y-3 sm:grid-cols-2">
        <Field label="Forma">
          <MethodSelect
            autoFocus={!isFirst}
            offers={canBeInMixed}
            value={tender.metodo}
            onValueChange={(metodo) => setTender({ ...tender, metodo })}
          />
        </Field>
        {tender.metodo && (
          <Field label="Valor (R$)">
            <MoneyField
              placeholder={formatDecimal2(remaining / 100)}
              value={typedCentavos}
              onValueChange={setTypedCentavos}
            />
          </Field>
        )}
      </div>
      <TenderFields
        tender={tender}
        dueCentavos={line.valorCentavos}
        onChange={(changes) => setTender({ ...tender, ...changes })}
      />
      <Button
        key={tender.metodo}
        ref={bringIntoView}
        icon={<Plus />}
        className="w-full scroll-mb-8"
        disabled={!isComplete(line)}
        onClick={add}
      >
        Adicionar
      </Button>
    </div>
  );
}
