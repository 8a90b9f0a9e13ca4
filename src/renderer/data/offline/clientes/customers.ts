import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ClientePayload } from '../../../customers/cliente-record.ts';
import { todaySaoPaulo } from '../../days.ts';
import { toCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { matchesNumber, matchesSearch, searchKey } from '../../search-text.ts';
import { getSessionIdentity } from '../../session/session.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { idText, isDeleted, isOff, isSet, readTableSafe, rowsById } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { enderecoPrincipalPorCliente } from './customers-addresses.ts';
import { computeDebtByCliente } from './customers-debts.ts';

type ClienteListItem = ReturnType<typeof clienteListado>;

/** A plain list, or the page that was asked for. */
export const listarClientesOffline: OfflineHandler<
  OfflineParams,
  ClienteListItem[] | { data: ClienteListItem[]; page: number; perPage: number; total: number }
> = async (bridge, companyId, params) => {
  const [found, debts] = await Promise.all([
    findClientes(bridge, companyId, params),
    computeDebtByCliente(bridge, companyId),
  ]);
  const ids = isAsked(params.somenteDevedores) ? found.filter((id) => debts.get(id)) : found;
  if (!isNumber(params.page) && !isNumber(params.perPage)) return readListed(bridge, companyId, ids, debts);

  const page = Math.max(1, Math.trunc(finiteNumber(params.page, 1)));
  const perPage = Math.min(200, Math.max(1, Math.trunc(finiteNumber(params.perPage, 50))));
  const data = await readListed(bridge, companyId, ids.slice((page - 1) * perPage, page * perPage), debts);
  return { data, page, perPage, total: ids.length };
};

export const buscarClienteOffline: OfflineHandler = async (bridge, companyId, _params, path) => {
  const id = clienteIdFromPath(path);
  const [cliente] = await readListed(bridge, companyId, [id], await computeDebtByCliente(bridge, companyId));
  if (!cliente || cliente.excluido) throw new Error('Cliente nao encontrado no cache local.');
  return cliente;
};

/** Their ids, in the order of their names. Every page looks at all customers, so only the fields that decide are fetched. */
async function findClientes(bridge: TolvarinBridge, companyId: string, params: OfflineParams): Promise<string[]> {
  const wanted = searchKey(params.search ?? params.q);
  const onlyWithCredit = isAsked(params.somenteComCredito);
  const onlyBirthdays = isAsked(params.somenteAniversariantes);
  const clientes = await readTableSafe(bridge, 'clientes', companyId, ofOwner(), [
    'id',
    'excluido',
    ...(wanted ? [...searchedWords, ...searchedNumbers] : ['nome']),
    ...(onlyWithCredit ? ['saldo_credito_centavos'] : []),
    ...(onlyBirthdays ? ['data_nascimento'] : []),
  ]);
  const thisMonth = todaySaoPaulo().slice(5, 7);
  return clientes
    .filter(
      (cliente) =>
        !isDeleted(cliente) &&
        (!onlyWithCredit || finiteNumber(cliente.saldo_credito_centavos) > 0) &&
        (!onlyBirthdays || idText(cliente.data_nascimento).slice(5, 7) === thisMonth) &&
        (!wanted || isFoundBy(wanted, cliente)),
    )
    .toSorted((a, b) => byName.compare(idText(a.nome), idText(b.nome)))
    .map(({ id }) => idText(id));
}

async function readListed(
  bridge: TolvarinBridge,
  companyId: string,
  ids: readonly string[],
  debts: ReadonlyMap<string, number>,
): Promise<ClienteListItem[]> {
  const [clientes, principal] = await Promise.all([
    readTableSafe(bridge, 'clientes', companyId, { ...ofOwner(), id: ids }).then(rowsById),
    readTableSafe(bridge, 'clientes_enderecos', companyId, { cliente_id: ids }).then(enderecoPrincipalPorCliente),
  ]);
  return ids.flatMap((id) => {
    const cliente = clientes.get(id);
    return cliente ? clienteListado(cliente, principal.get(id), debts.get(id) ?? 0) : [];
  });
}

type ClienteBody = Partial<ClientePayload> & OfflineBody;

export const criarClienteOffline: OfflineHandler<ClienteBody, OfflineRow> = async (bridge, companyId, body) => {
  const record = newRecord(companyId, body);
  const row = {
    email: null,
    telefone: null,
    cpf: null,
    cnpj: null,
    limite_devedor: null,
    data_nascimento: null,
    ...body,
    ...record,
    ...storeCredit(toCentavos(finiteNumber(body.saldo_credito))),
    nome: body.nome ?? '',
    prazo_vencimento: body.prazo_vencimento ?? 0,
    permitir_fiado_links_publicos: Boolean(body.permitir_fiado_links_publicos),
    ativo: true,
    excluido: 0,
  };
  const payload = { ...body, id: record.id, offline_id: record.offline_id };
  await saveOfflineChange(bridge, companyId, { clientes: [row] }, clienteChange('cliente_criar', payload));
  return row;
};

export const editarClienteOffline: OfflineHandler<ClienteBody, OfflineRow> = async (bridge, companyId, body, path) => {
  const id = clienteIdFromPath(path);
  const stored = await readRow(bridge, 'clientes', id, companyId);
  if (!stored) throw new Error('Cliente nao encontrado no cache local.');

  // It changes through its movements alone.
  const balance = storeCredit(finiteNumber(stored.saldo_credito_centavos));
  const row = { ...stored, ...body, id, ...balance, atualizado_em: new Date().toISOString() };
  await saveOfflineChange(bridge, companyId, { clientes: [row] }, clienteChange('cliente_editar', { ...body, id }));
  return row;
};

export const excluirClienteOffline: OfflineHandler<unknown> = async (bridge, companyId, _body, path) => {
  const id = clienteIdFromPath(path);
  const row = { id, excluido: 1, atualizado_em: new Date().toISOString() };
  await saveOfflineChange(bridge, companyId, { clientes: [row] }, clienteChange('cliente_excluir', { id }));
  return { ok: true };
};

/** A customer's balance, as the local table and the screens hold it. */
export function storeCredit(saldo_credito_centavos: number) {
  return { saldo_credito_centavos, saldo_credito: saldo_credito_centavos / 100 };
}

function clienteListado(cliente: OfflineRow, endereco: OfflineRow | undefined, debtCentavos: number) {
  return {
    ...cliente,
    ...storeCredit(finiteNumber(cliente.saldo_credito_centavos)),
    saldo_devedor: debtCentavos / 100,
    tipo_cliente: cliente.tipo_cliente || 'PF',
    endereco: endereco?.endereco ?? cliente.endereco ?? null,
    numero_endereco: endereco?.numero ?? null,
    complemento_endereco: endereco?.complemento ?? null,
    ponto_referencia: endereco?.ponto_referencia ?? cliente.ponto_referencia ?? null,
    cidade: endereco?.cidade ?? null,
    estado: endereco?.estado ?? null,
    bairro: endereco?.bairro ?? null,
    cep: endereco?.cep ?? null,
    permitir_fiado_links_publicos: isSet(cliente.permitir_fiado_links_publicos),
    cliente_delivery: isSet(cliente.cliente_delivery),
    excluido: isDeleted(cliente),
    ativo: !isOff(cliente.ativo),
  };
}

function clienteChange(tipo: ChangeKind, payload: { id: string }) {
  return { tipo, referenciaTabela: 'clientes', referenciaId: payload.id, payload };
}

function clienteIdFromPath(path: string): string {
  const id = pathId(path);
  if (!id) throw new Error('ID do cliente nao informado.');
  return id;
}

/** Rows that name no owner belong to everybody. */
function ofOwner(): Record<string, string[]> {
  const { usuarioId } = getSessionIdentity();
  return usuarioId ? { usuario_id: ['', usuarioId] } : {};
}

function isAsked(flag: unknown): boolean {
  return idText(flag).toLowerCase() === 'true';
}

function isNumber(value: unknown): boolean {
  return !Number.isNaN(finiteNumber(value, Number.NaN));
}

function isFoundBy(wanted: string, cliente: OfflineRow): boolean {
  const valuesOf = (fields: readonly string[]) => fields.map((field) => cliente[field]);
  return matchesSearch(wanted, ...valuesOf(searchedWords)) || matchesNumber(wanted, ...valuesOf(searchedNumbers));
}

const searchedWords = ['nome', 'nome_fantasia', 'email'];
const searchedNumbers = ['cpf', 'cnpj', 'telefone'];
const byName = new Intl.Collator('pt-BR');
