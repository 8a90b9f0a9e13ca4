/*
 * Shows products in two forms, as cards and as table rows, with fixed data. The two cards differ
 * by their low flag and keep their own ticks; the table draws its rows from the list at the end,
 * which also sets how each row looks.
 */
import { Boxes, Ellipsis, Motorbike, Package, Pencil } from 'lucide-react';
import { useState } from 'react';
import { Amount } from '../amount.tsx';
import { Badge, StatusDot } from '../badge.tsx';
import { Button } from '../button.tsx';
import { Checkbox } from '../fields/checkbox.tsx';
import { IconButton } from '../icon-button.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../tables/table.tsx';
import { Sample } from './sample.tsx';

/**
 * What is left of a row after its four named values is spread onto TableRow, so a look such as
 * selected is set in the data and not here. The name serves as the React key and must differ from
 * row to row.
 */
export function TableSample() {
  return (
    <Sample title="Cartões e tabela" className="lg:col-span-7">
      <div className="grid gap-4 sm:grid-cols-2">
        <ProductCard name="Azeite extravirgem" />
        <ProductCard name="Tapioca granulada" low />
      </div>
      <Table className="mt-4">
        <TableHead>
          <HeadCell>Produto</HeadCell>
          <HeadCell align="right">Estoque</HeadCell>
          <HeadCell align="right">Preço</HeadCell>
          <HeadCell className="pl-6">Status</HeadCell>
          <HeadCell aria-label="Ações" />
        </TableHead>
        <tbody>
          {rows.map(({ name, stock, centavos, status, ...row }) => (
            <TableRow key={name} {...row}>
              <Cell className="font-medium text-ink">{name}</Cell>
              <Cell align="right" className="font-normal">
                {stock}
              </Cell>
              <Cell align="right">
                <Amount centavos={centavos} />
              </Cell>
              <Cell className="pl-6">{status}</Cell>
              <Cell className="w-12 last:pr-1">
                <IconButton label="Ações">
                  <Ellipsis />
                </IconButton>
              </Cell>
            </TableRow>
          ))}
        </tbody>
      </Table>
    </Sample>
  );
}

/**
 * One flag chooses the whole variant: the header's colour, the price, the stock and the badge.
 * With low the card shows R$ 9,80 and 3 un, without it R$ 39,90 and 22 un.
 */
function ProductCard({ name, low = false }: { name: string; low?: boolean }) {
  // The flag gives only the first value, so the low card starts ticked and outlined and the other
  // does not. After that each card follows its own checkbox.
  const [ticked, setTicked] = useState(low);
  return (
    <article
      className={`overflow-hidden rounded-card bg-surface shadow-card ${ticked ? 'outline-2 outline-accent' : ''}`}
    >
      <div className={`flex items-center gap-2.5 py-1.5 pr-1 pl-3 ${low ? 'bg-warning-soft' : 'bg-success-soft'}`}>
        <span className="flex size-9 items-center justify-center rounded-control bg-surface text-ink-muted">
          <Package className="size-5" />
        </span>
        <p className="min-w-0 flex-1 truncate font-semibold">{name}</p>
        <Checkbox aria-label={`Marcar ${name}`} checked={ticked} onCheckedChange={setTicked} />
      </div>
      <div className="p-3">
        <div className="flex items-start justify-between">
          <p className="money text-xl font-semibold">{low ? 'R$ 9,80' : 'R$ 39,90'}</p>
          <p className="money text-right text-sm font-medium">{low ? '3 un' : '22 un'}</p>
        </div>
        <p className="mt-1 truncate text-xs text-ink-muted">Mercearia · Cód. 7891000244371</p>
        <div className="mt-2 flex gap-1">
          {low ? (
            <Badge>
              <Motorbike />
              Delivery
            </Badge>
          ) : (
            <Badge tone="success">Promoção −15%</Badge>
          )}
        </div>
        <div className="mt-3 flex gap-1.5">
          <Button icon={<Pencil />} className="flex-1 px-2">
            Editar
          </Button>
          <Button icon={<Boxes />} className="flex-1 px-2">
            Estoque
          </Button>
          <IconButton label={`Mais ações de ${name}`} variant="secondary">
            <Ellipsis />
          </IconButton>
        </div>
      </div>
    </article>
  );
}

/**
 * Each name says which state its row shows. The pointer's look is a fixed class, so it can be seen
 * without hovering, and the selected row sets selected. Stock is ready text, while the price is a
 * number of cents that Amount formats: 3890 is 38.90 reais.
 */
const rows = [
  { name: 'Linha em repouso', stock: '36 un', centavos: 3890, status: <StatusDot>Estoque adequado</StatusDot> },
  {
    name: 'Linha sob o ponteiro',
    stock: '3 un',
    centavos: 980,
    status: <Badge tone="warning">Estoque baixo</Badge>,
    className: 'bg-canvas',
  },
  {
    name: 'Linha selecionada',
    stock: '0 un',
    centavos: 1450,
    status: <Badge tone="danger">Acabou o estoque</Badge>,
    selected: true,
  },
];
