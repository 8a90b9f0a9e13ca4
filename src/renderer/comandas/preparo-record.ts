import { finiteNumber } from '../data/numbers.ts';
import type { ComandaItemStatus } from './comanda-record.ts';

/** Work for a preparation station: one unit of a comanda's line, or a line of a delivery order. Times are ISO. */
export interface PreparationItem {
  id: string;
  empresa_id: string;
  usuario_id: string | null;
  origem: PreparationOrigin;
  /** The channel shown on the card. */
  canal_snapshot: string | null;
  /** `codigo` of the station, in small letters. */
  destino: string;
  comanda_id: string | null;
  comanda_item_id: string | null;
  delivery_pedido_id: string | null;
  delivery_item_id: string | null;
  produto_id: string | null;
  /** The same on all units of one order. */
  lote_pedido_id?: string | null;
  categoria_id?: string | null;
  categoria_nome_snapshot?: string | null;
  descricao: string;
  /** 1 for a comanda's unit. */
  quantidade: number;
  /** Of the comanda's line that the unit belongs to. */
  quantidade_original?: number | null;
  /** "sem gelo | +limão, +açúcar": notes, then chosen options. */
  observacoes: string | null;
  lancado_por_nome: string | null;
  /** "Comanda #12". */
  agrupador_origem: string | null;
  comanda_numero?: number | string | null;
  /** Of the delivery order. */
  numero_pedido?: number | string | null;
  mesa_numero_snapshot: string | null;
  cliente_nome_snapshot: string | null;
  status_preparo: PreparationStatus;
  tempo_preparo_minutos?: number | null;
  solicitado_em: string;
  /** When it first came to each status. */
  iniciado_em: string | null;
  pronto_em: string | null;
  entregue_em: string | null;
  cancelado_em: string | null;
  criado_em: string;
  atualizado_em: string;
  excluido?: boolean;
}

export type PreparationOrigin = 'comanda' | 'delivery';

export type PreparationStatus = (typeof PREPARATION_STATUSES)[number];
export const PREPARATION_STATUSES = ['pendente', 'preparando', 'pronto', 'entregue', 'cancelado'] as const;

/** Still to be made: only this starts and prints by itself. */
export function isPreparationActive(status: PreparationStatus): boolean {
  return status === 'pendente' || status === 'preparando';
}

/** On the kitchen's board, not in its history. */
export function isPreparationOpen(status: PreparationStatus): boolean {
  return isPreparationActive(status) || status === 'pronto';
}

/** The kitchen's next step; null at the end of the road. */
export function nextPreparationStatus(status: PreparationStatus): PreparationStatus | null {
  const next: Partial<Record<PreparationStatus, PreparationStatus>> = {
    pendente: 'preparando',
    preparando: 'pronto',
    pronto: 'entregue',
  };
  return next[status] ?? null;
}

type StatusTimes = Pick<PreparationItem, 'iniciado_em' | 'pronto_em' | 'entregue_em' | 'cancelado_em'>;

/** The times of an item that comes to `status`: of each status the first one stays. */
export function preparationStatusTimestamps(
  status: PreparationStatus,
  known: Partial<StatusTimes> = {},
  now: string = new Date().toISOString(),
): StatusTimes {
  const firstTime = (reached: PreparationStatus, time?: string | null) => time || (status === reached ? now : null);
  return {
    iniciado_em: firstTime('preparando', known.iniciado_em),
    pronto_em: firstTime('pronto', known.pronto_em),
    entregue_em: firstTime('entregue', known.entregue_em),
    cancelado_em: firstTime('cancelado', known.cancelado_em),
  };
}

