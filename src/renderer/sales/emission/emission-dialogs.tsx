import { FileText, Printer, Receipt, Stamp, UserRoundPen } from 'lucide-react';
import { useState } from 'react';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { ConsumerCorrection } from '../../sale/consumer/consumer-correction.tsx';
import { noteOf } from '../../sale/fiscal/emission.ts';
import { EmissionDialog } from '../../sale/fiscal/emission-dialog.tsx';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Choice } from '../../shell/ui/choice.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';
import { noteNames } from '../nota-fiscal-record.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { EmissionStep } from './emission-flow.ts';
import { NfeCustomerPicker } from './nfe-customer-picker.tsx';

export function EmissionDialogs({ step }: { step: EmissionStep }) {
  switch (step.name) {
    case 'document':
      return <DocumentChooser {...step} />;
    case 'consumer':
      return <ConsumerCorrection {...step} onCorrected={step.correct} onClose={step.leave} />;
    case 'recipient':
      return <NfeCustomerPicker ofSale={step.ofSale} onConfirm={step.choose} onClose={step.leave} />;
    case 'progress':
      return <NoteProgress key={step.kind} {...step} />;
    case 'incomplete':
      return <IncompleteCustomer {...step} />;
  }
}

type Step<Name> = Extract<EmissionStep, { name: Name }>;

function DocumentChooser({ numero, nfce, nfe, leave }: Step<'document'>) {
  const keys = useDialogKeys(walkRows);
  return (
    <Dialog ref={keys} open size="sm" onOpenChange={leave}>
      <DialogHeader icon={<Stamp />} title="Escolha o documento fiscal" subtitle={`Venda #${numero}`} />
      <DialogBody className="space-y-2">
        <Choice
          icon={<Receipt />}
          name="NFC-e — Cupom fiscal"
          description="Modelo 65, indicado para consumidor final no PDV."
          onClick={nfce}
        />
        <Choice
          icon={<FileText />}
          name="NF-e — Nota fiscal"
          description="Modelo 55, exige destinatário com dados completos."
          onClick={nfe}
        />
      </DialogBody>
      <DialogFooter>
        <Button onClick={leave}>Cancelar</Button>
      </DialogFooter>
    </Dialog>
  );
}

function NoteProgress({ kind, emission, retry, leave }: Step<'progress'>) {
  const isIssued = emission.status === 'sucesso';
  return (
    <EmissionDialog
      name={noteNames[kind]}
      emission={emission}
      isDone={emission.status !== 'emitindo'}
      onRetry={retry}
      onClose={leave}
    >
      {isIssued && kind === 'nfce' && <Notice icon={<Printer />}>Imprimindo cupom fiscal...</Notice>}
      {isIssued && kind === 'nfe' && (
        <Notice tone="success">NF-e autorizada! Chave: ...{noteOf(emission)?.chave?.slice(-8)}</Notice>
      )}
    </EmissionDialog>
  );
}

function IncompleteCustomer({ cliente, leave }: Step<'incomplete'>) {
  const [isEditing, setEditing] = useState(false);
  if (isEditing) {
    // The sale's row names the customer's document, which an NFC-e sends.
    return <CustomerFormDialog isOpen customer={cliente} onCustomerSelect={refreshAfterSale} onClose={leave} />;
  }
  return (
    <Dialog open size="sm" onOpenChange={leave}>
      <DialogHeader tone="warning" icon={<UserRoundPen />} title="Dados do cliente incompletos" />
      <DialogBody>
        A NF-e exige CPF/CNPJ e endereço completo do destinatário. Deseja editar o cadastro do cliente agora?
      </DialogBody>
      <DialogFooter>
        <Button onClick={leave}>Cancelar</Button>
        <Button data-focus variant="primary" onClick={() => setEditing(true)}>
          Editar Cliente
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
