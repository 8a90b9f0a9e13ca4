import type { BridgeRequest, TolvarinBridge } from '../../../../ipc/bridge.ts';
import type {
  PrintLogEntry,
  PrintReservationRequest,
  PrintReservationResult,
  PrintStatusResult,
  StoredPrintLogEntry,
} from '../../../comandas/preparo-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { instantOf, oldestFirst } from '../../time-order.ts';
import { idText, isDeleted, parseStoredJson } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { saveOfflineChange } from '../save-offline-change.ts';

/** After that long, a print that was begun is taken for lost. */
const RESERVATION_MS = 2 * 60 * 1000;

export const buscarStatusAutoImpressaoOffline: OfflineHandler<OfflineParams, PrintStatusResult> = async (
  bridge,
  companyId,
  params,
) => {
  const prints = await readAutomaticPrints(bridge, companyId, params);
  const historico = prints.findLast(({ status }) => status === 'sucesso') ?? null;
  return { ja_impresso: historico !== null, historico };
};

/** Only the log of this station counts here. The reservation itself is not queued; its print will be. */
export const reservarAutoImpressaoOffline: OfflineHandler<
  PrintReservationRequest & OfflineBody,
  PrintReservationResult
> = async (bridge, companyId, body) => {
  const prints = await readAutomaticPrints(bridge, companyId, body);
  const standing = prints.findLast(isStanding);
  if (standing) return { reservado: false, ja_impresso: standing.status === 'sucesso', historico: standing };

  const row: StoredPrintLogEntry = {
    ...newRecord(companyId, body),
    tipo_origem: body.tipo_origem,
    tipo_documento: body.tipo_documento,
    origem_id: body.origem_id ?? null,
    impressora_documento_id: null,
    impressora_nome: null,
    tipo_impressao: 'auto',
    quantidade_vias: Math.max(1, finiteNumber(body.quantidade_vias, 1)),
    vias_impressas: 0,
    status: 'pendente',
    mensagem_erro: null,
    payload_snapshot: { ...body.payload_snapshot, chave_grupo: idText(body.chave_grupo) },
  };
  await bridge.saveOfflineTables({ companyId, tables: { impressao_documentos_historico: [row] } });
  return { reservado: true, ja_impresso: false, historico: row };
};

/** Tells how a reserved print went, or of one that nobody reserved. */
export const registrarHistoricoImpressaoOffline: OfflineHandler<
  Partial<PrintLogEntry> & OfflineBody,
  StoredPrintLogEntry
> = async (bridge, companyId, body) => {
  const where = { id: [body.reserva_id || body.id] };
  const [entry = newEntry(companyId, body)] = await readPrintLog(bridge, companyId, { where });
  const row = {
    ...entry,
    // Not the reservation's: to the server this is another change.
    offline_id: body.offline_id,
    usuario_id: getSessionIdentity().usuarioId || entry.usuario_id || null,
    origem_id: body.origem_id ?? entry.origem_id ?? null,
    impressora_documento_id: body.impressora_documento_id ?? null,
    impressora_nome: body.impressora_nome ?? null,
    quantidade_vias: Math.max(1, finiteNumber(body.quantidade_vias, finiteNumber(entry.quantidade_vias, 1))),
    vias_impressas: Math.max(0, finiteNumber(body.vias_impressas, finiteNumber(entry.vias_impressas))),
    status: body.status ?? entry.status,
    mensagem_erro: body.mensagem_erro ?? null,
    payload_snapshot: body.payload_snapshot ?? entry.payload_snapshot,
    atualizado_em: new Date().toISOString(),
  };
  const tables = { impressao_documentos_historico: [row] };
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'preparo_impressao_historico_criar',
    referenciaTabela: 'impressao_documentos_historico',
    referenciaId: row.id,
    payload: row,
  });
  return row;
};

type PrintGroup = { readonly [Field in 'tipo_origem' | 'tipo_documento' | 'chave_grupo']?: unknown };

/** The automatic prints of a group, oldest first, whatever became of them. */
async function readAutomaticPrints(
  bridge: TolvarinBridge,
  companyId: string,
  { tipo_origem, tipo_documento, chave_grupo }: PrintGroup,
): Promise<StoredPrintLogEntry[]> {
  const key = idText(chave_grupo);
  const prints = await readPrintLog(bridge, companyId, {
    where: { tipo_impressao: ['auto'], tipo_origem: [tipo_origem], tipo_documento: [tipo_documento] },
    // The snapshot is stored as JSON text.
    containing: { payload_snapshot: JSON.stringify(key).slice(1, -1) },
  });
  const ofGroup = prints.filter(({ payload_snapshot }) => idText(payload_snapshot?.chave_grupo) === key);
  return oldestFirst(ofGroup, ({ criado_em }) => criado_em);
}

/** Printed, or being printed. The clock may have been set back since. */
function isStanding({ status, criado_em }: StoredPrintLogEntry): boolean {
  return (
    status === 'sucesso' || (status === 'pendente' && Math.abs(Date.now() - instantOf(criado_em)) <= RESERVATION_MS)
  );
}

async function readPrintLog(
  bridge: TolvarinBridge,
  companyId: string,
  filter: Pick<BridgeRequest<'readOfflineTables'>, 'where' | 'containing'>,
): Promise<StoredPrintLogEntry[]> {
  const rows = await bridge.readOfflineTables({ table: 'impressao_documentos_historico', companyId, ...filter });
  return rows
    .filter((row) => !isDeleted(row))
    .map((row) => ({ ...row, payload_snapshot: parseStoredJson(row.payload_snapshot) }) as StoredPrintLogEntry);
}

function newEntry(companyId: string, body: Partial<PrintLogEntry> & OfflineBody) {
  return {
    ...newRecord(companyId, body),
    ...(body.id && { id: body.id }),
    tipo_origem: body.tipo_origem,
    tipo_documento: body.tipo_documento,
    origem_id: null,
    tipo_impressao: body.tipo_impressao ?? 'manual',
    quantidade_vias: 1,
    vias_impressas: finiteNumber(body.quantidade_vias, 1),
    status: 'sucesso',
    payload_snapshot: null,
  } as StoredPrintLogEntry;
}
