import { Check, Minus, Plus } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { keepOpen } from '../../../shell/ui/dialogs/escape-to-close.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type {
  StorefrontOption,
  StorefrontOptionGroup,
  StorefrontProduct,
} from '../../storefront/api/public-store-record.ts';
import { type ChosenOptions, missingGroups, unitsOfOption } from '../../storefront/product/chosen-options.ts';
import { configuredLine, type ManualOrderLine, toggleManualOption } from './manual-order-lines.ts';

interface ItemSheetProps {
  produto: StorefrontProduct;
  onAdd: (line: ManualOrderLine) => void;
  onClose: () => void;
}

/** Asks for the options of one product. */
export function ItemSheet({ produto, onAdd, onClose }: ItemSheetProps) {
  const [componentes, setComponentes] = useState<ChosenOptions>([]);
  const [observacoes, setObservacoes] = useState('');
  const [quantidade, setQuantidade] = useState(1);

  function addConfiguredItem() {
    const [missing] = missingGroups(componentes, produto.grupos_componentes);
    if (missing) return toast.error('Escolha obrigatoria', `Complete o grupo ${missing.nome}.`);
    onAdd(configuredLine(produto, { quantidade, observacoes, componentes }));
    onClose();
  }

  return (
    <Dialog open onOpenChange={(open) => !open && onClose()} onInteractOutside={keepOpen}>
      <DialogHeader title={produto.nome} subtitle="Personalize o item" />
      <DialogBody className="space-y-5">
        {produto.grupos_componentes.map((group) => (
          <OptionGroup
            key={group.id}
            group={group}
            chosen={componentes}
            onToggle={(option) => setComponentes((chosen) => toggleManualOption(chosen, group, option))}
          />
        ))}
        <Field label="Observacao do item">
          <TextArea rows={2} value={observacoes} onChange={(event) => setObservacoes(event.target.value)} />
        </Field>
      </DialogBody>
      <DialogFooter className="flex-row! items-center">
        <fieldset aria-label="Quantidade" className="mr-auto flex items-center">
          <IconButton
            label="Diminuir quantidade"
            variant="secondary"
            disabled={quantidade === 1}
            onClick={() => setQuantidade((count) => Math.max(1, count - 1))}
          >
            <Minus />
          </IconButton>
          <span aria-live="polite" className="min-w-10 text-center text-base font-semibold tabular-nums">
            {quantidade}
          </span>
          <IconButton
            label="Aumentar quantidade"
            variant="secondary"
            onClick={() => setQuantidade((count) => count + 1)}
          >
            <Plus />
          </IconButton>
        </fieldset>
        <Button data-modal-finalize variant="primary" title="F2" icon={<Plus />} onClick={addConfiguredItem}>
          Adicionar ao pedido
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

interface OptionGroupProps {
  group: StorefrontOptionGroup;
  chosen: ChosenOptions;
  onToggle: (option: StorefrontOption) => void;
}

function OptionGroup({ group, chosen, onToggle }: OptionGroupProps) {
  const { nome, minimo_escolhas: least, maximo_escolhas: most, componentes } = group;
  return (
    <fieldset aria-label={nome}>
      <div className="mb-2 flex items-center gap-2">
        <div className="min-w-0 flex-1">
          <h3 className="font-semibold">{nome}</h3>
          <p className="text-xs text-ink-muted">{`Escolha ${least > 0 ? `de ${least} a` : 'ate'} ${most}`}</p>
        </div>
        {least > 0 && <Badge tone="warning">OBRIGATORIO</Badge>}
      </div>
      <div className="grid gap-2 sm:grid-cols-2">
        {componentes.map((option) => (
          <button
            key={option.id}
            type="button"
            data-focus
            aria-pressed={unitsOfOption(chosen, group, option) > 0}
            onClick={() => onToggle(option)}
            className="group flex min-h-12 items-center gap-3 rounded-control border border-line-strong px-3 py-2 text-left hover:bg-canvas aria-pressed:border-accent aria-pressed:bg-accent-soft"
          >
            <span className="min-w-0 flex-1 wrap-anywhere">
              {option.nome}
              {option.preco_adicional_centavos > 0 && (
                <span className="money ml-2 text-ink-muted">{`+ ${formatCentavos(option.preco_adicional_centavos)}`}</span>
              )}
            </span>
            <span className="flex size-5 shrink-0 items-center justify-center rounded-full border border-edge text-white group-aria-pressed:border-accent group-aria-pressed:bg-accent">
              <Check className="invisible size-3.5 group-aria-pressed:visible" />
            </span>
          </button>
        ))}
      </div>
    </fieldset>
  );
}
