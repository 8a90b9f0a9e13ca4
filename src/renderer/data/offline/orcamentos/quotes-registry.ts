import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import {
  type NovoOrcamento,
  type Orcamento,
  type OrcamentoEdicao,
  type OrcamentoStatus,
  withCosts,
} from '../../../quotes/orcamento-record.ts';
import { finiteNumber } from '../../numbers.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { idText, isDeleted } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { checkOfflineStock } from '../produtos/offline-stock-check.ts';
import { type OfflineChange, saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { deletedRows, quoteItems, quoteTotals, readRowsOfQuote, staffLinks } from './quotes-rows.ts';
import { readQuoteDetail } from './quotes-view.ts';

interface QuoteBody extends Partial<NovoOrcamento>, OfflineBody {
  colaborador_id?: string;
  observacoes_pagamento?: string;
}

export const criarOrcamentoOffline: OfflineHandler<QuoteBody, Orcamento> = async (bridge, companyId, body) => {
  const record = newRecord(companyId, body);
  if (!record.usuario_id) throw new Error('Usuario offline nao encontrado.');
  if (!body.cliente_id) throw new Error('Cliente e obrigatorio.');
  if (!Array.isArray(body.itens) || body.itens.length === 0) throw new Error('Informe ao menos um item.');
  const { itens, colaborador_ids, ...fields } = body;
  const items = quoteItems(record, body.itens);
  await checkOfflineStock(bridge, companyId, items);

  const links = staffLinks(record, colaborador_ids?.length ? colaborador_ids : [body.colaborador_id]);
  const quote = {
    ...blankQuote,
    ...Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null && value !== '')),
    ...record,
    numero: String(Date.now()).slice(-6),
    colaborador_id: links[0]?.colaborador_id ?? null,
    evidencias_fotos: body.evidencias_fotos?.length ? body.evidencias_fotos.slice(0, 10) : null,
    parcelas: finiteNumber(body.parcelas, 1),
    valor_entrada_centavos: finiteNumber(body.valor_entrada_centavos),
    status: 'emitido',
    ...quoteTotals(items, body.desconto_geral_centavos),
    excluido: false,
  };
  const tables = { orcamentos: [quote], orcamento_itens: items, orcamento_colaboradores: links };
  await saveOfflineChange(
    bridge,
    companyId,
    tables,
    quoteChange('orcamento_criar', {
      ...body,
      id: quote.id,
      offline_id: quote.offline_id,
      atualizado_em: quote.atualizado_em,
    }),
  );
  return readQuoteDetail(bridge, companyId, quote);
};

/** What a new quote doesn't say. */
const blankQuote = {
  pedido_id: null,
  validade: null,
  observacoes: null,
  observacoes_internas: null,
  forma_pagamento_id: null,
  observacoes_pagamento: null,
  veiculo_nome: null,
  veiculo_cor: null,
  veiculo_placa: null,
  veiculo_km: null,
  veiculo_ano: null,
};

/** The row keeps the `atualizado_em` of the server's copy, by which the server knows later what the edit was made of. */
export const editarOrcamentoOffline: OfflineHandler<OrcamentoEdicao, Orcamento> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const stored = await findQuote(bridge, companyId, path);
  if (!editableStatuses.includes(idText(stored.status).trim().toLowerCase())) {
    throw new Error('Orcamento nao pode ser editado neste status.');
  }
  const id = idText(stored.id);
  const items = await editItems(bridge, companyId, stored, body);
  const staff = await editStaff(bridge, companyId, stored, body);
  const quote = {
    ...stored,
    ...Object.fromEntries(Object.entries(body).filter(([field]) => editableFields.includes(field))),
    ...items.totals,
    ...staff.first,
  };
  const tables = { orcamentos: [quote], orcamento_itens: items.rows, orcamento_colaboradores: staff.rows };
  await saveOfflineChange(bridge, companyId, tables, quoteChange('orcamento_editar', { ...body, id }));
  return readQuoteDetail(bridge, companyId, quote);
};

const editableStatuses = ['rascunho', 'emitido', 'entregue'];

