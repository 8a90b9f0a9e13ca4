import { LoaderCircle, Search } from 'lucide-react';
import { type KeyboardEvent as ReactKeyboardEvent, useEffect, useEffectEvent, useId, useLayoutEffect } from 'react';
import { formatNumberBR } from '../../data/numbers.ts';
import { useModalKeyboard } from '../../shell/form/modal-keyboard.ts';
import { divertScan } from '../../shell/keys/stray-scans.ts';
import { isForList, useKeysAhead } from '../../shell/keys/type-ahead.ts';
import { useStore } from '../../shell/store.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { useCounterKeys } from '../counter-keys.ts';
import { WeightEntryDialog } from '../picker/weight-entry-dialog.tsx';
import { useQuestion } from '../ringing/use-question.ts';
import { holdQueue, type QueuedCode, queueLength, takeQueuedCodes } from './code-queue.ts';
import { scannedText } from './scanned-text.ts';
import {
  changeSearchBox,
  emptySearchBox,
  focusSearchBox,
  searchBox,
  searchField,
  setSearchText,
} from './search-box.ts';
import { type Counter, chooseRow, enterKeptCode, enterScannedCode, enterText } from './search-entries.ts';
import { SearchFailure, SearchResults } from './search-results.tsx';
import { useListedRows } from './use-listed-rows.ts';

interface PdvProductSearchProps {
  /** The next code waits for its answer, which tells whether a line was added. */
  onProductSelect: Counter['ringUp'];
  /** False during the payment, which has keys of its own and a total that must not move. */
  captureEnabled?: boolean;
}

/** The one field through which the cashier finds what to sell: by name, by code or by label, so many times after "*". */
export function PdvProductSearch({ onProductSelect, captureEnabled = true }: PdvProductSearchProps) {
  const listId = useId();
  const box = useStore(searchBox);
  const { rows, retry, isAwaited } = useListedRows(box);
  const highlighted = rows.findIndex(({ id }) => id === box.highlightedId);
  const weighing = useQuestion<{ product: Article; grams: string }, number>();
  const counter: Counter = {
    ringUp: onProductSelect,
    askWeight: (product, grams) => weighing.ask({ product, grams }),
  };

  const takeScanned = useEffectEvent((code: string) => enterScannedCode(code, counter));
  const takeKept = useEffectEvent((code: QueuedCode) => enterKeptCode(code, counter));
  useLayoutEffect(() => takeQueuedCodes({ scanned: (code) => takeScanned(code), kept: (code) => takeKept(code) }), []);
  useLayoutEffect(() => () => searchBox.set(emptySearchBox), []);
  useEffect(() => (captureEnabled ? undefined : holdQueue()), [captureEnabled]);
  useModalKeyboard(captureEnabled && !weighing.subject);

  // An article that is being rung up may ask for its options.
  const isRingingUp = useStore(queueLength) > 0 && box.text === '';
  // Where nothing is found, Enter says so.
  const isListed = rows.length > 0 || (box.listing === 'typed' && !isAwaited);
  const isAhead = useKeysAhead(rows.length === 0 && (isAwaited || isRingingUp), isListed);
  useCounterKeys('ahead', (event) => isForList(event) && (divertScan(event) || isAhead(event)));
  useCounterKeys('results', ({ key, target }) => {
    const isInBox = target === searchField.current;
    if (rows.length === 0 || (!isInBox && (target as Element).matches('input, textarea, select'))) return false;
    const place = rows.findIndex(({ id }) => id === searchBox.get().highlightedId);
    const row = rows[place];

    if (key === 'ArrowDown') highlight(rows[(place + 1) % rows.length]);
    else if (key === 'ArrowUp') highlight(rows.at(Math.max(place, 0) - 1));
    else if (key === 'Enter' && row) chooseRow(row, counter);
    else if (key === 'Escape' && !isInBox) changeSearchBox({ listing: 'none', highlightedId: null });
    else return false;
    return true;
  });

  function pressInBox(event: ReactKeyboardEvent) {
    if (event.key === 'Escape') (box.text || rows.length > 0 ? closeList : dropMultiplier)();
    if (event.key !== 'Enter') return;
    // Without a connection a dialog can be open before this key is over, and it would press the button that has the focus there.
    event.preventDefault();
    const scanned = scannedText(event.nativeEvent);
    if (!event.repeat) enterText(counter, scanned);
    // Each dialog would return the focus here, and bring up a keyboard over the cart.
    if (scanned && isTouchScreen()) searchField.current?.blur();
  }

  return (
    <div className="relative flex w-full min-w-0 items-center gap-2">
      <TextField
        ref={searchField}
        size="lg"
        role="combobox"
        aria-label="Buscar produto"
        aria-autocomplete="list"
        aria-expanded={rows.length > 0}
        aria-controls={listId}
        aria-activedescendant={highlighted >= 0 ? `${listId}-${highlighted}` : undefined}
        data-testid="input-search-products"
        placeholder="Digite o nome, código de barras ou cor..."
        enterKeyHint="search"
        spellCheck={false}
        value={box.text}
        onChange={(event) => setSearchText(event.target.value)}
        onKeyDown={pressInBox}
        action={
          <IconButton
            label="Buscar"
            onClick={() => {
              enterText(counter);
              focusSearchBox();
            }}
          >
            <SearchMark />
          </IconButton>
        }
      />
      {box.multiplier !== 1 && (
        <Badge tone="accent" role="status" className="h-12 rounded-control px-3 text-lg font-semibold tabular-nums">
          ×{formatNumberBR(box.multiplier)}
        </Badge>
      )}
      {rows.length > 0 && (
        <SearchResults
          id={listId}
          rows={rows}
          highlighted={highlighted}
          onChoose={(row) => chooseRow(row, counter)}
          onClose={closeList}
        />
      )}
      {retry && <SearchFailure onRetry={retry} />}
      <WeightEntryDialog
        isOpen={Boolean(weighing.subject)}
        product={weighing.subject?.product ?? null}
        grams={weighing.subject?.grams}
        onConfirm={weighing.answer}
        onClose={weighing.dismiss}
      />
    </div>
  );
}

/** Spins only when the scale or the server takes long enough to be noticed. An ended login doesn't take the page from codes that wait. */
function SearchMark() {
  const isWorking = useStore(queueLength) > 0;
  const isSlow = useDebounced(isWorking, 300);
  const mark = { 'data-entered': isWorking || undefined };
  return isWorking && isSlow ? <LoaderCircle className="animate-spin" {...mark} /> : <Search {...mark} />;
}

function highlight(row: Article | undefined) {
  changeSearchBox({ highlightedId: row?.id ?? null });
}

function closeList() {
  changeSearchBox({ text: '', listing: 'none', highlightedId: null });
}

function dropMultiplier() {
  searchBox.set(emptySearchBox);
}
