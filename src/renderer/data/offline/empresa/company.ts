import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { Empresa, TipoCupom } from '../../company/empresa-record.ts';
import { findById } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { queueOfflineChange } from '../queue-offline-change.ts';

export const editarEmpresaOffline: OfflineHandler<Partial<Empresa>, OfflineRow> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const id = pathId(path);
  if (!id) throw new Error('ID da empresa nao informado.');
  const company = await changeCompanyRow(bridge, companyId, id, body);
  if (!company) throw new Error('Empresa nao encontrada no cache local.');
  await queueCompanyChange(bridge, companyId, 'empresa_editar', id, { ...body, id });
  return company;
};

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
  await changeCompanyRow(bridge, companyId, companyId, choice);
  await queueCompanyChange(bridge, companyId, 'empresa_tipo_cupom', companyId, choice);
  return { mensagem: 'Tipo de cupom salvo offline.', tipo_cupom };
};

const offlineTypes: readonly TipoCupom[] = ['nfce', 'sat', 'nao_fiscal'];

/** Answers nothing, and stores nothing, for a company that isn't known here. */
export async function changeCompanyRow(
  bridge: TolvarinBridge,
  companyId: string,
  id: string,
  changes: object,
): Promise<OfflineRow | undefined> {
  const stored = findById(await bridge.readOfflineTables({ table: 'empresa', companyId }), id);
  if (!stored) return undefined;
  const company = { ...stored, ...changes, id, atualizado_em: new Date().toISOString() };
  await bridge.saveOfflineTables({ companyId, tables: { empresa: [company] } });
  return company;
}

function queueCompanyChange(
  bridge: TolvarinBridge,
  companyId: string,
  tipo: string,
  referenciaId: string,
  payload: object,
): Promise<void> {
  return queueOfflineChange(bridge, companyId, { tipo, referenciaTabela: 'empresa', referenciaId, payload });
}
