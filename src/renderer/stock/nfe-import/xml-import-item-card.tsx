/*
 * Draws one line of the note as a card: a header with its checkbox and the badges that ask for a
 * second look, and below it the package, the product and the two registry fields. The card holds
 * no state. An edit leaves through onChange as the line's id with the changed fields, and is
 * expected back as a new line object; isAlike then tells the memo whether to draw again.
 */
import { memo } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { ExistingProductBlock, NewProductBlock, PackageBlock, quantityText } from './line-blocks.tsx';
import { RegistryField } from './line-fields.tsx';
import type { LineOutcome } from './line-outcome.ts';
import { arrivalOf } from './line-units.ts';
import type { ItemNotaEntrada } from './nota-entrada-record.ts';
import type { RegistryChoices } from './use-line-registry.ts';

interface CardProps {
  /**
   * Compared by reference, so an edit has to arrive as a new object; a line changed in place would
   * leave the old card on the screen.
   */
  line: ItemNotaEntrada;
  /**
   * Compared field by field, because a newly worked out outcome is another object even when it
   * says the same. A field that holds a fresh object each time would still redraw the card.
   */
  outcome: LineOutcome;
  recalculatesPrice: boolean;
  categories: RegistryChoices;
  suppliers: RegistryChoices;
  /**
   * Takes the id so that one function can serve the whole list. It has to stay the same function
   * between renders, or the memo saves nothing.
   */
  onChange: (lineId: string, changes: Partial<ItemNotaEntrada>) => void;
  onLink: (lineId: string) => void;
}

/** A key press works out every line's outcome anew, but draws only the cards that it changes. */
export const XmlImportItemCard = memo(
  Card,
  ({ outcome: before, ...earlier }, { outcome: after, ...later }) => isAlike(before, after) && isAlike(earlier, later),
);

function Card({ line, outcome, recalculatesPrice, categories, suppliers, onChange, onLink }: CardProps) {
  // A linked product turns the card from a new product into an update: it sets the border, the
  // badge and the block shown, and the category is then no longer required.
  const product = line.produtoExistente;
  const { doubt } = arrivalOf(line);
  const change = (changes: Partial<ItemNotaEntrada>) => onChange(line.id, changes);
  const block = { line, outcome, change };
  // With content-visibility auto the browser skips the layout and painting of cards out of view.
  // The 20rem stand in for the height of a card not drawn yet, which keeps the scrollbar steadier
  // in a long note.
  return (
    <article
      aria-label={line.descricao}
      className={classes(
        'overflow-hidden rounded-card border border-line-strong select-none [contain-intrinsic-size:auto_20rem] [content-visibility:auto]',
        product && 'border-l-4 border-l-violet',
      )}
    >
      <header
        className={classes('flex items-start gap-1 py-2 pr-4 pl-1', line.selecionado ? 'bg-accent-soft' : 'bg-canvas')}
      >
        <Checkbox
          aria-label={`Importar ${line.descricao}`}
          checked={line.selecionado}
          onCheckedChange={(selecionado) => change({ selecionado })}
        />
        <div className="min-w-0 flex-1">
          <div className="flex flex-wrap items-center gap-x-2">
            <h4 className="font-semibold wrap-anywhere select-text">{line.descricao}</h4>
            <Badge tone={product ? 'violet' : 'success'}>{product ? 'Já cadastrado' : 'Novo'}</Badge>
            {line.soCoincide && (
              <Badge tone="warning">Só o {line.soCoincide === 'nome' ? 'nome' : 'código'} coincide, confira</Badge>
            )}
            {doubt && (
              <Badge tone="warning">
                {doubt === 'custo' ? 'Custo muito alto' : `Vem em ${line.unidade}`}, confira a quantidade
              </Badge>
            )}
            {line.jaImportado && <Badge tone="warning">Já importado</Badge>}
            {outcome.isRepeat && <Badge tone="warning">Soma à linha anterior</Badge>}
          </div>
          <p className="flex flex-wrap gap-x-3 font-mono text-xs wrap-anywhere text-ink-muted select-text">
            {line.codigo && <span>Cód (SKU): {line.codigo}</span>}
            {line.ean && <span>EAN: {line.ean}</span>}
            {!line.ean && line.eanRepetido && !product?.codigo_barras && (
              <span className="font-sans text-warning-ink">Sem código de barras: outra linha da nota tem o mesmo.</span>
            )}
            {line.ncm && <span>NCM: {line.ncm}</span>}
          </p>
        </div>
        <div className="text-right">
          <p className="money text-base font-semibold">{formatCurrency(line.valorUnitario)}</p>
          <p className="text-xs whitespace-nowrap text-ink-muted">Qtd: {quantityText(line)}</p>
        </div>
      </header>
      <div className="space-y-3 px-4 py-3">
        <PackageBlock line={line} change={change} />
        {product ? (
          <ExistingProductBlock {...block} product={product} recalculatesPrice={recalculatesPrice} />
        ) : (
          <NewProductBlock {...block} onLink={() => onLink(line.id)} />
        )}
        <div className="grid gap-x-4 gap-y-2 sm:grid-cols-2">
          <RegistryField
            choices={categories}
            required={!product}
            value={line.categoria_id}
            stored={product?.categoria_id}
            onValueChange={(categoria_id) => change({ categoria_id })}
          />
          <RegistryField
            choices={suppliers}
            value={line.fornecedor_id}
            stored={product?.fornecedor_id}
            onValueChange={(fornecedor_id) => change({ fornecedor_id })}
          />
        </div>
      </div>
    </article>
  );
}

/**
 * A shallow comparison over the keys of the first object, so both need the same fields. Values are
 * compared with ===: 'un' equals 'un', but two arrays with the same content differ.
 */
function isAlike<Fields extends object>(one: Fields, other: Fields): boolean {
  return (Object.keys(one) as (keyof Fields)[]).every((name) => one[name] === other[name]);
}
