import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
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
  const products = heldByOthers(call, produto_ids, dates, exceptContract);
  return new Map(products.map(({ id, estoque, held }) => [id, Math.max(0, estoque - held)]));
}

function heldByOthers(call: Now, produto_ids: readonly string[], dates: Dates, exceptContract?: string | null) {
  const { company } = call;
  const wanted = periodOf(dates);
  const held = company.list(itensContrato, { where: { retencao: HOLDING, produto_id: produto_ids } });
  const ids = [...new Set(held.map(({ contrato_id }) => contrato_id))].filter((id) => id !== exceptContract);
  const periods = new Map(
    company.list(contratos, { where: { id: ids } }).map((contrato) => [contrato.id, heldPeriod(call, contrato)]),
  );
  const itemsOf = groupById(held, ({ produto_id }) => produto_id);

  return company.list(produtos, { where: { id: produto_ids } }).map(({ id, estoque }) => {
    const holds = (itemsOf.get(id) ?? []).flatMap(({ contrato_id, quantidade }) => {
      const period = periods.get(contrato_id);
      return period ? [{ ...period, contrato_id, quantidade }] : [];
    });
    return { id, estoque, ...busiestDay(holds, wanted) };
  });
}

/**
 * Refuses to hand over what isn't in the shop. On the rental's own days the pieces are promised to it, whatever others count on; on
 * the days before, or once its last is past, others may be promised them.
 */
export function demandPiecesToDeliver(call: Now, contrato: Contrato, itens: readonly Piece[]): void {
  demandPiecesInShop(call, itens);
  const { first, last } = periodOf(contrato);
  const today = todaySaoPaulo(new Date(call.now));
  if (today < first) demandPiecesUntil(call, addDays(first, -1), contrato, itens);
  if (today > last) demandPiecesUntil(call, today, contrato, itens);
}

/**
 * Refuses to give the customer of a delivered rental more of a piece than is free until its return or, without both dates, is in the
 * shop. What was `given` before may stay.
 */
export function demandPiecesToTake(
  call: Now,
  contrato: Contrato,
  itens: readonly Piece[],
  given: readonly Piece[],
): void {
  if (contrato.data_inicio && contrato.data_fim) {
    demandPiecesUntil(call, heldPeriod(call, contrato).last, contrato, itens, given);
  } else demandPiecesInShop(call, itens, given);
}

/** Asks for the days from today on: on past ones nobody needs a piece any more. */
function demandPiecesUntil(
  call: Now,
  data_fim: string,
  { id: contrato_id }: Contrato,
  itens: readonly Piece[],
  given: readonly Piece[] = [],
): void {
  const dates = { data_inicio: todaySaoPaulo(new Date(call.now)), data_fim };
  const wanted = quantityByProduct(itens);
  const before = quantityByProduct(given);
  for (const { id, estoque, held, holders } of heldByOthers(call, [...wanted.keys()], dates, contrato_id)) {
    const quantidade = wanted.get(id) ?? 0;
    const left = Math.max(0, estoque - held);
    if (quantidade <= Math.max(left, before.get(id) ?? 0)) continue;
    throw missing(itens, id, left, quantidade, 'no período selecionado', whereHeld(call, holders));
  }
}

/** Refuses a rental that promises a piece twice. As many as it was `promised` for the same days before may stay. */
export function demandPieces(call: Now, contrato: Contrato, itens: readonly Piece[], promised: readonly Piece[]): void {
  if (!contrato.data_inicio || !contrato.data_fim) return;
  const wanted = quantityByProduct(itens);
  const before = quantityByProduct(promised);
  for (const [produto_id, left] of freeUnits(call, [...wanted.keys()], contrato, contrato.id)) {
    const quantidade = wanted.get(produto_id) ?? 0;
    if (quantidade <= Math.max(left, before.get(produto_id) ?? 0)) continue;
    throw missing(itens, produto_id, left, quantidade, 'no período selecionado');
  }
}

