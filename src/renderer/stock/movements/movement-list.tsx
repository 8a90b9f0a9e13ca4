import { formatDateBR, formatDateTimeBR } from '../../data/dates.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import {
  formatCentavosOrNull,
  formatMovimentoMotivo,
  type MovimentoEstoque,
  movimentoTipoInfo,
} from './movimentos-estoque-record.ts';

export function MovementList({ movimentos, unit }: { movimentos: readonly MovimentoEstoque[]; unit: string }) {
  const isNarrow = useMobileViewport();
  const lines = movimentos.map(lineOf);
  if (isNarrow) {
    return (
      <ul className="divide-y divide-line">
        {lines.map((line) => (
          <CompactLine key={line.id} line={line} />
        ))}
      </ul>
    );
  }
  return (
    <Table>
      <TableHead>
        <HeadCell>Data</HeadCell>
        <HeadCell>Movimento</HeadCell>
        <HeadCell align="right">Qtd</HeadCell>
        <HeadCell align="right">Custo un.</HeadCell>
        <HeadCell align="right">Venda un.</HeadCell>
        <HeadCell className="w-2/5">Origem</HeadCell>
      </TableHead>
      <tbody>
        {lines.map(({ id, time, purchaseDay, kind, quantity, cost, price, reason }) => (
          <TableRow key={id}>
            <Cell className="money">
              {time}
              {purchaseDay && <p className="text-xs text-ink-muted">Compra em {purchaseDay}</p>}
            </Cell>
            <Cell>
              <Badge tone={kind.tone}>{kind.label}</Badge>
            </Cell>
            <Cell align="right" className={classes('money font-semibold', signColours[kind.sign])}>
              {quantity} {unit}
            </Cell>
            <Cell align="right">{cost ?? '—'}</Cell>
            <Cell align="right">{price ?? '—'}</Cell>
            <Cell className="whitespace-normal wrap-anywhere">{reason || '—'}</Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}

function lineOf(movimento: MovimentoEstoque, place: number) {
  const kind = movimentoTipoInfo(movimento.tipo);
  return {
    id: movimento.id ?? place,
    time: formatDateTimeBR(movimento.criado_em),
    purchaseDay: movimento.data_compra && formatDateBR(movimento.data_compra.slice(0, 10)),
    kind,
    quantity: kind.sign + formatNumberBR(movimento.quantidade),
    cost: formatCentavosOrNull(movimento.custo_unitario_centavos),
    price: formatCentavosOrNull(movimento.valor_unitario_centavos),
    reason: formatMovimentoMotivo(movimento.motivo),
  };
}

function CompactLine({ line }: { line: ReturnType<typeof lineOf> }) {
  const { time, purchaseDay, kind, quantity, cost, price, reason } = line;
  const amounts = [cost && `Custo ${cost}`, price && `Venda ${price}`].filter(Boolean).join(' · ');
  return (
    <li className="space-y-1 py-2.5">
      <div className="flex items-center justify-between">
        <Badge tone={kind.tone}>{kind.label}</Badge>
        <span className={classes('money text-base font-semibold', signColours[kind.sign])}>{quantity}</span>
      </div>
      <p className="text-xs text-ink-muted">
        {time}
        {purchaseDay && ` · compra ${purchaseDay}`}
      </p>
      {amounts && <p className="text-xs text-ink-muted">{amounts}</p>}
      {reason && <p className="wrap-anywhere">{reason}</p>}
    </li>
  );
}

const signColours = { '+': 'text-success-ink', '-': 'text-danger-ink', '': 'text-ink-muted' };
