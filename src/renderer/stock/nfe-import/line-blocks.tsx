/*
 * Draws the parts of a note line's card: one block for a line linked to a registered product, one
 * for a line that will create a product, and one for the size of the supplier's package. The
 * blocks keep no state. They show the line and the outcome worked out from it, and send what the
 * user types through `change` as a few fields of the line. A typed price and a typed margin
 * compete for the same figure, so the handlers clear one when the other is set.
 */
import { ClipboardList, FileText, Link2, type LucideIcon, Settings, Sparkles, Unlink } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCurrency, formatDecimal2 } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { marginOf } from '../../products/margin-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { DecimalField, MarginField, PriceField } from './line-fields.tsx';
import { figuresOf, type LineOutcome } from './line-outcome.ts';
import { arrivalOf } from './line-units.ts';
import { type ItemNotaEntrada, linkTo, roundQuantity } from './nota-entrada-record.ts';

interface BlockProps {
  line: ItemNotaEntrada;
  outcome: LineOutcome;
  /**
   * Takes only the fields that change. A field given as undefined is there to clear what was typed
   * before, so it must not be dropped on the way.
   */
  change: (changes: Partial<ItemNotaEntrada>) => void;
}

/** What is registered, what the note brings, and what will come of the two. */
export function ExistingProductBlock({
  product,
  recalculatesPrice,
  ...block
}: BlockProps & { product: Produto; recalculatesPrice: boolean }) {
  const { line, outcome, change } = block;
  const stored = figuresOf(product);
  // Worked out from the stored price and cost, not read from the product's own margin. It can be
  // null, which shows as a dash, and the whole entry is left out where the cost is 0. A margin of
  // 33.33 reads "33,3%".
  const storedMargin = marginOf(stored.preco, stored.custo);
  // A typed price wins over the margin: while it stands, the margin field is hidden and the
  // resulting margin is shown instead. Emptying the price, or typing 0, brings the margin field
  // back if prices are recalculated. That is why typing a margin here needn't clear the price,
  // whereas typing a price does clear the margin.
  const typedPrice = line.precoPersonalizadoExistente;
  return (
    <>
      <div className="grid gap-2 sm:grid-cols-[2fr_1fr]">
        <section className="min-w-0 rounded-control bg-canvas px-3 py-2">
          <div className="flex items-center justify-between gap-2">
            <div className="min-w-0">
              <BlockTitle icon={ClipboardList}>Cadastrado</BlockTitle>
              <p className="truncate font-medium select-text" title={product.nome}>
                {product.nome}
              </p>
            </div>
            <Button size="sm" icon={<Unlink />} onClick={() => change(withoutProduct(line, product))}>
              Desvincular
            </Button>
          </div>
          <div className="flex flex-wrap gap-x-4">
            <Fact label="Custo:">{costText(stored.custo)}</Fact>
            <Fact label="Preço:">{formatCurrency(stored.preco)}</Fact>
            <Fact label="Estoque:">{formatNumberBR(stored.estoque)}</Fact>
            {stored.custo !== 0 && (
              <Fact label="Margem:">
                {storedMargin === null ? '—' : `${storedMargin.toFixed(1).replace('.', ',')}%`}
              </Fact>
            )}
          </div>
        </section>
        <section className="rounded-control bg-canvas px-3 py-2">
          <BlockTitle icon={FileText}>XML</BlockTitle>
          <Fact label="Custo:">{formatCurrency(line.valorUnitario)}</Fact>
          <Fact label="Qtd:">{quantityText(line)}</Fact>
        </section>
      </div>
      <section aria-label="Após importação" className="space-y-1.5">
        <BlockTitle icon={Settings}>Após importação</BlockTitle>
        <div className={figureColumns}>
          <Figure label="Custo:">{costText(outcome.custo)}</Figure>
          <Figure label="Novo Estoque:">{formatNumberBR(outcome.estoque)}</Figure>
          <PriceField
            value={outcome.preco}
            onType={(price) =>
              change({ precoPersonalizadoExistente: price, ...(price && { margemPersonalizadaExistente: undefined }) })
            }
          />
          {recalculatesPrice && !typedPrice && (
            <MarginField
              label="Margem (%):"
              value={line.margemPersonalizadaExistente ?? (outcome.margem || null)}
              onType={(margin) => change({ margemPersonalizadaExistente: margin })}
            />
          )}
        </div>
        {recalculatesPrice && !typedPrice ? <ComputedPrice outcome={outcome} /> : <ComputedMargin outcome={outcome} />}
      </section>
    </>
  );
}

/**
 * Both fields are always on view here, so each has to clear the other. The two tests differ: a
 * margin of 0 is a real choice and clears the price, while a price of 0 or an emptied one leaves
 * the margin alone. The margin worked out from the price appears only for a typed price and a cost
 * above 0 in the note.
 */
