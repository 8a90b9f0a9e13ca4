import { Check, UserRound, Users } from 'lucide-react';
import { useState } from 'react';
import { onlyDigits } from '../../data/digits.ts';
import { maskCnpjInput, maskCpf } from '../../data/input-masks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useDialogKeys } from '../../shell/ui/dialogs/dialog-keys.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { wordsField } from '../search/stray-scans.ts';
import { ConsumerDialogFrame } from './consumer-dialog-frame.tsx';

interface CustomerOnReceiptDialogProps {
  open: boolean;
  manualCustomerName: string;
  /** CPF or CNPJ. */
  manualCustomerCpf: string;
  manualCustomerAddress: string;
  setManualCustomerName: (name: string) => void;
  setManualCustomerCpf: (document: string) => void;
  setManualCustomerAddress: (address: string) => void;
  onSelectRegisteredCustomer: () => void;
  onCancel: () => void;
  onConfirm: () => void;
  /** Escape and the close button; they cancel without it. */
  onDismiss?: () => void;
}

/** The consumer of a sale without a registered customer. What is typed lives with the caller. */
export function CustomerOnReceiptDialog(props: CustomerOnReceiptDialogProps) {
  const { open, onCancel, onConfirm, onDismiss = onCancel } = props;
  const keys = useDialogKeys(({ key, repeat }, dialog) => {
    if (key === 'ArrowDown' || key === 'ArrowUp') moveFocus(dialog, key === 'ArrowDown' ? 1 : -1);
    else if (key === 'Escape') onDismiss();
    else if (key !== 'Enter') return false;
    else if (!repeat) onConfirm();
    return true;
  });

  return (
    <ConsumerDialogFrame
      ref={keys}
      open={open}
      onOpenChange={onDismiss}
      onInteractOutside={(event) => event.preventDefault()}
    >
      <DialogHeader icon={<UserRound />} title="Dados do cliente" subtitle="Incluir no cupom de venda" />
      <DialogBody className="space-y-4">
        <Field label="Nome">
          <TextField
            {...wordsField}
            placeholder="Nome do cliente"
            value={props.manualCustomerName}
            onChange={(event) => props.setManualCustomerName(event.target.value)}
          />
        </Field>
        <DocumentField value={props.manualCustomerCpf} onValueChange={props.setManualCustomerCpf} />
        <Field label={optional('Endereço')}>
          <TextField
            {...wordsField}
            placeholder="Rua, número, bairro..."
            value={props.manualCustomerAddress}
            onChange={(event) => props.setManualCustomerAddress(event.target.value)}
          />
        </Field>
        <Button icon={<Users />} className="w-full border-dashed" onClick={props.onSelectRegisteredCustomer}>
          Selecionar cliente cadastrado
        </Button>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onCancel}>Cancelar</Button>
        <Button variant="confirm" icon={<Check />} onClick={onConfirm}>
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

function DocumentField({ value, onValueChange }: { value: string; onValueChange: (document: string) => void }) {
  const [kind, setKind] = useState<keyof typeof documents>(onlyDigits(value).length > 11 ? 'PJ' : 'PF');
  const { name, mask, placeholder } = documents[kind];

  function choose(chosen: typeof kind) {
    setKind(chosen);
    onValueChange('');
  }

  const keys = useDialogKeys(({ key }, dialog) => {
    const isOnSwitch = document.activeElement?.role === 'radio';
    if (!isOnSwitch || (key !== 'ArrowLeft' && key !== 'ArrowRight')) return false;
    dialog.querySelector<HTMLElement>('[aria-checked="false"]')?.focus();
    choose(kind === 'PF' ? 'PJ' : 'PF');
    return true;
  });

  return (
    <Field label={optional(name)}>
      <div ref={keys} className="flex gap-2">
        <ViewSwitch label="Tipo de pessoa" choices={kinds} value={kind} onValueChange={choose} />
        <MaskedTextField mask={mask} placeholder={placeholder} value={value} onValueChange={onValueChange} />
      </div>
    </Field>
  );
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
