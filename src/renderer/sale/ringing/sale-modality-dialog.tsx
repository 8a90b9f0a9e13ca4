import { Boxes, Check, ShoppingBag } from 'lucide-react';
import { Dialog as RadixDialog } from 'radix-ui';
import { useState } from 'react';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import type { ModalidadeVenda } from '../venda-payload-record.ts';

export const SALE_MODALITIES = ['varejo', 'atacado'] as const satisfies ModalidadeVenda[];

interface SaleModalityDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** Highlighted at first. */
  value: ModalidadeVenda;
  onChange: (modalidade: ModalidadeVenda) => void;
}

export function SaleModalityDialog({ isOpen, onClose, value, onChange }: SaleModalityDialogProps) {
  return (
    <Dialog
      open={isOpen}
      onOpenChange={onClose}
      size="sm"
      onOpenAutoFocus={focusOptions}
      className="justify-center p-5"
    >
      <RadixDialog.Title className="text-lg font-semibold">Modalidade da venda</RadixDialog.Title>
      <RadixDialog.Description className="mt-1 text-ink-muted">
        Vale para todos os produtos adicionados a partir de agora.
        {keyHint(' Use as setas e Enter, ou clique.')}
      </RadixDialog.Description>
      <Modalities first={value} onChoose={onChange} />
      <p className="mt-4 text-center text-xs text-ink-muted empty:hidden">{keyHint('Enter para confirmar')}</p>
      {/* A phone has no Escape, and nothing beside the dialog to touch. */}
      <Button size="lg" className="mt-6 sm:hidden" onClick={onClose}>
        Cancelar
      </Button>
    </Dialog>
  );
}

function focusOptions(event: Event) {
  event.preventDefault();
  (event.currentTarget as HTMLElement).querySelector<HTMLElement>('[role="radiogroup"]')?.focus();
}

function Modalities({ first, onChoose }: { first: ModalidadeVenda; onChoose: (chosen: ModalidadeVenda) => void }) {
  const [highlighted, setHighlighted] = useState(first);
  const keys = useDialogKeys((event) => {
    if (event.key.startsWith('Arrow')) setHighlighted(highlighted === 'varejo' ? 'atacado' : 'varejo');
    else if (event.key !== 'Enter' || (event.target as Element).matches('button:not([role="radio"])')) return false;
    else if (!event.repeat) onChoose(highlighted);
    return true;
  });

  return (
    <div
      ref={keys}
      role="radiogroup"
      aria-label="Modalidade da venda"
      aria-activedescendant={`modalidade-${highlighted}`}
      tabIndex={0}
      className="mt-4 grid grid-cols-2 gap-2 outline-none"
    >
      {SALE_MODALITIES.map((modalidade) => (
        // biome-ignore lint/a11y/useSemanticElements: a click confirms, which no radio input does.
        <button
          key={modalidade}
          id={`modalidade-${modalidade}`}
          type="button"
          role="radio"
          tabIndex={-1}
          aria-checked={modalidade === highlighted}
          // The dialog may open under a resting pointer, which must not choose.
          onPointerMove={() => setHighlighted(modalidade)}
          onClick={() => onChoose(modalidade)}
          className="relative flex h-28 flex-col items-center justify-center gap-2 rounded-card border-2 border-line text-base font-semibold text-ink-muted transition-colors aria-checked:border-accent aria-checked:bg-accent-soft aria-checked:text-accent-ink"
        >
          {modalidade === highlighted && <Check className="absolute top-2.5 right-2.5 size-5" />}
          {looks[modalidade].icon}
          {looks[modalidade].label}
        </button>
      ))}
    </div>
  );
}

const looks = {
  varejo: { label: 'Varejo', icon: <ShoppingBag className="size-7" /> },
  atacado: { label: 'Atacado', icon: <Boxes className="size-7" /> },
};
