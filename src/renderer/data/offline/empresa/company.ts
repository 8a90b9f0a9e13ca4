import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ModoCaixa } from '../../caixa/caixa-scope.ts';
import { registersToClose } from '../../caixa/open-registers.ts';
import type { Empresa, TipoCupom } from '../../company/empresa-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { resolveModoCaixa } from '../caixa/cash-register.ts';
import { findById, idText, isSet, readTableSafe } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { type OfflineChange, saveOfflineChange } from '../save-offline-change.ts';

/** With flags and numbers as the server answers them. What the row lacks stays absent: each rule has its own default. */
export const listarEmpresasOffline: OfflineHandler = async (bridge, companyId) => {
  // The one that is open is known in any case.
  const allowed = await bridge.listOfflineCompanies(getSessionIdentity().loggedUserId).catch(() => []);
  const id = [companyId, ...allowed.map(({ id }) => id)];
  const rows = await bridge.readOfflineTables({ table: 'empresa', where: { id } });
  return rows.map((row) => ({
    ...row,
    ...readFields(row, companyFlags, isSet),
    ...readFields(row, companyNumbers, finiteNumber),
  }));
};

const companyFlags: readonly (keyof Empresa)[] = [
  'excluido',
  'emite_nfse_venda_mista',
  'exibir_produtos_promocionais_home',
  'solicitar_senha_cancelamento_pdv',
  'permitir_venda_estoque_zerado',
  'delivery_ocultar_sem_estoque',
  'componentes_produto_pdv',
  'componentes_produto_comandas',
  'componentes_produto_delivery',
  'mostrar_sku_orcamento',
  'caixa_fechamento_diario',
  'receber_relatorios_diarios_vendas',
  'receber_alertas_contas_receber',
  'receber_alertas_contas_pagar',
];

const companyNumbers: readonly (keyof Empresa)[] = [
  'faturamento_mensal_centavos',
  'juros_dia_percentual',
  'multa_percentual',
  'dias_carencia_atraso',
];

function readFields(row: OfflineRow, names: readonly string[], read: (stored: unknown) => unknown): OfflineRow {
  return Object.fromEntries(names.filter((name) => idText(row[name]) !== '').map((name) => [name, read(row[name])]));
}

export const editarEmpresaOffline: OfflineHandler<Partial<Empresa>, OfflineRow> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const id = pathId(path);
  if (!id) throw new Error('ID da empresa nao informado.');
  if (body.modo_caixa) await demandClosedRegisters(bridge, id, body.modo_caixa);
  const company = await changedCompanyRow(bridge, companyId, id, body);
  if (!company) throw new Error('Empresa nao encontrada no cache local.');
  // The server refuses the mode while a register is open, and nothing else for that.
  const { modo_caixa, ...others } = body;
  const parts = modo_caixa && Object.keys(others).length > 0 ? [others, { modo_caixa }] : [body];
  const changes = parts.map((part) => companyChange('empresa_editar', id, { ...part, id }));
  await saveOfflineChange(bridge, companyId, { empresa: [company] }, ...changes);
  return company;
};

async function demandClosedRegisters(bridge: TolvarinBridge, companyId: string, wanted: ModoCaixa): Promise<void> {
  const modo = await resolveModoCaixa(bridge, companyId);
  if (modo === wanted) return;
  const rows = await bridge.readOfflineTables({ table: 'movimentos_caixa', companyId });
  const staff = await readTableSafe(bridge, 'colaboradores');
  const request = registersToClose(rows, modo, (id) => findById(staff, id));
  if (request) throw new Error(request);
}

type FiscalChoice = Pick<Empresa, 'tipo_cupom' | 'emite_nfse_venda_mista'>;

export const salvarTipoCupomOffline: OfflineHandler<FiscalChoice, { mensagem: string; tipo_cupom: TipoCupom }> = async (
  bridge,
  companyId,
  { tipo_cupom, emite_nfse_venda_mista },
) => {
  if (!tipo_cupom || !offlineTypes.includes(tipo_cupom)) throw new Error('Tipo de cupom invalido.');
  const choice: FiscalChoice = {
    tipo_cupom,
    ...(emite_nfse_venda_mista !== undefined && { emite_nfse_venda_mista }),
  };
  const company = await changedCompanyRow(bridge, companyId, companyId, choice);
  const tables = { empresa: company ? [company] : [] };
  await saveOfflineChange(bridge, companyId, tables, companyChange('empresa_tipo_cupom', companyId, choice));
  return { mensagem: 'Tipo de cupom salvo offline.', tipo_cupom };
};

const offlineTypes: readonly TipoCupom[] = ['nfce', 'sat', 'nao_fiscal'];

/** The company's row with these changes; nothing for a company that isn't known here. */
export async function changedCompanyRow(
  bridge: TolvarinBridge,
  companyId: string,
  id: string,
  changes: object,
): Promise<OfflineRow | undefined> {
  const stored = findById(await bridge.readOfflineTables({ table: 'empresa', companyId }), id);
  return stored && { ...stored, ...changes, id, atualizado_em: new Date().toISOString() };
}

function companyChange(tipo: ChangeKind, referenciaId: string, payload: object): OfflineChange {
  return { tipo, referenciaTabela: 'empresa', referenciaId, payload };
}
