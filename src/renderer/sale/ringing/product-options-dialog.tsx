import { ListChecks, LoaderCircle, Search } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import type { Componente, ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { useKeysAhead } from '../../shell/keys/type-ahead.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { KeyCap } from '../../shell/ui/key-cap.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import type { Article, CartItemComponente } from '../cart/cart-item-record.ts';
import {
  type Choices,
  chosenIn,
  extraCentavos,
  filterOptions,
  isComplete,
  isSingleChoice,
  toggleOption,
} from './option-choices.ts';
import { OptionGroup } from './option-group.tsx';
import { useOptionGroups } from './use-option-groups.ts';

interface ProductOptionsDialogProps {
  open: boolean;
  product: Article | null;
  /** In reais, as the line will get it before any option. */
  price: number;
  /** The company offers options at the counter. */
  offersOptions: boolean;
  confirmText?: string;
  onConfirm: (chosen: CartItemComponente[], extraCentavos: number) => void;
  onCancel: () => void;
}

export function ProductOptionsDialog({ open, product, ...chooser }: ProductOptionsDialogProps) {
  if (!product) return null;
  return (
    <Dialog open={open} onOpenChange={chooser.onCancel} onOpenAutoFocus={focusOnOpening}>
      <DialogHeader
        icon={<ListChecks />}
        title={product.nome}
        subtitle={keyHint('Use ↑ ↓ para navegar · Enter para selecionar · F2 para confirmar')}
      />
      <OptionsChooser key={product.id} product={product} {...chooser} />
    </Dialog>
  );
}

type OptionsChooserProps = Omit<ProductOptionsDialogProps, 'open' | 'product'> & { product: Article };

function OptionsChooser({
  product,
  price,
  offersOptions,
  confirmText = 'Adicionar ao carrinho',
  onConfirm,
  onCancel,
}: OptionsChooserProps) {
  const { state, groups, retry } = useOptionGroups(product, {
    canal: 'pdv',
    offersOptions,
    baseCentavos: toCentavos(price),
  });
  const [choices, setChoices] = useState<Choices>({});
  const [filter, setFilter] = useState('');
  const confirmButton = useRef<HTMLButtonElement>(null);
  const extra = extraCentavos(choices, groups);
  // A product that only its options give a price must not leave for nothing.
  const canConfirm = state === 'loaded' ? isComplete(choices, groups) : state === 'failed' && price > 0;

  const isAhead = useKeysAhead(state === 'loading', state === 'loaded');
  const body = useDialogKeys((event, dialog) => {
    if (isAhead(event)) return true;
    if (event.key === 'F2') confirm();
    else if (event.key === 'ArrowDown') moveFocus(dialog, 1);
    else if (event.key === 'ArrowUp') moveFocus(dialog, -1);
    else return event.key === 'Enter' && event.repeat;
    return true;
  });

  useEffect(() => {
    const dialog = body.current?.closest<HTMLElement>('[role="dialog"]');
    if (dialog && state !== 'loading' && document.activeElement === dialog) focusFirstStop(dialog);
  }, [body, state]);

  function choose(group: ProdutoGrupoComponentes, option: Componente, button: HTMLElement) {
    // The confirm button takes the focus only once it is enabled.
    flushSync(() => setChoices(toggleOption(choices, group, option)));
    if (!isSingleChoice(group)) return;
    const nextGroup = button.closest('fieldset')?.nextElementSibling;
    (nextGroup?.querySelector('button') ?? confirmButton.current)?.focus();
  }

  function confirm() {
    const chosen = groups.flatMap((group) => chosenIn(choices, group));
    if (canConfirm) onConfirm(chosen, extra);
  }

  return (
    <>
      {groups.flatMap(({ componentes }) => componentes).length >= FILTER_FROM && (
        <div className="shrink-0 px-5 pt-5">
          <TextField
            {...typedByHand}
            type="search"
            icon={<Search />}
            aria-label="Buscar sabor ou adicional"
            placeholder="Buscar sabor ou adicional..."
            value={filter}
            onChange={(event) => setFilter(event.target.value)}
          />
        </div>
      )}
      <DialogBody ref={body} className="scroll-py-12 space-y-4">
        {state === 'loading' && (
          <LoaderCircle
            role="status"
            aria-label="Carregando"
            className="mx-auto my-8 size-6 animate-spin text-accent"
          />
        )}
        {state === 'failed' && <ErrorState title="Não foi possível carregar os adicionais" onRetry={retry} />}
        {state === 'loaded' && groups.length === 0 && (
          <p className="py-8 text-center text-ink-muted">Nenhum adicional disponível.</p>
        )}
        {filterOptions(groups, filter).map((group) => (
          <OptionGroup key={group.grupo_id} group={group} choices={choices} onChoose={choose} />
        ))}
      </DialogBody>
      <p className="money flex shrink-0 items-baseline gap-2 border-t border-line px-5 pt-3 text-ink-muted">
        {formatCentavos(toCentavos(price))}
        {extra > 0 && <span>+ {formatCentavos(extra)}</span>}
        <strong className="ml-auto text-2xl font-semibold text-ink">{formatCentavos(toCentavos(price) + extra)}</strong>
      </p>
      <DialogFooter className="border-t-0">
        <Button onClick={onCancel}>
          Cancelar <KeyCap>Esc</KeyCap>
        </Button>
        <Button ref={confirmButton} data-stop="" variant="primary" disabled={!canConfirm} onClick={confirm}>
          {confirmText} <KeyCap>F2</KeyCap>
        </Button>
      </DialogFooter>
    </>
  );
}

const FILTER_FROM = 8;

function focusOnOpening(event: Event) {
  event.preventDefault();
  focusFirstStop(event.currentTarget as HTMLElement);
}

/** The filter, the first option, the retry or the confirm button; the frame while the options are on their way. */
function focusFirstStop(dialog: HTMLElement) {
  (dialog.querySelector<HTMLElement>('input, [role="alert"] button, [data-stop]:enabled') ?? dialog).focus();
}

/** Through the options, and from the last to the confirm button. */
function moveFocus(dialog: Element, step: 1 | -1) {
  const stops = [...dialog.querySelectorAll<HTMLElement>('[data-stop]:enabled')];
  stops[stops.indexOf(document.activeElement as HTMLElement) + step]?.focus();
}
