import { BanknoteArrowDown, BanknoteArrowUp, Check } from 'lucide-react';
import { useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { registrarEntradaCaixa, registrarSaidaCaixa } from '../../sales/caixa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { asks, refusesArticles } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { refreshCaixa } from './refresh-caixa.ts';
import { useCaixaGuard } from './use-caixa-guard.tsx';

interface CashDialogProps {
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
}

export function CashEntryDialog({ isOpen, onOpenChange }: CashDialogProps) {
  return isOpen && <CashMovementDialog kind={entry} onClose={() => onOpenChange(false)} />;
}

export function CashWithdrawalDialog({ isOpen, onOpenChange }: CashDialogProps) {
  return isOpen && <CashMovementDialog kind={withdrawal} onClose={() => onOpenChange(false)} />;
}

const CASH_ENTRY_QUICK_VALUES = [10, 20, 50, 100, 200];
const CASH_WITHDRAWAL_QUICK_VALUES = CASH_ENTRY_QUICK_VALUES;
const NOTE_LENGTH = 200;

const entry = {
  name: 'Entrada',
  subtitle: 'Reforço de troco ou outras entradas de dinheiro',
  notePlaceholder: 'Ex: Reforço de troco, sangria anterior...',
  quickValues: CASH_ENTRY_QUICK_VALUES,
  icon: <BanknoteArrowUp />,
  tone: 'success',
  button: 'confirm',
  record: registrarEntradaCaixa,
} as const;

const withdrawal = {
  name: 'Retirada',
  subtitle: 'Sangria ou outras saídas de dinheiro',
  notePlaceholder: 'Ex: Pagamento de fornecedor, despesas operacionais...',
  quickValues: CASH_WITHDRAWAL_QUICK_VALUES,
  icon: <BanknoteArrowDown />,
  tone: 'danger',
  button: 'danger',
  record: registrarSaidaCaixa,
} as const;

function CashMovementDialog({ kind, onClose }: { kind: typeof entry | typeof withdrawal; onClose: () => void }) {
  const [centavos, setCentavos] = useState<number | null>(null);
  const [note, setNote] = useState('');
  const amountField = useRef<HTMLInputElement>(null);
  const { isSaving, run } = useSave();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const keys = useEnterInField(record);
  const isBusy = isSaving || checkingStatus;
  const close = () => !isBusy && onClose();
  const valor = (centavos ?? 0) / 100;
  const noun = kind.name.toLowerCase();

  function record() {
    if (valor <= 0) {
      toast.error('Valor inválido', 'Informe um valor maior que zero.');
      return;
    }
    void ensureCaixaAberto(() =>
      run({
        write: (once) => kind.record(once({ valor, observacoes: note })),
        success: [`${kind.name} registrada`, `${kind.name} de ${formatCurrency(valor)} registrada com sucesso.`],
        failure: (error) =>
          toast.error(`Erro ao registrar ${noun}`, apiErrorMessage(error, `Não foi possível registrar a ${noun}.`)),
        refresh: refreshCaixa,
        onSaved: onClose,
      }),
    );
  }

  function choose(reais: number) {
    setCentavos(toCentavos(reais));
    amountField.current?.focus();
  }

  return (
    <Dialog open onOpenChange={close} size="sm" className="sm:max-w-lg" ref={keys}>
      <DialogHeader tone={kind.tone} icon={kind.icon} title={`${kind.name} no Caixa`} subtitle={kind.subtitle} />
      <DialogBody {...asks} {...refusesArticles} isLocked={isBusy}>
        <Field label={`Valor da ${noun}`}>
          <MoneyField ref={amountField} size="xl" inputMode="decimal" value={centavos} onValueChange={setCentavos} />
        </Field>
        <div className="mt-2 grid grid-cols-3 gap-2 sm:grid-cols-5">
          {kind.quickValues.map((reais) => (
            // Tab goes on to the remark: the first blank there would press one of these.
            <Button key={reais} tabIndex={-1} className="money px-0" onClick={() => choose(reais)}>
              {formatCurrency(reais)}
            </Button>
          ))}
        </div>
        <Field
          className="mt-4"
          label={
            <>
              Observação <span className="font-normal text-ink-muted">(opcional)</span>
            </>
          }
          hint={<span className="block text-right tabular-nums">{`${note.length}/${NOTE_LENGTH}`}</span>}
        >
          <TextArea
            rows={2}
            maxLength={NOTE_LENGTH}
            placeholder={kind.notePlaceholder}
            className="resize-none"
            value={note}
            onChange={(event) => setNote(event.target.value)}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isBusy} onClick={close}>
          Cancelar
        </Button>
        <Button
          variant={kind.button}
          icon={<Check />}
          disabled={valor <= 0}
          busy={isBusy && 'Registrando...'}
          onClick={record}
        >
          Confirmar {valor > 0 ? formatCurrency(valor) : kind.name}
        </Button>
      </DialogFooter>
      {caixaGuardModal}
    </Dialog>
  );
}
