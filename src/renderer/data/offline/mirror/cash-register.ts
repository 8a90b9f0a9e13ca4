import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { parseDateBr } from '../../dates.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { findById, idText, readTableSafe } from '../local-rows.ts';
import type { AnswerMirror } from './answer-mirror.ts';

/** Without its owners, a movement is the present user's. */
export const mirrorCashMovement: AnswerMirror = async ({ bridge, companyId, response, replaced }) => {
  const { usuarioId, empresaId, responsavelCriacaoId, colaboradorId, ...row } = response;
  if (!row.id) return;
  const session = getSessionIdentity();
  const movement = {
    ...row,
    usuario_id: row.usuario_id || usuarioId || session.usuarioId,
    empresa_id: row.empresa_id || empresaId || companyId,
    responsavel_criacao_id:
      row.responsavel_criacao_id || responsavelCriacaoId || session.loggedUserId || session.usuarioId,
    // Null names the company's own register.
    colaborador_id: firstGiven(row.colaborador_id, colaboradorId, session.colaboradorId),
  };
  await bridge.saveOfflineTables({ companyId, tables: { movimentos_caixa: [movement] }, replaced });
};

/** The register's last opening or closing, in a shorter form: what it leaves out may be known here already. */
export const mirrorCashStatus: AnswerMirror = async (answer) => {
  const { bridge, companyId, response } = answer;
  const last = response.ultimoCaixa as OfflineRow | null | undefined;
  if (!last?.id) return;
  const rows = await readTableSafe(bridge, 'movimentos_caixa', companyId, { id: [last.id] });
  const stored = findById(rows, last.id);
  const { id, tipo, valor, observacoes } = last;
  const criado_em = last.criado_em || last.criadoEmISO || stored?.criado_em || isoTime(last.criadoEm);
  const movement = {
    id,
    tipo,
    valor,
    observacoes,
    criado_em,
    atualizado_em: last.atualizado_em || criado_em,
    continuar_uso_date: last.continuar_uso_date ?? last.continuarUsoDate ?? null,
    empresa_id: last.empresa_id || last.empresaId,
    usuario_id: last.usuario_id || last.usuarioId || stored?.usuario_id,
    responsavel_criacao_id: last.responsavel_criacao_id || last.responsavelCriacaoId || stored?.responsavel_criacao_id,
    colaborador_id: last.colaborador_id ?? last.colaboradorId ?? stored?.colaborador_id ?? null,
  };
  await mirrorCashMovement({ ...answer, response: movement });
};

function firstGiven(...values: unknown[]): unknown {
  return values.find((value) => value !== undefined);
}

/** From 05/03/2025 08:30; now for what can't be read. */
function isoTime(written: unknown): string {
  const time = parseDateBr(idText(written));
  return (Number.isNaN(time.getTime()) ? new Date() : time).toISOString();
}
