import { Check } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { chosenIn, extraCentavos, isComplete, isFull, isSingleChoice } from '../../../sale/ringing/option-choices.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import type { ComandaItemComponente } from '../../comanda-record.ts';
import type { CardapioPublicoGrupo, CardapioPublicoOpcao, CardapioPublicoProduto } from '../mesa-publica-record.ts';
import { groupTag, type PublicChoices, togglePublicOption } from './public-options.ts';

interface OptionsSheetProps {
  produto: CardapioPublicoProduto;
  onAdd: (componentes: ComandaItemComponente[], extraCentavos: number) => void;
  onClose: () => void;
}

export function OptionsSheet({ produto, onAdd, onClose }: OptionsSheetProps) {
  const [choices, setChoices] = useState<PublicChoices>({});
  const groups = produto.grupos_componentes;
  const extra = extraCentavos(choices, groups);

  return (
    <Dialog open onOpenChange={onClose} size="sm">
      <DialogHeader title={produto.nome} />
      <DialogBody className="flex flex-col gap-5">
        {produto.descricao && <p className="text-ink-muted">{produto.descricao}</p>}
        {groups.map((group) => (
          <OptionGroup
            key={group.grupo_id}
            group={group}
            choices={choices}
            onToggle={(option) => setChoices((before) => togglePublicOption(before, group, option))}
          />
        ))}
      </DialogBody>
      <DialogFooter>
        <Button
          variant="primary"
          size="lg"
          className="w-full"
          disabled={!isComplete(choices, groups)}
          onClick={() => onAdd(Object.values(choices).flat(), extra)}
        >
          Adicionar ao carrinho · {formatCentavos(produto.preco_centavos + extra)}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

interface OptionGroupProps {
  group: CardapioPublicoGrupo;
  choices: PublicChoices;
  onToggle: (option: CardapioPublicoOpcao) => void;
}

function OptionGroup({ group, choices, onToggle }: OptionGroupProps) {
  const chosenIds = chosenIn(choices, group).map(({ componente_item_id }) => componente_item_id);
  return (
    <section aria-label={group.grupo_nome} className="flex flex-col gap-2">
      <div className="flex items-center justify-between gap-2">
        <h3 className="text-base font-semibold">{group.grupo_nome}</h3>
        <Badge tone={isComplete(choices, [group]) ? 'neutral' : 'warning'}>{groupTag(group)}</Badge>
      </div>
      {group.componentes.map((option) => {
        const isChosen = chosenIds.includes(option.id);
        const price = option.preco_adicional_centavos ?? 0;
        return (
          <button
            key={option.id}
            type="button"
            aria-pressed={isChosen}
            onClick={() => onToggle(option)}
            className={classes(
              'flex min-h-12 items-center gap-3 rounded-control border border-line-strong px-3 py-2 text-left text-base transition-colors aria-pressed:border-accent aria-pressed:bg-accent-soft',
              !isChosen && isFull(choices, group) && 'border-line text-ink-faint',
            )}
          >
            <span
              className={classes(
                'flex size-5 shrink-0 items-center justify-center border border-edge text-white',
                isSingleChoice(group) ? 'rounded-full' : 'rounded-badge',
                isChosen && 'border-accent bg-accent',
              )}
            >
              {isChosen && <Check className="size-3.5" strokeWidth={3} />}
            </span>
            <span className="min-w-0 flex-1">{option.nome}</span>
            {price > 0 && <span className="money text-sm font-medium">+{formatCentavos(price)}</span>}
          </button>
        );
      })}
    </section>
  );
}
