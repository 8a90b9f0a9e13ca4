import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { cardNumberFromCode } from '../../../comandas/card-number-rules.ts';
import { nextComandaNumber } from '../../../comandas/comanda-number-rules.ts';
import type { Comanda, NovaComanda, TrocaMesaResultado } from '../../../comandas/comanda-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { oldestFirst } from '../../time-order.ts';
import { findById, idText, isDeleted, isOff } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { redirectedUnits } from '../preparo/preparation-items.ts';
import { type OfflineChange, saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { findCard, findOpenComandaOfCard } from './cartoes-comanda.ts';
import { comandaHistoryRow } from './comandas-history.ts';
import { readMesas, readOpenComandas, withRows } from './comandas-snapshot.ts';
import { readComandaViews } from './comandas-view.ts';
import { findMesa } from './mesas.ts';
import { countOpenComandasOnTable, refreshTableOccupancy } from './mesas-occupancy.ts';

export const listarComandasOffline: OfflineHandler<OfflineParams, Comanda[]> = async (
  bridge,
  companyId,
  { status, mesa_id, include_itens },
) => {
  const where = { ...(status ? { status: [status] } : {}), ...(mesa_id ? { mesa_id: [mesa_id] } : {}) };
  const stored = await bridge.readOfflineTables({ table: 'comandas', companyId, where });
  const listed = stored.filter((comanda) => !isDeleted(comanda));
  const viewOf = await readComandaViews(bridge, companyId, listed, { withItems: idText(include_itens) === 'true' });
  return oldestFirst(listed, ({ data_abertura, criado_em }) => data_abertura ?? criado_em)
    .toReversed()
    .map(viewOf);
};

export const buscarComandaOffline: OfflineHandler<OfflineParams, Comanda | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const comanda = await readRow(bridge, 'comandas', pathId(path), companyId);
  if (!comanda || isDeleted(comanda)) return null;
  const viewOf = await readComandaViews(bridge, companyId, [comanda], { withItems: true });
  return viewOf(comanda);
};

/** The opening form knows the card by its code alone; other callers may know its record. */
interface AberturaComanda extends Partial<NovaComanda>, OfflineBody {
  cartao_codigo_barras?: string | null;
  cartao_comanda_id?: string | null;
  cartao_numero?: string | null;
}

export const abrirComandaOffline: OfflineHandler<AberturaComanda, Comanda> = async (bridge, companyId, body) => {
  const record = newRecord(companyId, body);
  if (!record.usuario_id) throw new Error('Usuario offline nao encontrado.');
  const [known, comandas, numbered, mesas, cards, viewOf] = await Promise.all([
    readRow(bridge, 'comandas', record.id, companyId),
    readOpenComandas(bridge, companyId),
    bridge.readOfflineTables({ table: 'comandas', companyId, columns: ['numero'] }),
    readMesas(bridge, companyId),
    bridge.readOfflineTables({ table: 'cartoes_comanda', companyId }),
    readComandaViews(bridge, companyId, [record]),
  ]);
  // The server may have opened it already: then its news came here before the answer to this request got lost.
  if (known) return viewOf(known);
  if (body.mesa_id) assertTableHasRoom(findMesa(mesas, body.mesa_id), comandas);
  const code = idText(body.cartao_codigo || body.cartao_codigo_barras).trim();
  const card = code ? findCard(cards, code) : undefined;
  if (code && findOpenComandaOfCard(comandas, code, card)) {
    throw new Error('Este cartao ja possui uma comanda aberta.');
  }

  const comanda = {
    ...record,
    numero: body.numero || nextComandaNumber(numbered),
    tipo_comanda: body.tipo_comanda ?? null,
    mesa_id: body.mesa_id || null,
    cliente_id: body.cliente_id ?? null,
    cliente_nome: body.cliente_nome?.trim() || null,
    cliente_cpf: body.cliente_cpf ?? null,
    cliente_telefone: body.cliente_telefone ?? null,
    observacoes: body.observacoes ?? null,
    checkin_previsto: body.checkin_previsto ?? null,
    checkout_previsto: body.checkout_previsto ?? null,
    cartao_comanda_id: body.cartao_comanda_id ?? (card?.token_publico ? card.id : null),
    cartao_numero: code ? (card?.numero ?? cardNumberFromCode(code)) : (body.cartao_numero ?? null),
    cartao_codigo: code || null,
    cartao_codigo_barras: code || null,
    responsavel_comanda_id: getSessionIdentity().responsavelVendaId || record.usuario_id,
    status: 'aberta',
    total_centavos: 0,
    total_itens: 0,
    excluido: false,
    data_abertura: record.criado_em,
    data_fechamento: null,
  };
  const tables = {
    comandas: [comanda],
    historico_comandas: [comandaHistoryRow('aberta', comanda)],
    cartoes_comanda: code && !card ? [newCard(companyId, code)] : [],
    mesas: refreshTableOccupancy(mesas, withRows(comandas, [comanda]), [comanda.mesa_id]),
  };
  const change: OfflineChange = {
    tipo: 'comanda_criar',
    referenciaTabela: 'comandas',
    referenciaId: comanda.id,
    payload: comanda,
  };
  await saveOfflineChange(bridge, companyId, tables, change);
  return viewOf(comanda);
};

