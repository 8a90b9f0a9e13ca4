import { Check, HandCoins } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { LineBox } from '../line-box.tsx';
import type { CommissionAccount, CommissionPayment } from './commission-payment.ts';
import { itemTitle, type Ticks } from './payable-section.tsx';

interface PaymentConfirmationProps {
  nome: string;
  account: CommissionAccount;
  payment: CommissionPayment;
  ticks: Ticks;
  note: string;
  onNoteChange: (note: string) => void;
  /** Says that the amounts could not be read again after a failure. */
  failedRead: ReactNode;
  canRegister: boolean;
  isRegistering: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/** The last look before a payment is registered. */
export function PaymentConfirmation({
  nome,
  account,
  payment,
  ticks,
  note,
  onNoteChange,
  failedRead,
  canRegister,
  isRegistering,
  onConfirm,
  onClose,
}: PaymentConfirmationProps) {
  return (
    <FormModal
      isOpen
      size="md"
      onClose={onClose}
      title="Confirmar pagamento de comissão"
      headerIcon={<HandCoins />}
      hideSaveButton
      secondaryActions={
        <Button
          variant="confirm"
          icon={<Check />}
          busy={isRegistering && 'Processando...'}
          disabled={!canRegister}
          onClick={onConfirm}
        >
          Confirmar pagamento
        </Button>
      }
    >
      <div className="space-y-4">
        {failedRead}
        <FactList>
          <Fact label="Colaborador:">{nome}</Fact>
          {!account.faturamento && (
            <>
              <Fact label="Valor bruto:">{formatCentavos(payment.bruto)}</Fact>
              {payment.taxa > 0 && <Fact label="(-) Repasse de taxa:">{formatCentavos(payment.taxa)}</Fact>}
              {payment.desconto > 0 && <Fact label="(-) Desconto de vales:">{formatCentavos(payment.desconto)}</Fact>}
            </>
          )}
          <Fact label="Valor líquido:" highlight>
            {formatCentavos(payment.liquido)}
          </Fact>
        </FactList>
        {!account.faturamento && <TickedItems account={account} ticks={ticks} />}
        <Field label="Observação">
          <TextArea
            rows={2}
            placeholder="Digite uma observação (opcional)"
            disabled={isRegistering}
            value={note}
            onChange={(event) => onNoteChange(event.target.value)}
          />
        </Field>
      </div>
    </FormModal>
  );
}

function TickedItems({ account, ticks }: Pick<PaymentConfirmationProps, 'account' | 'ticks'>) {
  const items = [
    ...account.servicos.map((item) => ({ ...item, kind: 'Serviço' })),
    ...account.produtos.map((item) => ({ ...item, kind: 'Produto' })),
  ].filter(({ id }) => ticks.has(id));
  if (items.length === 0) return null;
  return (
    <section>
      <h3 className="mb-1.5 font-medium">Itens selecionados:</h3>
      <LineBox rows={items} rowHeight={32} className="max-h-48 rounded-card bg-canvas px-4">
        {(item) => (
          <p className="py-1.5 wrap-anywhere">
            {item.kind}: {itemTitle(item)} - <span className="money">R$ {formatDecimal2(item.valor)}</span>
          </p>
        )}
      </LineBox>
    </section>
  );
}
