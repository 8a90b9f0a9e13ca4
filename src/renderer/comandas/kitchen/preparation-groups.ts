import { groupById } from '../../data/group-by-id.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { instantOf, oldestFirst } from '../../data/time-order.ts';
import {
  comandaItemOriginalQuantity,
  isPreparationActive,
  type PreparationGroup,
  type PreparationItem,
  type PreparationPrintMode,
  type PreparationTicketLine,
  preparationGroupKey,
  preparationGroupSubKey,
  preparationStatusPrintKey,
} from '../preparo-record.ts';

/** A card of the board or of its history. */
export interface KitchenGroup extends PreparationGroup {
  /** Only on what was ordered as a batch. */
  linhas?: KitchenLine[];
}

/** Units with the same text and notes. */
export interface KitchenLine extends PreparationTicketLine {
  subChave: string;
  ids: string[];
  categoria_nome_snapshot: string | null;
}

/** What the board starts and prints by itself. */
export interface KitchenPrintJob extends KitchenGroup {
  chave_impressao: string;
  ids_pendentes: string[];
}

type Mode = PreparationPrintMode | null;

/** Oldest first. Units in different statuses never share a card. */
export function groupKitchenCards(items: readonly PreparationItem[], mode: Mode = 'por_produto'): KitchenGroup[] {
  const keyOf = (item: PreparationItem) =>
    item.lote_pedido_id
      ? [item.status_preparo, item.origem, item.destino, item.lote_pedido_id, preparationGroupSubKey(item, mode)].join(
          '|',
        )
      : preparationStatusPrintKey(item);
  return oldestFirst(gather(items, keyOf).map(kitchenGroup), requestTime);
}

/** What ended last comes first. */
export function groupKitchenHistory(items: readonly PreparationItem[], mode?: Mode): KitchenGroup[] {
  return oldestFirst(groupKitchenCards(items, mode).toReversed(), lastEventOf).toReversed();
}

/** Oldest first. A job stays whole while the cook is at some of its units. */
export function groupKitchenPrintJobs(
  items: readonly PreparationItem[],
  mode: Mode = 'por_produto',
): KitchenPrintJob[] {
  const jobs = gatherActive(items, mode).map(({ group, members }): KitchenPrintJob => {
    const ids_pendentes = idsOf(members.filter(({ status_preparo }) => status_preparo === 'pendente'));
    return {
      ...kitchenGroup({ group, members }),
      chave_impressao: group.chave_grupo,
      ids_pendentes,
      status_preparo: ids_pendentes.length > 0 ? 'pendente' : group.status_preparo,
      categoria_nome_snapshot: mode === 'por_categoria' ? batchCategory(group) : null,
    };
  });
  return oldestFirst(jobs, requestTime);
}

/** The tickets of the desktop edition's auto-printer, in the list's order. */
export function groupPreparationItems(items: readonly PreparationItem[], mode: Mode): PreparationGroup[] {
  const isByCategory = mode !== 'por_pedido' && mode !== 'por_produto';
  return gatherActive(items, mode).map(({ group, members }) => ({
    ...group,
    categoria_nome: isByCategory ? batchCategory(group) : null,
    ...(group.lote_pedido_id && { itens: linesOf(members).map(ticketLine) }),
  }));
}

export function isMultiLine(group: KitchenGroup): group is KitchenGroup & { linhas: KitchenLine[] } {
  return (group.linhas?.length ?? 0) > 1;
}

/** A card or a job as it goes to the printer. */
export function ticketForm(group: KitchenGroup): PreparationGroup {
  if (!isMultiLine(group)) return group;
  return { ...group, itens: group.linhas.map(ticketLine), categoria_nome: group.categoria_nome_snapshot };
}

/** Units of a comanda's line are still on their way. A line of 2,4 makes two units. */
export function isMissingUnits(group: PreparationItem): boolean {
  return Math.round(comandaItemOriginalQuantity(group)) > Math.round(finiteNumber(group.quantidade));
}

export function lastEventOf({ entregue_em, cancelado_em, atualizado_em }: PreparationItem): string {
  return entregue_em || cancelado_em || atualizado_em;
}

interface Gathered {
  group: PreparationGroup;
  members: PreparationItem[];
}

function gatherActive(items: readonly PreparationItem[], mode: Mode): Gathered[] {
  const active = items.filter(({ status_preparo }) => isPreparationActive(status_preparo));
  return gather(active, (item) => preparationGroupKey(item, mode));
}

/** Each group has the fields of its first member. */
function gather(items: readonly PreparationItem[], keyOf: (item: PreparationItem) => string): Gathered[] {
  return withFirst(groupById(items, keyOf)).map(({ key, first, members }) => ({
    members,
    group: {
      ...first,
      chave_grupo: key,
      ids: idsOf(members),
      quantidade: quantityOf(members),
      quantidade_original: Math.max(...members.map(comandaItemOriginalQuantity)) || (first.quantidade_original ?? null),
    },
  }));
}

function kitchenGroup({ group, members }: Gathered): KitchenGroup {
  const earlier = (one: string, other: string) => (instantOf(other) < instantOf(one) ? other : one);
  return {
    ...group,
    solicitado_em: members.map(requestTime).reduce(earlier),
    ...(group.lote_pedido_id && { linhas: linesOf(members) }),
  };
}

function linesOf(units: readonly PreparationItem[]): KitchenLine[] {
  const equal = groupById(units, ({ descricao, observacoes }) => [descricao, observacoes].join('|'));
  return withFirst(equal).map(({ key, first, members }) => ({
    subChave: key,
    ids: idsOf(members),
    descricao: first.descricao,
    quantidade: quantityOf(members),
    observacoes: first.observacoes,
    categoria_nome_snapshot: first.categoria_nome_snapshot ?? null,
  }));
}

function withFirst(groups: Map<string, PreparationItem[]>) {
  return [...groups].flatMap(([key, members]) => (members[0] ? { key, first: members[0], members } : []));
}

function ticketLine({ descricao, quantidade, observacoes }: PreparationTicketLine): PreparationTicketLine {
  return { descricao, quantidade, observacoes };
}

function batchCategory({ lote_pedido_id, categoria_nome_snapshot }: PreparationItem): string | null {
  return (lote_pedido_id && categoria_nome_snapshot) || null;
}

function quantityOf(items: readonly PreparationItem[]): number {
  return items.reduce((sum, { quantidade }) => sum + (finiteNumber(quantidade) || 1), 0);
}

function idsOf(items: readonly PreparationItem[]): string[] {
  return items.map(({ id }) => id);
}

function requestTime({ solicitado_em }: PreparationItem): string {
  return solicitado_em;
}
