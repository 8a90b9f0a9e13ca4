import { Motorbike, PackagePlus } from 'lucide-react';
import { formatCurrency } from '../../data/money.ts';
import { CachedImage } from '../../shell/cached-image.tsx';
import { ActionButton, ActionIconButton } from '../../shell/page/action.tsx';
import { SelectionBox } from '../../shell/page/selection-box.tsx';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import type { Combo } from '../combo-record.ts';
import type { ComboActions } from './use-combo-actions.ts';

interface ComboCardProps {
  combo: Combo;
  selection: RowSelection<Combo>;
  actions: ComboActions;
}

export function ComboCard({ combo, selection, actions }: ComboCardProps) {
  const { nome, descricao, preco, itens } = combo;
  return (
    <article
      aria-label={nome}
      className={classes(
        'group/card flex flex-col rounded-card bg-surface shadow-card',
        selection.has(combo) && 'outline-2 -outline-offset-1 outline-accent',
      )}
    >
      <Cover combo={combo} selection={selection} />
      <div className="flex flex-1 flex-col gap-2 p-3">
        <div className="flex-1">
          <h2 className="truncate text-base font-semibold" title={nome}>
            {nome}
          </h2>
          <p className="line-clamp-2 text-ink-muted">{descricao?.trim() || 'Sem descrição'}</p>
        </div>
        <div className="flex items-center justify-between gap-3">
          <span className="money text-xl font-semibold">{formatCurrency(preco)}</span>
          <Badge>
            {itens.length} {itens.length === 1 ? 'produto' : 'produtos'}
          </Badge>
        </div>
        <Switch className="flex-row-reverse gap-2 rounded-control bg-canvas px-3" {...actions.deliverySwitch(combo)}>
          <span className="flex-1">Delivery</span>
          <Motorbike className="size-4" />
        </Switch>
        <div className="flex gap-2">
          {actions
            .ofCombo(combo)
            .map((action) =>
              action.danger ? (
                <ActionIconButton key={action.label} action={action} />
              ) : (
                <ActionButton key={action.label} action={action} className="flex-1 max-sm:[&>span]:not-sr-only" />
              ),
            )}
        </div>
      </div>
    </article>
  );
}

function Cover({ combo, selection }: Omit<ComboCardProps, 'actions'>) {
  return (
    <div className="relative flex aspect-video items-center justify-center overflow-hidden rounded-t-card bg-sunken">
      <CachedImage
        url={combo.url_imagem}
        alt=""
        className="absolute inset-0 size-full object-cover"
        fallback={<PackagePlus className="size-10 text-ink-faint" />}
      />
      <div
        className={classes(
          'absolute top-2 left-2 rounded-control bg-surface',
          !selection.has(combo) && 'pointer-fine:not-group-hover/card:not-focus-within:opacity-0',
        )}
      >
        <SelectionBox selection={selection} row={combo} />
      </div>
      <div className="absolute top-2 right-2 flex gap-1">
        {!combo.ativo && <Badge className="bg-surface">Inativo</Badge>}
        {combo.delivery && (
          <Badge tone="accent">
            <Motorbike />
            Delivery
          </Badge>
        )}
      </div>
    </div>
  );
}
