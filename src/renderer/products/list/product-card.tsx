/*
 * Draws one product as a card: a coloured band with picture, name and checkbox, then price and
 * stock, a line of details, small marks, and the actions. Texts and tones are worked out in
 * `product-display.ts`, while selection and actions come from the caller, so the card keeps no
 * state. The actions of a product are first adapted to the card and then split between buttons and
 * a menu.
 */
import { Ellipsis, Flame, Layers, type LucideIcon, Motorbike, Package } from 'lucide-react';
import { formatCurrency } from '../../data/money.ts';
import { CachedImage } from '../../shell/cached-image.tsx';
import { type Action, ActionButton, ActionMenu } from '../../shell/page/action.tsx';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { inkTone, softTone } from '../../shell/ui/tone.ts';
import type { Produto } from '../produto-record.ts';
import {
  detailLine,
  isShownInPromotion,
  PRODUCT_TYPE_ICONS,
  type ShopDisplay,
  stockCaption,
  stockStatusTone,
  stockText,
} from './product-display.ts';
import type { ProductActions } from './use-product-actions.ts';

interface ProductCardProps {
  product: Produto;
  shop: ShopDisplay;
  selection: RowSelection<Produto>;
  /**
   * Besides the list of actions for a product, this holds `edit` and `showPicture`, which the band
   * calls directly.
   */
  actions: ProductActions;
}

export function ProductCard({ product, shop, selection, actions }: ProductCardProps) {
  const details = detailLine(product, shop.showsSizes);
  // `onCard` is spread last, so its values win over the action's general ones, and it is itself
  // left out of the result. An action without `onCard` stays as it is. The buttons, the menu and
  // `menuPlace` therefore see the label that the card shows.
  const offered = actions.ofProduct(product).map(({ onCard, ...action }) => ({ ...action, ...onCard }));
  return (
    <article
      aria-label={product.nome}
      className={classes(
        'flex flex-col rounded-card bg-surface shadow-card',
        selection.has(product) && 'outline-2 -outline-offset-1 outline-accent',
      )}
    >
      <Band product={product} selection={selection} actions={actions} />
      <div className="flex-1 space-y-1.5 px-3 py-2.5">
        <PriceAndStock product={product} />
        <p className="min-h-4 truncate text-xs text-ink-muted" title={details}>
          {details}
        </p>
        <Marks product={product} shop={shop} />
      </div>
      <div className="flex gap-2 px-3 pb-3">
        {offered
          .filter(({ isButton }) => isButton)
          .map((action) => (
            <ActionButton key={action.label} action={action} className="flex-1 max-sm:[&>span]:not-sr-only" />
          ))}
        <ActionMenu
          actions={offered.filter(({ isButton }) => !isButton).sort((a, b) => menuPlace(a) - menuPlace(b))}
          trigger={
            <IconButton label={`Mais ações de ${product.nome}`} variant="secondary">
              <Ellipsis />
            </IconButton>
          }
        />
      </div>
    </article>
  );
}

/** A card's menu has another order than a row's. */
function menuPlace({ label }: Action): number {
  // Labels are compared letter for letter: 'Promoção' gives 1 and 'Excluir' gives 5. A label that
  // isn't in the list gives -1 and lands at the top of the menu, so a label that is renamed where
  // the actions are made must be renamed here too. Several unknown ones keep their order among
  // themselves, since the sort is stable.
  return ['Histórico de estoque', 'Promoção', 'Imprimir etiqueta', 'Fichas de evento', 'Duplicar', 'Excluir'].indexOf(
    label,
  );
}

