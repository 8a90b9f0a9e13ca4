/*
 * Renders the dialog that takes one store-credit movement for a customer, either a load or a
 * withdrawal. The chosen tipo drives it: it picks the entry of directions that supplies the title,
 * tone, labels and hints, and it decides in save which write of useCreditMovement runs. A save
 * passes the form check first, then the offline check if it is a withdrawal, then the caixa guard,
 * which receives the write as a callback. A load hands its receipt to onLoaded, while a withdrawal
 * ends in onClose.
 */
import { BanknoteArrowDown, BanknoteArrowUp } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import type { CreditReceiptData } from '../../printing/receipts/credit-receipt.ts';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import { FormActionButtons } from '../../shell/form/form-action-buttons.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { Cliente } from '../cliente-record.ts';
import { checkCredit, creditRefusal, emptyCreditForm } from './credit-form.ts';
import { useCreditMovement } from './use-credit-movement.ts';

interface CreditFormDialogProps {
  customer: Cliente;
  onLoaded: (receipt: CreditReceiptData) => void;
  /** Also after a withdrawal, which has no receipt. */
  onClose: () => void;
}

export function CreditFormDialog({ customer, onLoaded, onClose }: CreditFormDialogProps) {
  // The balance is what the customer is shown, and withdrawable is the limit a withdrawal is
  // checked against. The two differ after a withdrawal that got no clear answer, so they must not
  // be swapped.
  const { load, withdraw, isSaving, balance, withdrawable } = useCreditMovement(customer);
  const form = useForm({
    initial: emptyCreditForm,
    // Closes over the withdrawable of the current render, so the limit follows the balance when
    // the customer record is refreshed.
    check: (values) => checkCredit(values, withdrawable),
    isQuick: true,
  });
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  // Read again on each render, so switching the tipo changes the header, the labels and the save
  // button together.
  const direction = directions[form.values.tipo];
  // Covers the guard's status check as well as the write itself. With isSaving alone, the dialog
  // could be closed while a save is still waiting for the guard.
  const isBusy = checkingStatus || isSaving;

  function save() {
    // The callback gets only the message, so the refusal is worked out a second time for its
    // title. With 30,00 available, a withdrawal of 30,01 is titled 'Saldo insuficiente'; a missing
    // amount is titled 'Erro'.
    if (!form.validate((message) => toast.error(creditRefusal(form.values, withdrawable)?.title ?? 'Erro', message)))
      return;
    // A load goes on to the guard even when offline, since only withdrawals need the server. The
    // write is wrapped in a function so that the guard decides when it starts.
    if (form.values.tipo === 'entrada') void ensureCaixaAberto(() => load(form.body, onLoaded));
    else if (isOfflineMode()) toast.error('Ação indisponível offline', needsServer);
    else void ensureCaixaAberto(() => withdraw(form.body, onClose));
  }

  /** Money that is on its way can't be called back, and a load still owes its receipt. */
  function close() {
    if (!isBusy) onClose();
  }

  return (
    <Dialog
      open
      onOpenChange={close}
      size="sm"
      className="sm:max-w-xl"
      aria-label="Crédito do Cliente"
      aria-labelledby={undefined}
    >
      <DialogHeader tone={direction.tone} icon={<direction.Icon />} title={direction.title} subtitle={customer.nome} />
      <DialogBody ref={form.ref} isLocked={isSaving} className="space-y-4">
        <FactList>
          <Fact label="Saldo Atual" highlight>
            {formatCentavos(balance)}
          </Fact>
        </FactList>
        <ViewSwitch label="Tipo de movimentação" className="flex *:flex-1" choices={types} {...form.field('tipo')} />
        <h3 className="font-semibold">{direction.section}</h3>
        <div className="grid gap-4 sm:grid-cols-[2fr_3fr]">
          <Field label={direction.amountLabel} required hint={direction.amountHint} error={form.errors.centavos}>
            <MoneyField data-focus {...form.field('centavos')} />
          </Field>
          <Field label={direction.methodLabel} required hint={direction.methodHint} error={form.errors.method}>
            <Select options={methods} placeholder={direction.methodPlaceholder} {...form.field('method')} />
          </Field>
        </div>
        <Field label="Observações">
          <TextArea rows={3} maxLength={200} placeholder={direction.notesPlaceholder} {...form.text('notes')} />
        </Field>
      </DialogBody>
      <FormActionButtons saveText={direction.title} loading={isBusy} onSave={save} onCancel={close} />
      {caixaGuardModal}
    </Dialog>
  );
}

const needsServer = 'Retirar crédito fica disponível apenas com conexão ao servidor.';

/**
 * These values must stay equal to the tipo literals of CreditForm, which are also the keys of
 * directions.
 */
const types = [
  { value: 'entrada', label: 'Entrada' },
  { value: 'saida', label: 'Saída' },
] as const;

/** The credit routes spell the cards with a hyphen. */
const methods = [
  { value: 'dinheiro', label: 'Dinheiro' },
  { value: 'cartao-credito', label: 'Cartão de Crédito' },
  { value: 'cartao-debito', label: 'Cartão de Débito' },
  { value: 'pix', label: 'PIX' },
];

/**
 * Both entries need the same set of keys, because the dialog reads them without any fallback. The
 * title doubles as the text of the save button.
 */
const directions = {
  entrada: {
    tone: 'success',
    Icon: BanknoteArrowUp,
    title: 'Carregar Crédito',
    section: 'Informações da Recarga',
    amountLabel: 'Valor do Crédito',
    amountHint: 'Digite o valor que deseja adicionar ao crédito',
    methodLabel: 'Forma de Pagamento',
    methodPlaceholder: 'Selecione a forma de pagamento',
    methodHint: 'Escolha como o cliente está pagando',
    notesPlaceholder: 'Observações sobre a recarga...',
  },
  saida: {
    tone: 'warning',
    Icon: BanknoteArrowDown,
    title: 'Retirar Crédito',
    section: 'Informações da Retirada',
    amountLabel: 'Valor a Retirar',
    amountHint: 'Digite o valor que deseja retirar do saldo de crédito do cliente',
    methodLabel: 'Forma de Devolução',
    methodPlaceholder: 'Selecione a forma de devolução',
    methodHint: 'Escolha como o crédito está sendo devolvido ao cliente',
    notesPlaceholder: 'Motivo da retirada...',
  },
} as const;
