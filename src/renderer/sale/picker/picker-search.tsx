import { LoaderCircle, PackageSearch, Search } from 'lucide-react';
import { type MouseEvent, useEffect, useRef, useState } from 'react';
import { matchesSearch } from '../../data/search-text.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { isForList, useKeysAhead } from '../../shell/keys/type-ahead.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { pointedOption } from '../../shell/ui/fields/option-list.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { returnToSearch, useSearchedList } from '../../shell/ui/fields/use-searched-list.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { PillFilter } from '../../shell/ui/pill-filter.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { isDigitsOnly, lookUpCode } from '../search/look-up-code.ts';
import { meantText, scannedText } from '../search/scanned-text.ts';
import { rowsCoded } from '../search/search-rows.ts';
import { ProductCard } from './product-card.tsx';
import { ALL_CATEGORIES, FIRST_PRODUCTS, usePickerResults } from './use-picker-results.ts';

interface PickerSearchProps {
  /** Under the confirmation it keeps its text and its place. */
  hidden: boolean;
  /** What was chosen is being looked up or weighed. */
  isBusy: boolean;
  onChoose: (finding: () => Promise<Produto | undefined>) => void;
  onClose: () => void;
}

export function PickerSearch({ hidden, isBusy, onChoose, onClose }: PickerSearchProps) {
  const [text, setText] = useState('');
  const [categoryId, setCategoryId] = useState(ALL_CATEGORIES);
  const { categories, shown, foundCount, isLoading, retry, current } = usePickerResults(text, categoryId);
  const list = useSearchedList(shown.length, -1);
  const field = useRef<HTMLInputElement>(null);
  const entered = text.trim();

  const wasHidden = useRef(false);
  useEffect(() => {
    if (wasHidden.current && !hidden) field.current?.focus();
    wasHidden.current = hidden;
  }, [hidden]);

  const isAhead = useKeysAhead(isLoading && shown.length === 0);
  const keys = useDialogKeys((event) => {
    const { key, repeat, target } = event;
    if (hidden || isBusy) return false;
    if (isForList(event) && isAhead(event)) return true;
    returnToSearch(event, field.current);
    if (key === 'ArrowDown') list.step(1);
    else if (key === 'ArrowUp') list.step(-1);
    else if (key !== 'Enter' || repeat || (target as Element).matches('button:not([role="radio"])')) return false;
    else if (list.active >= 0) onChoose(async () => (await current())[list.active]);
    else onChoose(() => findByCode(meantText(entered, scannedText(event))));
    return true;
  });

  async function findByCode(code: string): Promise<Produto | undefined> {
    if (!code) return undefined;
    // The next scan replaces this one, be it found or not.
    if (isDigitsOnly(code)) field.current?.select();
    const found = await lookUpCode(code);
    if (typeof found === 'object') {
      setText((typed) => (typed === text ? '' : typed));
      return found;
    }
    if (!isDigitsOnly(code)) return current().then((results) => (results.length === 1 ? results[0] : undefined));
    if (found === 'unknown' && rowsCoded(await current(), code).length > 0) return undefined;
    toast.error(
      found === 'failed' ? 'Não foi possível consultar o código.' : 'Produto não encontrado',
      `Código: ${code}`,
    );
    return undefined;
  }

  function narrow(nextText: string, nextCategoryId: string) {
    setText(nextText);
    setCategoryId(nextCategoryId);
    list.point(-1);
  }

  function choosePointed(event: MouseEvent) {
    const place = pointedOption(event) ?? -1;
    const product = shown[place];
    if (!product) return;
    const { nome, codigo_barras, codigo, cor } = product;
    const isStillFound = matchesSearch(text, nome, codigo_barras, codigo, cor);
    // A quick tap may meet a row of the text before. It means the one that is about to stand there.
    onChoose(async () => (isStillFound ? product : (await current())[place]));
  }

  return (
    <div ref={keys} hidden={hidden} className="flex min-h-0 flex-1 flex-col">
      <div className="shrink-0 space-y-3 border-b border-line bg-canvas px-5 py-3">
        <TextField
          ref={field}
          size="lg"
          {...list.field}
          aria-label="Pesquisar produto"
          placeholder="Nome, código de barras, código interno ou cor..."
          spellCheck={false}
          value={text}
          onChange={(event) => narrow(event.target.value, categoryId)}
          action={
            isLoading || isBusy ? (
              <LoaderCircle className="mr-2.5 size-5 animate-spin text-ink-muted" />
            ) : (
              entered && (
                <IconButton label="Buscar" tabIndex={-1} onClick={() => onChoose(() => findByCode(entered))}>
                  <Search />
                </IconButton>
              )
            )
          }
        />
        {categories.length > 0 && (
          <PillFilter
            label="Categoria"
            choices={[
              { value: ALL_CATEGORIES, label: 'Todos' },
              ...categories.map(({ id, descricao }) => ({ value: id, label: descricao })),
            ]}
            value={categoryId}
            onValueChange={(id) => narrow(text, id)}
            className="md:max-h-24 md:overflow-y-auto short:max-h-12"
          />
        )}
      </div>
      <DialogBody className="scroll-py-2 px-gutter-2 py-2">
        {shown.length === 0 && <NoProducts isLoading={isLoading} isSearch={entered !== ''} retry={retry} />}
        {shown.length > 0 && !entered && <ListHeading foundCount={foundCount} />}
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys are the dialog's. */}
        <div
          id={list.id}
          role="listbox"
          aria-label="Produtos"
          tabIndex={-1}
          onMouseDown={(event) => event.preventDefault()}
          // A list that appears under a resting pointer must not take its highlight.
          onPointerMove={(event) => list.point(pointedOption(event) ?? -1)}
          onClick={choosePointed}
        >
          {shown.map((product, index) => (
            <ProductCard key={product.id} {...list.row(index)} product={product} />
          ))}
        </div>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
      </DialogFooter>
    </div>
  );
}

function ListHeading({ foundCount }: { foundCount: number }) {
  const hasMore = foundCount > FIRST_PRODUCTS;
  return (
    <div className="px-3 pt-1 pb-2">
      <h3 className="font-semibold">
        Produtos disponíveis ({hasMore ? `mostrando ${FIRST_PRODUCTS} de ${foundCount}` : foundCount})
      </h3>
      <p className="text-xs text-ink-muted sm:short:hidden">
        {hasMore ? 'Digite para buscar mais produtos' : 'Digite para filtrar os resultados'}
      </p>
    </div>
  );
}

interface NoProductsProps {
  isLoading: boolean;
  isSearch: boolean;
  retry: (() => void) | null;
}

function NoProducts({ isLoading, isSearch, retry }: NoProductsProps) {
  if (isLoading) return <LoadingRows />;
  if (retry) return <ErrorState title="Não foi possível carregar os produtos" onRetry={retry} />;
  return (
    <EmptyState
      icon={<PackageSearch />}
      title={isSearch ? 'Nenhum produto encontrado' : 'Nenhum produto cadastrado'}
      description={isSearch ? 'Tente buscar por outro termo' : 'Cadastre produtos para começar'}
    />
  );
}