/** How far a comanda's line is, by its units. Cancelled ones count only where there is no other. */
export function comandaItemStatusOfUnits(
  current: ComandaItemStatus,
  units: readonly PreparationStatus[],
): ComandaItemStatus {
  if (current === 'cancelado' || units.length === 0) return current;
  const wanted = units.filter((status) => status !== 'cancelado');
  const areAll = (...statuses: PreparationStatus[]) => wanted.every((status) => statuses.includes(status));
  if (wanted.length === 0) return 'cancelado';
  if (areAll('entregue')) return 'entregue';
  if (areAll('pronto', 'entregue')) return 'pronto';
  return areAll('pendente') ? 'pendente' : 'preparando';
}

/** Units that the comanda's line has: a group with fewer still waits for the others. 0 for what never waits. */
export function comandaItemOriginalQuantity({
  origem,
  quantidade_original,
  quantidade,
}: Pick<PreparationItem, 'origem' | 'quantidade_original' | 'quantidade'>): number {
  if (origem !== 'comanda') return 0;
  const original = finiteNumber(quantidade_original);
  return original > 0 ? original : finiteNumber(quantidade);
}

export interface PreparationItemsFilter {
  destino?: string;
  status_preparo?: PreparationStatus;
  origem?: PreparationOrigin;
  comanda_id?: string;
  delivery_pedido_id?: string;
  /** Open items of the last 24 hours. */
  board?: boolean;
  /** Finished items of the last `dias` days: 1 to 90, 7 when absent. */
  historico?: boolean;
  dias?: number;
}

export interface PreparationSettings extends PreparationSettingsPayload {
  id: string | null;
  empresa_id: string;
  criado_em: string | null;
  atualizado_em: string | null;
}

export interface PreparationSettingsPayload {
  /** By station: new items start as "preparando". */
  iniciar_preparo_automatico: Record<string, boolean>;
  modo_impressao_pedido: PreparationPrintMode;
}

/** What shares a card and a ticket: equal products of an order, a category, or the whole order. */
export type PreparationPrintMode = (typeof PREPARATION_PRINT_MODES)[number];
export const PREPARATION_PRINT_MODES = ['por_pedido', 'por_categoria', 'por_produto'] as const;

/** What one order brings to one station. */
export interface PreparationBatch {
  lote_pedido_id: string;
  destino: string;
  comanda_id: string | null;
  comanda_numero: number | string | null;
  mesa_numero_snapshot: string | null;
  cliente_nome_snapshot: string | null;
  lancado_por_nome: string | null;
  /** The company's mode when the order was sent. */
  modo_impressao_pedido: PreparationPrintMode;
  origem?: PreparationOrigin;
  numero_pedido?: number | string | null;
  itens: PreparationBatchLine[];
}

/** Units with the same product, text and notes; `id` is the first unit's. */
export type PreparationBatchLine = Pick<
  PreparationItem,
  | 'id'
  | 'produto_id'
  | 'categoria_id'
  | 'categoria_nome_snapshot'
  | 'descricao'
  | 'quantidade'
  | 'observacoes'
  | 'lancado_por_nome'
>;

/** What the server's preparation channel tells. */
export type PreparationMessage =
  | { type: 'novo_item_preparo' | 'item_atualizado'; dados?: PreparationItem }
  | { type: 'novo_lote_preparo'; dados?: PreparationBatch };

/** What one ticket is printed of: an item, or several with the fields of the first. */
export interface PreparationTicket extends PreparationItem {
  ids?: string[];
  /** The lines, when there are several. */
  itens?: PreparationTicketLine[];
  /** The category that the ticket is for. */
  categoria_nome?: string | null;
}

/** Items that share a card or a ticket, their quantities added up. */
export interface PreparationGroup extends PreparationTicket {
  ids: string[];
  chave_grupo: string;
}

export type PreparationTicketLine = Pick<PreparationItem, 'descricao' | 'quantidade' | 'observacoes'>;

// Stations agree by these keys who prints, so each must come out the same everywhere, to the letter. Missing parts are empty.