const editableFields = [
  'cliente_id',
  'colaborador_id',
  'validade',
  'observacoes',
  'observacoes_internas',
  'forma_pagamento_id',
  'parcelas',
  'valor_entrada_centavos',
  'observacoes_pagamento',
  'veiculo_nome',
  'veiculo_cor',
  'veiculo_placa',
  'veiculo_km',
  'veiculo_ano',
  'evidencias_fotos',
  'aparelho_modelo',
  'aparelho_senha',
  'aparelho_checklist',
];

/** The rows that an edit changes, and the totals when it touches them. */
async function editItems(bridge: TolvarinBridge, companyId: string, stored: OfflineRow, body: OrcamentoEdicao) {
  const { itens, desconto_geral_centavos = stored.desconto_geral_centavos } = body;
  if (!itens && !('desconto_geral_centavos' in body)) return { rows: [] };

  const id = idText(stored.id);
  const before = await readRowsOfQuote(bridge, 'orcamento_itens', id);
  const current = before.filter((item) => !isDeleted(item));
  if (!itens) return { rows: [], totals: quoteTotals(current, desconto_geral_centavos) };
  const items = quoteItems({ id, empresa_id: companyId }, withCosts(itens, current));
  await checkOfflineStock(bridge, companyId, items);
  return { rows: [...deletedRows(before), ...items], totals: quoteTotals(items, desconto_geral_centavos) };
}

async function editStaff(
  bridge: TolvarinBridge,
  companyId: string,
  stored: OfflineRow,
  { colaborador_ids }: OrcamentoEdicao,
) {
  if (colaborador_ids === undefined) return { rows: [] };

  const id = idText(stored.id);
  const before = await readRowsOfQuote(bridge, 'orcamento_colaboradores', id);
  const links = staffLinks({ id, empresa_id: companyId }, colaborador_ids ?? []);
  return { rows: [...deletedRows(before), ...links], first: { colaborador_id: links[0]?.colaborador_id ?? null } };
}

interface StatusBody {
  status?: OrcamentoStatus;
  /** A sale has billed the quote already. */
  sem_converter?: boolean;
}

export const atualizarStatusOrcamentoOffline: OfflineHandler<StatusBody, Orcamento> = async (
  bridge,
  companyId,
  { status = '', sem_converter },
  path,
) => {
  const isBilled = status === 'finalizado' && sem_converter === true;
  if (!isBilled && !offlineStatuses.includes(status)) {
    throw new Error('Essa mudanca de status do orcamento exige conexao com a internet.');
  }
  const stored = await findQuote(bridge, companyId, path);
  const id = idText(stored.id);
  const change = quoteChange('orcamento_status_atualizar', { id, status, ...(isBilled && { sem_converter }) });
  const quote = await saveQuote(bridge, companyId, { ...stored, status }, change);
  return readQuoteDetail(bridge, companyId, quote);
};

const offlineStatuses = ['rascunho', 'entregue', 'aprovado', 'rejeitado'];

export const excluirOrcamentoOffline: OfflineHandler<unknown, null> = async (bridge, companyId, _body, path) => {
  const stored = await findQuote(bridge, companyId, path, { orDeleted: true });
  const change = quoteChange('orcamento_excluir', { id: idText(stored.id) });
  await saveQuote(bridge, companyId, { ...stored, excluido: true }, change);
  return null;
};

async function findQuote(
  bridge: TolvarinBridge,
  companyId: string,
  path: string,
  { orDeleted = false } = {},
): Promise<OfflineRow> {
  const id = pathId(path);
  if (!id) throw new Error('Orcamento invalido.');
  const quote = await readRow(bridge, 'orcamentos', id, companyId);
  if (!quote || (isDeleted(quote) && !orDeleted)) throw new Error('Orcamento nao encontrado.');
  return quote;
}

async function saveQuote(
  bridge: TolvarinBridge,
  companyId: string,
  quote: OfflineRow,
  change: OfflineChange,
): Promise<OfflineRow> {
  await saveOfflineChange(bridge, companyId, { orcamentos: [quote] }, change);
  return quote;
}

function quoteChange(tipo: ChangeKind, payload: { id: string; [field: string]: unknown }): OfflineChange {
  return { tipo, referenciaTabela: 'orcamentos', referenciaId: payload.id, payload };
}
