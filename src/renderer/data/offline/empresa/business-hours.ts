/*
 * Reads and saves the opening hours of a company, one entry for each weekday. Both ways go through
 * readBusinessDays, which keys the stored rows by the cleaned name of the day. Saving therefore
 * finds the day already stored and writes over it, and reading shows no day twice.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { HorarioFuncionamento } from '../../company/horarios-funcionamento-record.ts';
import { idText, isSet } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { saveOfflineChange } from '../save-offline-change.ts';

/** Of a company that has set none, the usual ones. */
export const listarHorariosFuncionamentoOffline: OfflineHandler<OfflineParams, HorarioFuncionamento[]> = async (
  bridge,
  companyId,
) => {
  const days = [...(await readBusinessDays(bridge, companyId)).values()];
  if (days.length === 0) return usualWeek;
  // The table may hold the flag as a number, while callers expect a boolean.
  return days.map((day) => ({ ...(day as unknown as HorarioFuncionamento), fechado: isSet(day.fechado) }));
};

export const salvarHorarioFuncionamentoOffline: OfflineHandler<
  Partial<HorarioFuncionamento> & OfflineBody,
  OfflineRow
> = async (bridge, companyId, body) => {
  const dia_semana = weekday(body);
  if (!dia_semana) throw new Error('dia_semana obrigatorio.');
  const stored = (await readBusinessDays(bridge, companyId)).get(dia_semana);
  const { atualizado_em, ...record } = newRecord(companyId, body);
  // A stored day keeps its id, user and creation time, so that the save updates its row; only
  // atualizado_em is taken from the new record.
  const { id, usuario_id, criado_em } = stored ?? record;
  // The day is replaced as a whole: hours left out of the body become null and do not keep their
  // old value.
  const day = {
    id,
    usuario_id,
    empresa_id: companyId,
    dia_semana,
    abertura: body.abertura ?? null,
    fechamento: body.fechamento ?? null,
    fechado: Boolean(body.fechado),
    criado_em,
    atualizado_em,
  };
  const tables = { empresa_horario_funcionamento: [day] };
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'empresa_horario_editar',
    referenciaTabela: 'empresa_horario_funcionamento',
    referenciaId: idText(id),
    payload: body,
  });
  return day;
};

/** A day first set here has a second row, the server's, from its replay to the next warm-up. The later one counts. */
async function readBusinessDays(bridge: TolvarinBridge, companyId: string): Promise<Map<string, OfflineRow>> {
  const rows = await bridge.readOfflineTables({ table: 'empresa_horario_funcionamento', companyId });
  // A later row for the same day replaces the earlier one in the map.
  return new Map(rows.map((row) => [weekday(row), row]));
}

/**
 * ' Segunda' and 'segunda' give the same key; a missing day gives an empty text, which the save
 * refuses.
 */
function weekday({ dia_semana }: { dia_semana?: unknown }): string {
  return idText(dia_semana).trim().toLowerCase();
}

const weekdays = ['segunda', 'terca', 'quarta', 'quinta', 'sexta', 'sabado', 'domingo'] as const;
const usualWeek: HorarioFuncionamento[] = weekdays.map((dia_semana) => {
  return { dia_semana, abertura: '08:00', fechamento: '18:00', fechado: false };
});