export const trocarMesaOffline: OfflineHandler<{ nova_mesa_id?: string }, TrocaMesaResultado> = async (
  bridge,
  companyId,
  { nova_mesa_id },
  path,
) => {
  if (!nova_mesa_id) throw new Error('Dados invalidos para trocar mesa.');
  const [comandas, mesas] = await Promise.all([readOpenComandas(bridge, companyId), readMesas(bridge, companyId)]);
  const stored = findById(comandas, pathId(path));
  const mesa = findById(mesas, nova_mesa_id);
  if (!stored || !mesa || isDeleted(mesa) || isOff(mesa.ativo)) {
    throw new Error('Comanda ou mesa nao encontrada no cache local.');
  }
  assertTableInUse(mesa);

  const comanda: OfflineRow = { ...stored, mesa_id: nova_mesa_id, atualizado_em: new Date().toISOString() };
  const comandaId = idText(comanda.id);
  const destination = { comanda_id: comandaId, mesa_numero_snapshot: idText(mesa.numero) || null };
  const tables = {
    comandas: [comanda],
    itens_preparo: await redirectedUnits(bridge, companyId, destination),
    mesas: refreshTableOccupancy(mesas, withRows(comandas, [comanda]), [stored.mesa_id, nova_mesa_id]),
  };
  const payload = { comandaId, nova_mesa_id };
  const change: OfflineChange = {
    tipo: 'comanda_trocar_mesa',
    referenciaTabela: 'comandas',
    referenciaId: comandaId,
    payload,
  };
  await saveOfflineChange(bridge, companyId, tables, change);
  return {
    mensagem: 'Mesa alterada offline.',
    comanda_id: comandaId,
    mesa_anterior_id: idText(stored.mesa_id) || null,
    nova_mesa_id,
    nova_mesa_numero: idText(mesa.numero),
    nova_mesa_nome: (mesa.nome as string | null) ?? null,
  };
};

/** The capacity counts comandas, not people. */
function assertTableHasRoom(mesa: OfflineRow, comandas: readonly OfflineRow[]): void {
  assertTableInUse(mesa);
  if (countOpenComandasOnTable(comandas, mesa.id) >= finiteNumber(mesa.capacidade, 1)) {
    throw new Error('Mesa ja atingiu a capacidade maxima de comandas.');
  }
}

function assertTableInUse({ status }: OfflineRow): void {
  if (status === 'manutencao') throw new Error('Mesa esta em manutencao.');
}

/** The server makes the card when it hears of the comanda. */
function newCard(companyId: string, code: string) {
  return {
    ...newRecord(companyId, {}),
    numero: cardNumberFromCode(code),
    codigo_barras: code,
    token_publico: null,
    ativo: true,
    excluido: false,
  };
}
