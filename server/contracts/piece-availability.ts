import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import { quantityByProduct } from '../stock/stock-check.ts';
import { type Contrato, contratos, type ItemContrato, itensContrato } from './records/contratos.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;
type Dates = Pick<Contrato, 'data_inicio' | 'data_fim'>;

/** Both days count. */
interface Period {
  first: string;
  last: string;
}

/** After a rental has changed: its products tell how much of them is held, so that long lists needn't look for it. */
export function countHeldPieces(company: Records, itens: readonly Pick<ItemContrato, 'produto_id'>[]): void {
  const ids = [...new Set(itens.map(({ produto_id }) => produto_id))].filter((id) => id !== null);
  const held = company.list(itensContrato, { where: { produto_id: ids, retencao: HOLDING } });
  const reserved = quantityByProduct(held);
  const allocated = quantityByProduct(held.filter(({ retencao }) => retencao === 'alocado'));
  for (const { id } of company.list(produtos, { where: { id: ids } })) {
    const estoque_reservado = reserved.get(id) ?? 0;
    company.update(produtos, id, { estoque_reservado, estoque_alocado: allocated.get(id) ?? 0 });
  }
}

/** What is left of a product on the busiest day of a period. A deleted product has no entry. */
export function freeUnits(call: Now, produto_ids: readonly string[], dates: Dates, exceptContract?: string | null) {
  const { company } = call;
  const wanted = periodOf(dates);
  const held = company.list(itensContrato, { where: { retencao: HOLDING, produto_id: produto_ids } });
  const ids = [...new Set(held.map(({ contrato_id }) => contrato_id))].filter((id) => id !== exceptContract);
  const periods = new Map(
    company.list(contratos, { where: { id: ids } }).map((contrato) => [contrato.id, heldPeriod(call, contrato)]),
  );
  const itemsOf = groupById(held, ({ produto_id }) => produto_id);

  return new Map(
    company.list(produtos, { where: { id: produto_ids } }).map(({ id, estoque }) => {
      const holds = (itemsOf.get(id) ?? []).flatMap(({ contrato_id, quantidade }) => {
        const period = periods.get(contrato_id);
        return period ? [{ ...period, quantidade }] : [];
      });
      return [id, Math.max(0, estoque - busiestDay(holds, wanted))];
    }),
  );
}

/** Refuses a rental that promises a piece twice. */
export function demandPieces(call: Now, contrato: Contrato, itens: readonly Piece[]): void {
  if (!contrato.data_inicio || !contrato.data_fim) return;
  const wanted = quantityByProduct(itens);
  const free = freeUnits(call, [...wanted.keys()], contrato, contrato.id);
  for (const [produto_id, quantidade] of wanted) {
    const left = free.get(produto_id);
    if (left === undefined || quantidade <= left) continue;
    const name = itens.find((item) => item.produto_id === produto_id)?.descricao;
    const counts = `Disponível: ${left}, solicitado: ${quantidade}.`;
    const mensagem = `Produto "${name}" sem estoque livre no período selecionado. ${counts}`;
    throw new Refusal(409, 'ESTOQUE_INSUFICIENTE', mensagem);
  }
}

type Piece = Pick<ItemContrato, 'produto_id' | 'descricao' | 'quantidade'>;

/** The most are held on the first day, or on one on which another rental begins. */
function busiestDay(holds: readonly (Period & { quantidade: number })[], { first, last }: Period): number {
  const days = [first, ...holds.map((hold) => hold.first).filter((day) => day > first && day <= last)];
  const heldOn = (day: string) =>
    holds.filter((hold) => hold.first <= day && day <= hold.last).reduce((sum, { quantidade }) => sum + quantidade, 0);
  return Math.max(...days.map(heldOn));
}

/** What customers have is away today, whatever the dates say. */
function heldPeriod({ now }: Now, contrato: Contrato): Period {
  const { first, last } = periodOf(contrato);
  if (contrato.status !== 'entregue') return { first, last };
  const days = [first, last, todaySaoPaulo(new Date(now))].sort();
  return { first: days[0] ?? first, last: days[2] ?? last };
}

/** A rental that lacks a date holds every day. */
function periodOf({ data_inicio, data_fim }: Dates): Period {
  if (!data_inicio || !data_fim) return { first: '0000-01-01', last: '9999-12-31' };
  const [first, last] = [data_inicio.slice(0, 10), data_fim.slice(0, 10)];
  return first <= last ? { first, last } : { first: last, last: first };
}

const HOLDING = ['reservado', 'alocado'] as const;
