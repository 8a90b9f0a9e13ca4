/*
 * Describes the columns of the products table: each has a title, layout hints and a function that
 * draws the cell from one product. `productColumns` puts them together for a given shop, and the
 * small components below draw the cells that need more than a text. It shares the rules for
 * promotion, stock text and tone with the cards, but shows more of the stock at once.
 */
import { Flame, Layers, type LucideIcon, Motorbike, ReceiptText } from 'lucide-react';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import { freeStock } from '../product-status-rules.ts';
import type { Produto } from '../produto-record.ts';
import {
  isShownInPromotion,
  PRODUCT_TYPE_ICONS,
  type ShopDisplay,
  stockStatusTone,
  stockText,
} from './product-display.ts';

/**
 * The shop counts twice: it hides the size column where sizes aren't shown, and it names the
 * preparation station beside a product.
 */
export function productColumns(shop: ShopDisplay): TableColumn<Produto>[] {
  return [
    { title: 'Produto', cell: (product) => <Name product={product} shop={shop} /> },
    { title: 'Categoria', from: 'lg', cell: ({ categoria }) => cutText(categoria) },
    {
      title: 'Tamanho / Numeração',
      from: 'xl',
      widthClass: 'w-24 whitespace-normal',
      hidden: !shop.showsSizes,
      cell: ({ tamanho }) => tamanho,
    },
    { title: 'Preço', align: 'right', cell: (product) => <Price product={product} /> },
    { title: 'Estoque', align: 'right', cell: (product) => <Stock product={product} /> },
    {
      title: 'Código',
      from: 'xl',
      // An empty or null code is returned as it is, and React draws nothing for either.
      cell: ({ codigo_barras }) => codigo_barras && <span className="font-mono text-xs">{codigo_barras}</span>,
    },
    { title: 'Fornecedor', from: 'xl', cell: ({ fornecedor_nome }) => cutText(fornecedor_nome) },
    {
      title: 'Status',
      from: 'lg',
      widthClass: 'max-2xl:whitespace-normal',
      // Without this check a product that has no status would get an empty badge, since
      // `stockStatusTone` has a tone for a missing status too.
      cell: ({ status_estoque }) => status_estoque && <Status status={status_estoque} />,
    },
  ];
}

function Name({ product, shop }: { product: Produto; shop: ShopDisplay }) {
  // No substitute word as on the card: an unknown station leaves the flame alone, with the tip
  // "Gera preparo".
  const station = shop.stationName(product.destino_preparo);
  const type = PRODUCT_TYPE_ICONS[product.tipo_produto];
  return (
    <>
      <div className="flex flex-wrap items-center gap-x-2">
        <span className="wrap-anywhere">{product.nome}</span>
        {product.tem_componentes && <Mark icon={Layers} tip="Possui componentes" />}
        {product.delivery && <Mark icon={Motorbike} tip="Ativo no delivery" />}
        {product.gera_preparo && (
          <Mark icon={Flame} tip={station ? `Gera preparo · ${station}` : 'Gera preparo'} text={station} />
        )}
        {product.ncm && <Mark icon={ReceiptText} tip={`NCM: ${product.ncm}`} />}
        {type && <Mark icon={type.Icon} tip={`Tipo: ${type.label}`} />}
      </div>
      {isShownInPromotion(product) && (
        <Badge tone="success" className="flex h-4 w-fit px-1.5 text-2xs font-semibold">
          PROMOÇÃO
        </Badge>
      )}
    </>
  );
}

/**
 * With the role `img`, screen readers take icon and text as one picture and read `tip` for it, so
 * the tip has to say what `text` says.
 */
function Mark({ icon: Icon, tip, text }: { icon: LucideIcon; tip: string; text?: string }) {
  return (
    <span
      role="img"
      aria-label={tip}
      title={tip}
      className="flex items-center gap-0.5 text-xs font-normal text-ink-faint"
    >
      <Icon className="size-4" />
      {text}
    </span>
  );
}

/**
 * Cuts a long text by width, not by letters, and keeps the whole of it in the title. Null or empty
 * text leaves the cell blank.
 */
function cutText(text: string | null) {
  return (
    text && (
      <span className="block max-w-32 truncate 2xl:max-w-56" title={text}>
        {text}
      </span>
    )
  );
}

function Price({ product }: { product: Produto }) {
  // `Amount` takes centavos, so the price is converted first; the struck-out price is plain
  // formatted text and isn't.
  if (!isShownInPromotion(product)) return <Amount centavos={toCentavos(product.preco)} />;
  return (
    <>
      <s className="money block text-xs font-normal text-ink-faint">{formatCurrency(product.preco)}</s>
      <Amount centavos={toCentavos(product.preco_final)} />
    </>
  );
}

function Stock({ product }: { product: Produto }) {
  // Both amounts can show together, unlike in the card's caption. With 10 in stock, 4 reserved and
  // 3 allocated, the cell reads 10 with "3 alocado", then "4 reservado" and "6 disponível": what
  // is allocated isn't taken off the free amount.
  const { estoque_alocado, estoque_reservado } = product;
  return (
    <div className="flex flex-col items-end gap-0.5 py-1 font-normal">
      <div className="flex flex-col items-end gap-x-1 gap-y-0.5 xl:flex-row-reverse xl:items-center">
        {stockText(product)}
        {estoque_alocado > 0 && <Badge tone="violet">{formatNumberBR(estoque_alocado)} alocado</Badge>}
      </div>
      {estoque_reservado > 0 && (
        <div className="flex flex-col items-end gap-x-1 gap-y-0.5 xl:flex-row">
          <Badge tone="warning">{formatNumberBR(estoque_reservado)} reservado</Badge>
          <Badge tone="success">{formatNumberBR(freeStock(product))} disponível</Badge>
        </div>
      )}
    </div>
  );
}

function Status({ status }: { status: string }) {
  // Adequate stock gets a quiet dot and any other status a badge, in the accent tone where the
  // status is unknown. The text is shown as received.
  const tone = stockStatusTone(status);
  return tone === 'success' ? (
    <StatusDot className="max-2xl:whitespace-normal">{status}</StatusDot>
  ) : (
    <Badge tone={tone}>{status}</Badge>
  );
}
