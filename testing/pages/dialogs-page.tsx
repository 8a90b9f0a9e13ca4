import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import { ConfirmDialog } from '../../src/renderer/shell/confirm-dialog.tsx';
import { FormActionButtons } from '../../src/renderer/shell/form/form-action-buttons.tsx';
import { FormModal } from '../../src/renderer/shell/form/form-modal.tsx';
import { useModalKeyboard } from '../../src/renderer/shell/form/modal-keyboard.ts';
import { useDialogKeys } from '../../src/renderer/shell/keys/dialog-keys.ts';
import { isDialogOpen } from '../../src/renderer/shell/keys/open-dialogs.ts';
import { rememberKeys } from '../../src/renderer/shell/keys/presses.ts';
import { refuseStrayKeys } from '../../src/renderer/shell/keys/stray-scans.ts';
import { SuccessDialog } from '../../src/renderer/shell/success-dialog.tsx';
import { Dialog } from '../../src/renderer/shell/ui/dialogs/dialog.tsx';
import { DialogHeader } from '../../src/renderer/shell/ui/dialogs/dialog-header.tsx';
import { rememberPresses } from '../../src/renderer/shell/ui/dialogs/pressed-control.ts';
import { Select } from '../../src/renderer/shell/ui/fields/select.tsx';

export { isDialogOpen };

/** What the dialogs did, in order. */
export const done: string[] = [];

export function showDialogs(): void {
  rememberPresses();
  rememberKeys();
  refuseStrayKeys((code) => done.push(`lido: ${code}`) > 0);
  createRoot(document.body.appendChild(document.createElement('div'))).render(<Register />);
}

/** A product form that saves on Enter, and over it a plain form for its category. */
function Register() {
  const [open, setOpen] = useState<string[]>([]);
  const [brand, setBrand] = useState<string | null>(null);
  const show = (name: string) => setOpen([...open, name]);
  const hide = (name: string, deed: string) => {
    done.push(deed);
    setOpen(open.filter((other) => other !== name));
  };
  useModalKeyboard();

  function saveProduct() {
    done.push('produto salvo');
    setOpen(['sucesso']);
  }

  return (
    <>
      <button type="button" onClick={() => show('produto')}>
        Novo Produto
      </button>
      <button type="button" onClick={() => show('pagamento')}>
        Pagamento
      </button>
      <FormModal
        isOpen={open.includes('produto')}
        onClose={() => hide('produto', 'produto fechado')}
        title="Produto"
        customFooter={<FormActionButtons onCancel={() => hide('produto', 'produto cancelado')} onSave={saveProduct} />}
      >
        <input type="file" hidden />
        <input aria-label="Nome do produto" />
        <Select aria-label="Marca" options={brands} value={brand} onValueChange={setBrand} />
        <button type="button" onClick={() => show('categoria')}>
          Nova Categoria
        </button>
      </FormModal>
      <FormModal
        isOpen={open.includes('categoria')}
        onClose={() => hide('categoria', 'categoria fechada')}
        onSave={() => hide('categoria', 'categoria salva')}
        title="Categoria"
        footerLeft={
          <ConfirmDialog
            trigger={<button type="button">Limpar</button>}
            title="Limpar os campos"
            onConfirm={() => done.push('campos limpos')}
          />
        }
      >
        <input aria-label="Nome da categoria" />
        <button type="button">Sugerir</button>
        <textarea aria-label="Observação" />
      </FormModal>
      <Order />
      <Courier />
      <Payment isOpen={open.includes('pagamento')} onClose={() => hide('pagamento', 'pagamento fechado')} />
      <SuccessDialog
        isOpen={open.includes('sucesso')}
        onClose={() => hide('sucesso', 'sucesso fechado')}
        showConfetti={false}
        primaryAction={{ label: 'Imprimir', onClick: () => done.push('impresso') }}
      />
    </>
  );
}

/** One button leads through all steps of an order, another closes it a moment after its question; its note takes the focus by itself. */
function Order() {
  const [step, setStep] = useState(0);
  const [dialog, setDialog] = useState('');
  const [isClosed, setClosed] = useState(false);
  const close = () => setDialog('');

  function takeStep() {
    done.push(`pedido: ${orderSteps[step]}`);
    setStep(step + 1);
    setDialog('sucesso');
  }

  return (
    <section>
      <button type="button" onClick={() => setDialog('nota')}>
        Observação do pedido
      </button>
      <button type="button" onClick={takeStep}>
        {orderSteps[step]}
      </button>
      <ConfirmDialog
        trigger={<button type="button">{isClosed ? 'Reabrir' : 'Encerrar'}</button>}
        title="Encerrar o pedido"
        onConfirm={() => setTimeout(() => setClosed(true), 300)}
      />
      <FormModal isOpen={dialog === 'nota'} onClose={close} title="Nota">
        {/* biome-ignore lint/a11y/noAutofocus: as forms do that know their first field */}
        <input aria-label="Texto da nota" autoFocus />
      </FormModal>
      <SuccessDialog
        isOpen={dialog === 'sucesso'}
        onClose={close}
        showConfetti={false}
        primaryAction={{ label: 'Fechar', onClick: close }}
      />
    </section>
  );
}

const orderSteps = ['Aceitar', 'Entregar'];

/** Has an Enter of its own. */
function Courier() {
  const [isOpen, setOpen] = useState(false);
  const keys = useDialogKeys(({ key }) => key === 'Enter' && done.push('tudo levado') > 0);
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Levar tudo
      </button>
      <Dialog ref={keys} open={isOpen} onOpenChange={setOpen} size="sm">
        <DialogHeader title="Levar tudo?" />
      </Dialog>
    </>
  );
}

/** Escape goes back a step before it closes. */
function Payment({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const [step, setStep] = useState(2);
  const keys = useDialogKeys((event) => {
    if (event.key !== 'Escape' || step === 1) return false;
    setStep(1);
    return true;
  });
  return (
    <FormModal isOpen={isOpen} onClose={onClose} title="Pagamento" hideActions>
      <div ref={keys}>Etapa {step}</div>
    </FormModal>
  );
}

const brands = ['Serrana', 'Oliva'].map((label) => ({ value: label, label }));