/** Refuses more than is in the shop today. */
function demandPiecesInShop(call: Now, itens: readonly Piece[], given: readonly Piece[] = []): void {
  const { company } = call;
  const wanted = quantityByProduct(itens);
  const before = quantityByProduct(given);
  for (const { id, estoque, estoque_alocado } of company.list(produtos, { where: { id: [...wanted.keys()] } })) {
    const quantidade = (wanted.get(id) ?? 0) - (before.get(id) ?? 0);
    const left = Math.max(0, estoque - (estoque_alocado ?? 0));
    if (quantidade <= left) continue;
    const away = company.list(itensContrato, { where: { produto_id: id, retencao: 'alocado' } });
    throw missing(itens, id, left, quantidade, 'na loja', whereHeld(call, away));
  }
}

function whereHeld({ company }: Now, holders: readonly Pick<ItemContrato, 'contrato_id'>[]): string {
  const ids = holders.map(({ contrato_id }) => contrato_id);
  const found = company.list(contratos, { where: { id: ids }, sort: 'numero' });
  const out = numbersOf(found.filter(({ status }) => status === 'entregue'));
  const promised = numbersOf(found.filter(({ status }) => status !== 'entregue'));
  return `${out && `Está ${out}: se já voltou, falta "Finalizar".`} ${promised && `Reservado ${promised}.`}`.trim();
}

function numbersOf(holders: readonly Contrato[]): string {
  const numbers = holders.map(({ numero }) => `#${numero}`).join(', ');
  return numbers && `${holders.length === 1 ? 'no contrato' : 'nos contratos'} ${numbers}`;
}

/**
 * Refuses to leave pieces with the customer on days on which others are promised them. That the stock has shrunk meanwhile, by a
 * piece that was lost, is no reason.
 */
export function demandLongerRental(
  call: Now,
  { id, data_fim: last }: Contrato,
  itens: readonly Piece[],
  returnBefore: string | null,
): void {
  if (!last || !returnBefore || last <= returnBefore) return;
  const today = todaySaoPaulo(new Date(call.now));
  const next = addDays(returnBefore.slice(0, 10), 1);
  const isLate = next < today;
  const added = { data_inicio: isLate ? today : next, data_fim: last };
  if (last < added.data_inicio) return;
  const wanted = quantityByProduct(itens);
  for (const { id: produto_id, estoque, held } of heldByOthers(call, [...wanted.keys()], added, id)) {
    const quantidade = wanted.get(produto_id) ?? 0;
    if (held === 0 || quantidade + held <= estoque) continue;
    throw missing(itens, produto_id, Math.max(0, estoque - held), quantidade, 'no período selecionado');
  }
}

function missing(
  itens: readonly Piece[],
  produto_id: string,
  left: number,
  quantidade: number,
  where: string,
  hint = '',
): Refusal {
  const name = itens.find((item) => item.produto_id === produto_id)?.descricao;
  const counts = `Disponível: ${left}, solicitado: ${quantidade}.`;
  const mensagem = `Produto "${name}" sem estoque livre ${where}. ${counts} ${hint}`.trimEnd();
  return new Refusal(409, 'ESTOQUE_INSUFICIENTE', mensagem);
}

type Piece = Pick<ItemContrato, 'produto_id' | 'descricao' | 'quantidade'>;

/** The most are held on the first day, or on one on which another rental begins. */
function busiestDay<Hold extends Period & { quantidade: number }>(holds: readonly Hold[], { first, last }: Period) {
  const days = [first, ...holds.map((hold) => hold.first).filter((day) => day > first && day <= last)];
  const heldOn = (day: string) => {
    const holders = holds.filter((hold) => hold.first <= day && day <= hold.last);
    return { holders, held: holders.reduce((sum, { quantidade }) => sum + quantidade, 0) };
  };
  return days.map(heldOn).reduce((busiest, day) => (day.held > busiest.held ? day : busiest));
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