export function NewProductBlock({ line, outcome, change, onLink }: BlockProps & { onLink: () => void }) {
  return (
    <section className="space-y-1.5">
      <div className="flex items-center justify-between gap-2">
        <BlockTitle icon={Sparkles}>Novo Produto</BlockTitle>
        <Button size="sm" icon={<Link2 />} title="Vincular a produto já cadastrado" onClick={onLink}>
          Vincular
        </Button>
      </div>
      <div className={figureColumns}>
        <Figure label="Custo:">{costText(outcome.custo)}</Figure>
        <MarginField
          label="Margem:"
          value={line.margemPersonalizada ?? null}
          onType={(margin) =>
            change({ margemPersonalizada: margin, ...(margin !== undefined && { precoPersonalizado: undefined }) })
          }
        />
        <PriceField
          value={line.precoPersonalizado ?? outcome.preco}
          onType={(price) => change({ precoPersonalizado: price, ...(price && { margemPersonalizada: undefined }) })}
        />
        {outcome.isRepeat && <Figure label="Novo Estoque:">{formatNumberBR(outcome.estoque)}</Figure>}
      </div>
      {line.precoPersonalizado && line.valorUnitario > 0 && <ComputedMargin outcome={outcome} />}
    </section>
  );
}

/** How much of the product is in one of the supplier's units, where that was counted or should be. */
export function PackageBlock({ line, change }: Omit<BlockProps, 'outcome'>) {
  // `doubt` marks a package whose content should be checked, and turns the sum below into a
  // warning. The field stays empty until the content was counted. Typing 0 or emptying it stores
  // undefined, so a package size of 0 never reaches the line.
  const { isCounted, doubt, porEmbalagem, quantidade, custo, unidade } = arrivalOf(line);
  if (!isCounted && !doubt) return null;
  return (
    <section aria-label="Unidade" className="flex flex-wrap items-center gap-x-4 gap-y-1">
      {/* biome-ignore lint/a11y/noLabelWithoutControl: DecimalField draws the input. */}
      <label className="flex items-center gap-2 font-medium whitespace-nowrap">
        Cada {line.unidade} tem:
        <span className="w-28">
          <DecimalField
            unit={unidade}
            value={isCounted ? roundQuantity(porEmbalagem) : null}
            onType={(typed) => change({ porEmbalagem: typed || undefined })}
          />
        </span>
      </label>
      <p className={classes(doubt && 'font-medium text-warning-ink')}>
        {quantityText(line)} = {formatNumberBR(quantidade)} {unidade}, a {formatCurrency(custo)} cada
      </p>
    </section>
  );
}

/**
 * The note's own quantity and unit, such as "2 CX", before `arrivalOf` turns them into the units
 * that the shop counts.
 */
export function quantityText({ quantidade, unidade }: ItemNotaEntrada): string {
  return `${formatNumberBR(quantidade)} ${unidade}`;
}

/**
 * Neither block puts more than four figures in this grid, so from the `sm` width up they fit in
 * one row.
 */
const figureColumns = 'grid grid-cols-2 gap-x-4 gap-y-2 sm:grid-cols-4';

/**
 * Unlinking also remembers the product as refused; otherwise matching could link the line to it
 * again. The list is copied rather than extended in place, since the line belongs to the caller.
 * The typed margin and price for an existing product go too, as they were meant for the one now
 * unlinked.
 */
function withoutProduct({ recusados = [] }: ItemNotaEntrada, refused: Produto): Partial<ItemNotaEntrada> {
  return {
    ...linkTo(null),
    recusados: [...recusados, refused],
    margemPersonalizadaExistente: undefined,
    precoPersonalizadoExistente: undefined,
  };
}

/**
 * Null and 0 are different here: null is a cost that can't be shown and gives a dash, while 0 is
 * formatted as an amount.
 */
function costText(cost: number | null): string {
  return cost === null ? '—' : formatCurrency(cost);
}

/**
 * The icon is renamed with a capital because JSX takes a lowercase tag for an HTML element.
 */
function BlockTitle({ icon: Icon, children }: { icon: LucideIcon; children: string }) {
  return (
    <h5 className="flex items-center gap-1.5 text-xs font-semibold text-ink-muted">
      <Icon className="size-3.5" />
      {children}
    </h5>
  );
}

function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <p className="text-ink-muted">
      {label} <span className="money font-medium text-ink">{children}</span>
    </p>
  );
}

/** Stands in a row with fields. */
function Figure({ label, children }: { label: string; children: ReactNode }) {
  // The top margin and fixed height give the value the place of an input, which keeps it level
  // with the fields beside it.
  return (
    <p className="font-medium">
      {label} <span className="money mt-1.5 flex h-10 items-center text-base font-semibold">{children}</span>
    </p>
  );
}

/** What the cost leaves of the price, which may be another margin than the one that is kept for the next price. */
function ComputedMargin({ outcome: { custo, preco } }: { outcome: LineOutcome }) {
  // Uses the price and cost of the outcome, not `outcome.margem`. Without a price there is no
  // margin, and `marginOf` can give null as well; both read "N/A".
  const margin = preco === null ? null : marginOf(preco, custo);
  return <Fact label="Margem calculada:">{margin === null ? 'N/A' : `${formatDecimal2(margin)}%`}</Fact>;
}

function ComputedPrice({ outcome: { preco } }: { outcome: LineOutcome }) {
  // Compared with null, so that a price of 0 is still shown as a price. Null is the case in which
  // `writeLine` throws, so the line can't be imported until a margin or price is set.
  if (preco !== null) return <Fact label="Preço será recalculado:">{formatCurrency(preco)}</Fact>;
  return <p className="text-warning-ink">Defina uma margem para calcular o preço ou edite o preço diretamente</p>;
}
