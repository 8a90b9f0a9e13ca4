import { useQuery } from '@tanstack/react-query';
import { Gift, Minus, Package, Plus, UtensilsCrossed } from 'lucide-react';
import { type KeyboardEvent, useRef, useState } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal, keepDecimal } from '../../data/numbers.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { Thumbnail } from '../../products/combos/thumbnail.tsx';
import { useOptionGroups } from '../../sale/ringing/use-option-groups.ts';
import { holdsNoNumber, refusesIncompleteEntry } from '../../shell/form/incomplete-entries.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { useKeysAhead } from '../../shell/keys/type-ahead.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import {
  basePriceCentavos,
  type ComandaCartLine,
  cartLine,
  draftAmounts,
  type ItemDraft,
  lineTotal,
} from './cart-line.ts';
import { isGroupUnmet } from './chosen-options.ts';
import { OptionChips } from './option-chips.tsx';

interface ItemStepProps {
  comandaId: string;
  initial: ItemDraft;
  offersGift: boolean;
  onAdd: (line: ComandaCartLine) => void;
  onCancel: () => void;
}

/** Quantity, options, note and gift of the product that was picked. */
export function ItemStep({ comandaId, initial, offersGift, onAdd, onCancel }: ItemStepProps) {
  const [draft, setDraft] = useState(initial);
  const change = (changes: Partial<ItemDraft>) => setDraft((before) => ({ ...before, ...changes }));
  const { produto } = draft;
  const offersOptions = useQuery(empresaAtualQuery()).data?.componentes_produto_comandas !== false;
  const { state, groups, retry } = useOptionGroups(produto, {
    canal: 'comandas',
    offersOptions,
    baseCentavos: basePriceCentavos(produto),
  });
  const note = useRef<HTMLTextAreaElement>(null);
  const amounts = draftAmounts(draft, groups);
  const canAdd = state === 'loaded' && !groups.some((group) => isGroupUnmet(draft.componentes, group));

  function add() {
    if (canAdd && !refusesIncompleteEntry(keys.current)) onAdd(cartLine(comandaId, draft, groups));
  }

  const isAhead = useKeysAhead(state === 'loading', state === 'loaded');
  const keys = useDialogKeys((event) => {
    if (event.key !== 'F2') return false;
    if (!isAhead(event) && !event.repeat) add();
    return true;
  });

  return (
    <Dialog
      open
      aria-label="Adicionar produto a comanda"
      aria-labelledby={undefined}
      onOpenChange={onCancel}
      onOpenAutoFocus={focusFrame}
    >
      <DialogHeader
        icon={<UtensilsCrossed />}
        title="Adicionar ao pedido"
        subtitle="Ajuste os detalhes e adicione ao pedido. Você pode incluir mais itens antes de enviar."
        className="[&_p]:text-xs [&_p]:whitespace-normal"
      />
      <DialogBody ref={keys} className="space-y-4">
        <div className="flex flex-col gap-4 sm:flex-row sm:items-end">
          <div className="flex min-w-0 flex-1 items-center gap-3 rounded-card bg-canvas p-3">
            <Thumbnail url={produto.url_imagem ?? null} icon={Package} />
            <div className="min-w-0">
              <p className="text-base leading-5 font-medium wrap-anywhere">{produto.nome}</p>
              <p className="money text-ink-muted">{formatCentavos(basePriceCentavos(produto))}</p>
            </div>
          </div>
          {!isWeighedProduct(produto) && (
            <QuantityField
              text={draft.quantidade}
              quantity={amounts.quantidade}
              onChange={(quantidade) => change({ quantidade })}
              onEnter={() => note.current?.focus()}
            />
          )}
        </div>
        {state === 'loading' && <SkeletonBlock className="h-18 animate-pulse" />}
        {state === 'failed' && <ErrorState title="Não foi possível carregar os adicionais" onRetry={retry} />}
        {groups.map((group) => (
          <OptionChips
            key={group.grupo_id}
            group={group}
            chosen={draft.componentes}
            onChange={(componentes) => change({ componentes })}
          />
        ))}
        <Field label="Observação">
          <TextArea
            {...typedByHand}
            ref={note}
            rows={2}
            placeholder="Observações do pedido"
            value={draft.observacoes}
            onChange={(event) => change({ observacoes: event.target.value })}
          />
        </Field>
        {offersGift && <GiftToggle isGift={draft.brinde} onChange={(brinde) => change({ brinde })} />}
      </DialogBody>
      <div className="flex shrink-0 items-center justify-between gap-4 border-t border-line px-5 pt-3">
        <div>
          <p className="font-medium">Valor final do item</p>
          <p className="money text-ink-muted">
            {formatTrimmedDecimal(amounts.quantidade)} x {formatCentavos(amounts.valorUnitarioCentavos)}
          </p>
        </div>
        <strong className="money text-2xl font-semibold">{formatCentavos(lineTotal(amounts))}</strong>
      </div>
      <DialogFooter className="border-t-0">
        <Button onClick={onCancel}>Cancelar</Button>
        <Button variant="primary" icon={<Plus />} disabled={!canAdd} onClick={add}>
          Adicionar ao pedido <span className="text-xs font-normal max-sm:hidden pointer-coarse:hidden">[F2]</span>
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

interface QuantityFieldProps {
  text: string;
  /** What the text counts as. */
  quantity: number;
  onChange: (text: string) => void;
  onEnter: () => void;
}

function QuantityField({ text, quantity, onChange, onEnter }: QuantityFieldProps) {
  const isPhone = useMobileViewport();
  const stepBy = (units: number) => onChange(formatTrimmedDecimal(Math.max(1, Number((quantity + units).toFixed(3)))));

  function press(event: KeyboardEvent) {
    if (event.key === 'ArrowUp') stepBy(1);
    else if (event.key === 'ArrowDown') stepBy(-1);
    else if (event.key === 'Enter' && !isPhone && !isTouchScreen()) onEnter();
    else return;
    event.preventDefault();
  }

  return (
    <Field label="Quantidade" className="sm:w-48">
      <div className="flex gap-2">
        <IconButton
          label="Diminuir"
          variant="secondary"
          tabIndex={-1}
          disabled={quantity <= 1}
          onClick={() => stepBy(-1)}
        >
          <Minus />
        </IconButton>
        <TextField
          inputMode="decimal"
          className="text-center font-semibold"
          value={text}
          onChange={(event) => onChange(keepDecimal(event.target.value))}
          onBlur={({ currentTarget }) => !holdsNoNumber(currentTarget) && stepBy(0)}
          onKeyDown={press}
        />
        {/* Tab leads from the number to the note, whose blanks would add pieces here. The arrow keys count as well. */}
        <IconButton label="Aumentar" variant="secondary" tabIndex={-1} onClick={() => stepBy(1)}>
          <Plus />
        </IconButton>
      </div>
    </Field>
  );
}

function GiftToggle({ isGift, onChange }: { isGift: boolean; onChange: (isGift: boolean) => void }) {
  return (
    <div className="flex items-center justify-between gap-3">
      <div>
        <p className="font-medium">Brinde</p>
        <p className="text-xs text-ink-muted">Zera o valor deste item e marca como brinde.</p>
      </div>
      <Button
        icon={<Gift />}
        aria-pressed={isGift}
        className="w-48 aria-pressed:border-violet aria-pressed:bg-violet-soft aria-pressed:text-violet-ink"
        onClick={() => onChange(!isGift)}
      >
        {isGift ? 'Brinde ativo' : 'Marcar como brinde'}
      </Button>
    </div>
  );
}
