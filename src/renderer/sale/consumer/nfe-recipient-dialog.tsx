import { FileText } from 'lucide-react';
import { useState } from 'react';
import { ClientCombobox } from '../../customers/client-combobox.tsx';
import type { Cliente } from '../../customers/cliente-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';

interface NfeRecipientDialogProps {
  /** The sale has no customer yet, and becomes the recipient's. */
  isLinked?: boolean;
  /** Closing the dialog and telling of a failure are the caller's. */
  onConfirm: (cliente: Cliente) => Promise<void>;
  onClose: () => void;
}

/** Open while it is mounted. */
export function NfeRecipientDialog({ isLinked = true, onConfirm, onClose }: NfeRecipientDialogProps) {
  const [cliente, setCliente] = useState<Cliente | null>(null);
  const link = useSave();

  return (
    <Dialog
      open
      className="sm:max-w-xl"
      onOpenChange={() => !link.isSaving && onClose()}
      onInteractOutside={(event) => event.preventDefault()}
    >
      <DialogHeader
        icon={<FileText />}
        title="Selecionar destinatário da NF-e"
        subtitle="A NF-e exige um cliente com CPF/CNPJ e endereço completo."
      />
      <DialogBody>
        <Field label="Cliente" hint={isLinked ? 'O cliente será vinculado à venda antes da emissão.' : undefined}>
          <ClientCombobox
            value={cliente?.id}
            onChange={setCliente}
            placeholder="Buscar por nome, CPF/CNPJ ou telefone"
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={link.isSaving} onClick={onClose}>
          Cancelar
        </Button>
        <Button
          variant="primary"
          disabled={!cliente}
          busy={link.isSaving && (isLinked ? 'Vinculando...' : 'Emitindo...')}
          onClick={() => cliente && link.run({ write: () => onConfirm(cliente) })}
        >
          Continuar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