/** Its colour tells the state of the stock. */
function Band({ product, selection, actions }: Omit<ProductCardProps, 'shop'>) {
  // The small square opens the picture if there is one and the form if there isn't, and its
  // accessible label changes along with that.
  const { nome, url_imagem } = product;
  // Names the checkbox by what a click would do. While `selection.isWaiting` holds, the box is
  // disabled and the mark can't be changed.
  const isSelected = selection.has(product);
  return (
    <div
      className={classes(
        'flex items-center gap-2.5 rounded-t-card py-2 pr-1 pl-3',
        softTone[stockStatusTone(product.status_estoque)],
      )}
    >
      <button
        type="button"
        aria-label={url_imagem ? 'Ver imagem' : `Editar ${nome}`}
        onClick={() => (url_imagem ? actions.showPicture(product) : actions.edit(product))}
        className="flex size-10 shrink-0 items-center justify-center overflow-hidden rounded-control bg-surface"
      >
        <CachedImage
          url={url_imagem}
          alt=""
          className="size-full object-cover"
          fallback={<Package className="size-5" />}
        />
      </button>
      <button
        type="button"
        title={nome}
        onClick={() => actions.edit(product)}
        className="h-10 min-w-0 flex-1 truncate text-left font-semibold text-ink hover:underline"
      >
        {nome}
      </button>
      <Checkbox
        aria-label={`${isSelected ? 'Desmarcar' : 'Marcar'} ${nome}`}
        checked={isSelected}
        disabled={selection.isWaiting}
        onCheckedChange={() => selection.toggle(product)}
      />
    </div>
  );
}

function PriceAndStock({ product }: { product: Produto }) {
  const tone = stockStatusTone(product.status_estoque);
  // Only these two states colour the caption. The colour follows the status even where the caption
  // speaks of something else: a product with low stock and 4 reserved reads "4 reservado · …" in
  // the warning colour.
  const needsLook = tone === 'warning' || tone === 'danger';
  return (
    <div className="flex items-center justify-between gap-3">
      <p className="flex flex-wrap items-baseline gap-x-2">
        {isShownInPromotion(product) ? (
          <>
            <span className="money text-xl font-semibold text-success-ink">{formatCurrency(product.preco_final)}</span>
            <s className="money text-xs text-ink-faint">{formatCurrency(product.preco)}</s>
          </>
        ) : (
          <span className="money text-xl font-semibold">{formatCurrency(product.preco)}</span>
        )}
      </p>
      <div className="text-right">
        <p className="money font-medium">{stockText(product)}</p>
        <p className={classes('text-xs', needsLook ? inkTone[tone] : 'text-ink-muted')}>{stockCaption(product)}</p>
      </div>
    </div>
  );
}

function Marks({ product, shop }: Pick<ProductCardProps, 'product' | 'shop'>) {
  // An unknown station still gets a word, as the chip would otherwise be an icon without text: it
  // reads "Preparo", with the tip "Vai pra Preparo".
  const station = shop.stationName(product.destino_preparo) ?? 'Preparo';
  // Undefined for a type that has no icon, and then no type chip is drawn.
  const type = PRODUCT_TYPE_ICONS[product.tipo_produto];
  // With no percentage the badge says just "Promoção", as for a price of 10 that is lowered to 8
  // without one. A percentage is rounded to a whole number: 12.5 reads "−13%".
  const discount = product.desconto_percentual ?? 0;
  return (
    <div className="flex flex-wrap items-center gap-1 empty:hidden">
      {isShownInPromotion(product) && (
        <Badge tone="success">Promoção{discount > 0 && ` −${discount.toFixed(0)}%`}</Badge>
      )}
      {product.gera_preparo && <ProductMetaChip icon={Flame} text={station} tip={`Vai pra ${station}`} />}
      {product.delivery && <ProductMetaChip icon={Motorbike} text="Delivery" tip="Ativo no delivery" />}
      {product.tem_componentes && <ProductMetaChip icon={Layers} text="Opções" tip="Tem opções/adicionais" />}
      {type && <ProductMetaChip icon={type.Icon} text={type.label} tip={`Tipo: ${type.label}`} />}
      {product.fornecedor_nome && (
        <span
          className="min-w-16 flex-1 truncate text-xs leading-6 text-ink-muted not-first:pl-1"
          title={`Fornecedor: ${product.fornecedor_nome}`}
        >
          {product.fornecedor_nome}
        </span>
      )}
    </div>
  );
}

/**
 * The icon is renamed with a capital because JSX takes a lower-case tag for an HTML element.
 */
function ProductMetaChip({ icon: Icon, text, tip }: { icon: LucideIcon; text: string; tip: string }) {
  return (
    <Badge title={tip}>
      <Icon />
      {text}
    </Badge>
  );
}