/** The key of a card or a ticket. */
export function preparationGroupKey(item: PreparationTicket, mode: PreparationPrintMode | null): string {
  if (!item.lote_pedido_id) return preparationAutoPrintKey(item);
  return [item.lote_pedido_id, item.destino, preparationGroupSubKey(item, mode)].join('|');
}

/** What sets a group apart from the others of its order and station. An unknown mode goes by category. */
export function preparationGroupSubKey(
  { categoria_id, descricao }: Pick<PreparationItem, 'categoria_id' | 'descricao'>,
  mode: PreparationPrintMode | null,
): string {
  if (mode === 'por_pedido') return 'todos';
  if (mode === 'por_produto') return `prod:${descricao ?? ''}`;
  return categoria_id || `desc:${descricao ?? ''}`;
}

/** The same for all units of a comanda's line. */
export function preparationAutoPrintKey(item: PreparationTicket | null | undefined): string {
  if (!item) return '';
  return [
    item.origem,
    item.destino,
    item.comanda_item_id || item.delivery_item_id || item.id || item.ids?.join(','),
    ...ticketTexts(item),
  ].join('|');
}

/** The same for equal products of a comanda or a delivery order that are equally far. */
export function preparationStatusPrintKey(item: PreparationItem | null | undefined): string {
  if (!item) return '';
  return [
    item.status_preparo,
    item.origem,
    item.destino,
    item.comanda_id,
    item.delivery_pedido_id,
    ...ticketTexts(item),
  ].join('|');
}

function ticketTexts(item: PreparationItem) {
  return [
    item.descricao,
    item.observacoes,
    item.agrupador_origem,
    item.mesa_numero_snapshot,
    item.cliente_nome_snapshot,
  ];
}

/** Asks for the right to print a group, so that one station alone does. */
export interface PrintReservationRequest {
  /** Of the entry to make, when the station has chosen one. */
  id?: string;
  tipo_origem: PrintOrigin;
  tipo_documento: PrintDocumentType;
  origem_id: string | null;
  quantidade_vias: number;
  chave_grupo: string;
  payload_snapshot: PrintSnapshot;
}

export interface PrintReservationResult extends PrintStatusResult {
  reservado: boolean;
}

/** Whether a group was printed automatically, and the entry that tells so or stands in the way. */
export interface PrintStatusResult {
  ja_impresso: boolean;
  historico: StoredPrintLogEntry | null;
}

/** A print, or the attempt, for the company's print history. */
export interface PrintLogEntry {
  id?: string;
  /** Of an automatic print: the entry that reserved it. */
  reserva_id?: string | null;
  tipo_origem: PrintOrigin;
  tipo_documento: PrintDocumentType;
  origem_id: string | null;
  tipo_impressao: 'auto' | 'manual' | 'reimpressao';
  quantidade_vias: number;
  /** 0 after a failure. */
  vias_impressas: number;
  status: 'sucesso' | 'falha';
  /** Up to 500 characters. */
  mensagem_erro?: string | null;
  payload_snapshot: PrintSnapshot;
  impressora_documento_id?: string | null;
  impressora_nome?: string | null;
}

/** As it is stored; "pendente" while a reservation waits for its print. */
export interface StoredPrintLogEntry extends Omit<PrintLogEntry, 'reserva_id' | 'status' | 'payload_snapshot'> {
  id: string;
  empresa_id?: string;
  usuario_id?: string | null;
  status: PrintLogEntry['status'] | 'pendente';
  payload_snapshot: PrintSnapshot | null;
  criado_em: string;
  atualizado_em: string;
}

export type PrintOrigin = 'venda' | 'comanda' | 'cozinha' | 'delivery';

export type PrintDocumentType =
  | 'cupom_venda'
  | 'cupom_fiscal_venda'
  | 'recibo_comanda'
  | 'cupom_fiscal_comanda'
  | 'pedido_preparo'
  | 'pedido_delivery';

/** What was printed. The key is what stations agree by. */
export interface PrintSnapshot {
  chave_grupo: string;
  [field: string]: unknown;
}
