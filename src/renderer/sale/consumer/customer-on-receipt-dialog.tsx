import { useQuery } from '@tanstack/react-query';
import { Check, UserRound, Users } from 'lucide-react';
import { useState } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { onlyDigits } from '../../data/digits.ts';
import { maskCnpjInput, maskCpf } from '../../data/input-masks.ts';
import { isValidCpfCnpjOrEmpty } from '../../data/valid-document.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { noteEarlierText } from '../../shell/keys/presses.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { companyFiscalFlags } from '../fiscal-needs.ts';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';
import { ConsumerDialogFrame } from './consumer-dialog-frame.tsx';
import { withDocumentInPlace } from './consumer-form.ts';

interface CustomerOnReceiptDialogProps<Consumer extends ReceiptCustomer> {
  typed: Consumer;
  onType: (typed: Consumer) => void;
  isSaving?: boolean;
  onSelectRegisteredCustomer: () => void;
  onCancel: () => void;
  onConfirm: (consumer: Consumer) => void;
  /** Escape and the close button; they cancel without it. */
  onDismiss?: () => void;
}

/** The consumer of a sale without a registered customer. What is typed lives with the caller. */
export function CustomerOnReceiptDialog<Consumer extends ReceiptCustomer>(
  props: CustomerOnReceiptDialogProps<Consumer>,
) {
  const { typed, onType, onCancel, onConfirm, onDismiss = onCancel } = props;
  const { data: company } = useQuery(empresaAtualQuery());
  const issuesNotes = Object.values(companyFiscalFlags(company)).includes(true);
  /** The tax authority refuses a note with a wrong document. A receipt takes any. */
  const isRefused = (document: string) => issuesNotes && !isValidCpfCnpjOrEmpty(document);
  const [hadWrongDocument] = useState(isRefused(typed.document));
  const [isChecked, setChecked] = useState(hadWrongDocument);
  const [kind, setKind] = useState(kindOf(typed.document));

  const keys = useDialogKeys(({ key }, dialog) => {
    if (key === 'ArrowDown' || key === 'ArrowUp') moveFocus(dialog, key === 'ArrowDown' ? 1 : -1);
    else if (key === 'Escape') onDismiss();
    else if (key !== 'Enter') return false;
    else confirm();
    return true;
  });

  function putDocumentInPlace(): Consumer {
    const consumer = withDocumentInPlace(typed);
    if (consumer === typed) return typed;
    setKind(kindOf(consumer.document));
    onType(consumer);
    return consumer;
  }

  function confirm() {
    const consumer = putDocumentInPlace();
    if (!isRefused(consumer.document)) return onConfirm(consumer);
    setChecked(true);
    requestAnimationFrame(() => keys.current?.querySelector<HTMLElement>('[aria-invalid]')?.focus());
  }

  return (
    <ConsumerDialogFrame ref={keys} open onOpenChange={onDismiss} onInteractOutside={(event) => event.preventDefault()}>
      <DialogHeader icon={<UserRound />} title="Dados do cliente" subtitle="Incluir no cupom de venda" />
      <DialogBody {...asks} isLocked={props.isSaving} className="space-y-4">
        <Field label="Nome">
          <TextField
            {...typedByHand}
            placeholder="Nome do cliente"
            value={typed.name}
            onChange={(event) => onType({ ...typed, name: event.target.value })}
            onBlur={putDocumentInPlace}
          />
        </Field>
        <DocumentField
          kind={kind}
          value={typed.document}
          error={isChecked && isRefused(typed.document) ? 'CPF ou CNPJ inválido. Confira os números.' : undefined}
          isFocused={hadWrongDocument}
          onChoose={(chosen) => {
            setKind(chosen);
            onType({ ...typed, document: '' });
          }}
          onValueChange={(document) => onType({ ...typed, document })}
        />
        <Field label={optional('Endereço')}>
          <TextField
            {...typedByHand}
            placeholder="Rua, número, bairro..."
            value={typed.address}
            onChange={(event) => onType({ ...typed, address: event.target.value })}
          />
        </Field>
        <Button icon={<Users />} className="w-full border-dashed" onClick={props.onSelectRegisteredCustomer}>
          Selecionar cliente cadastrado
        </Button>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onCancel}>Cancelar</Button>
        <Button variant="confirm" icon={<Check />} busy={props.isSaving} onClick={confirm}>
          Confirmar
        </Button>
      </DialogFooter>
    </ConsumerDialogFrame>
  );
}

function moveFocus(dialog: Element, step: 1 | -1): void {
  const stops = [...dialog.querySelectorAll<HTMLElement>('input, button:not(header *, [aria-checked="false"])')];
  stops[stops.indexOf(document.activeElement as HTMLElement) + step]?.focus();
}

interface DocumentFieldProps {
  kind: keyof typeof documents;
  value: string;
  error?: string;
  isFocused: boolean;
  onChoose: (kind: keyof typeof documents) => void;
  onValueChange: (document: string) => void;
}

function DocumentField({ kind, value, error, isFocused, onChoose, onValueChange }: DocumentFieldProps) {
  const { name, mask, placeholder } = documents[kind];

  const keys = useDialogKeys(({ key }, dialog) => {
    if (document.activeElement?.role !== 'radio') return false;
    if (/^\d$/.test(key)) typeIntoField();
    if (key !== 'ArrowLeft' && key !== 'ArrowRight') return false;
    dialog.querySelector<HTMLElement>('[aria-checked="false"]')?.focus();
    onChoose(kind === 'PF' ? 'PJ' : 'PF');
    return true;
  });

  /** The digit that is being pressed is written where the focus is by then. */
  function typeIntoField() {
    const field = keys.current?.querySelector('input');
    if (field) noteEarlierText(field);
    field?.focus();
  }

  return (
    <Field label={optional(name)} error={error}>
      <div ref={keys} className="flex gap-2">
        <ViewSwitch label="Tipo de pessoa" choices={kinds} value={kind} onValueChange={onChoose} />
        <MaskedTextField
          data-focus={isFocused || undefined}
          mask={mask}
          placeholder={placeholder}
          value={value}
          onValueChange={onValueChange}
        />
      </div>
    </Field>
  );
}

function kindOf(document: string): keyof typeof documents {
  return onlyDigits(document).length > 11 ? 'PJ' : 'PF';
}

const documents = {
  PF: { name: 'CPF', mask: maskCpf, placeholder: '000.000.000-00' },
  PJ: { name: 'CNPJ', mask: maskCnpjInput, placeholder: '00.000.000/0000-00' },
};

const kinds = [
  { value: 'PF', label: 'PF' },
  { value: 'PJ', label: 'PJ' },
] as const;

function optional(name: string) {
  return (
    <>
      {name} <span className="font-normal text-ink-muted">(opcional)</span>
    </>
  );
}
