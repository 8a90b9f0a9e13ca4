/*
 * Answers the cash register's requests from the desktop edition's local tables, and saves each
 * change there along with an entry for the server's queue. No open or closed state is stored:
 * status, listing and summary are worked out from the list of movements. `readCaixa` settles whose
 * register is meant and gives that list oldest first; the handlers that record a movement also
 * start from it, because a new one must be dated after the last. Confirming a register is the
 * exception, since it finds its opening by id.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { colaboradorCashModeCompanyId } from '../../../../settings.ts';
import type { MovimentoCaixa, MovimentoCaixaListado, ResumoCaixa, StatusCaixa } from '../../../sales/caixa-record.ts';
import { findCaixaPeriod } from '../../caixa/caixa-period.ts';
import { type CaixaScope, type ModoCaixa, type MovimentoCaixaRow, movimentosDoCaixa } from '../../caixa/caixa-scope.ts';
import { resolveCaixaStatus } from '../../caixa/caixa-status.ts';
import { emptyResumoCaixa, resumoCaixa } from '../../caixa/resumo-caixa.ts';
import { saleMoney } from '../../caixa/sale-money.ts';
import { formatDateBR, formatDateTimeSecondsBr, parseDateBr } from '../../dates.ts';
import { dayRange, saoPauloDay, todaySaoPaulo } from '../../days.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { instantOf, isWithinPeriod, type Period } from '../../time-order.ts';
import { readCompanyRow } from '../empresa/company-row.ts';
import { findById, idText, readTableSafe } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { aroundDays, readPayments } from '../vendas/sales-rows.ts';

export const statusCaixaOffline: OfflineHandler<OfflineParams, StatusCaixa> = async (bridge, companyId) => {
  const { movimentos } = await readCaixa(bridge, companyId);
  return resolveCaixaStatus(movimentos);
};

export const listarMovimentosCaixaOffline: OfflineHandler<OfflineParams, MovimentoCaixaListado[]> = async (
  bridge,
  companyId,
  params,
) => {
  const { movimentos } = await readCaixa(bridge, companyId);
  // Null means that the requested day has no shift, not that the shift had no movements.
  const listed = listedPeriod(movimentos, params);
  if (!listed) return [];
  // Openings and closings delimit a shift and are left out; the filter on time runs on the stored
  // value, before it becomes display text.
  return movimentos
    .filter(({ tipo }) => tipo === 'entrada' || tipo === 'saida')
    .filter(({ criado_em }) => isWithinPeriod(criado_em, listed, listed))
    .map(movimentoListado);
};

/** Of the current or last shift, or of a day's. */
export const resumoCaixaOffline: OfflineHandler<OfflineParams, ResumoCaixa> = async (bridge, companyId, { date }) => {
  const { scope, movimentos } = await readCaixa(bridge, companyId);
  const day = idText(date);
  // A requested day is echoed as it came, such as 2024-05-08; without one, today is written as
  // 10/05/2024.
  const data = day || formatDateBR(new Date());
  const period = findCaixaPeriod(movimentos, day);
  // Without a shift there are no bounds to read sales by, so the answer is empty before any other
  // table is read.
  if (!period) return emptyResumoCaixa(data);

  // Has to come before the other reads, because the payments are looked up by these sales.
  const vendas = await readSalesPaidIn(bridge, companyId, period);
  const [{ pagamentos, statuses }, clientes, movimentosCliente, movimentosCredito, formasPagamento] = await Promise.all(
    [
      readPayments(bridge, companyId, vendas),
      readTableSafe(bridge, 'clientes', companyId),
      readTableSafe(bridge, 'movimentos_cliente'),
      readTableSafe(bridge, 'movimentos_credito_cliente'),
      readTableSafe(bridge, 'sistema_forma_pagamento'),
    ],
  );
  const dinheiroDeVendas = saleMoney(vendas, pagamentos, statuses);
  return resumoCaixa(
    { movimentos, dinheiroDeVendas, clientes, movimentosCliente, movimentosCredito, formasPagamento },
    {
      data,
      period,
      scope,
      responsavelVendaId: scope.modo === 'colaborador' ? getSessionIdentity().responsavelVendaId : null,
    },
  );
};

/**
 * The type also names the queued change: abertura is queued as caixa_abertura.
 */
export const abrirCaixaOffline = movimentoHandler('abertura');
export const fecharCaixaOffline = movimentoHandler('fechamento');
export const registrarEntradaCaixaOffline = movimentoHandler('entrada');
export const registrarSaidaCaixaOffline = movimentoHandler('saida');

/** Confirms that a register opened on an earlier day goes on being used today. One unknown here holds nobody up. */
export const continuarCaixaOffline: OfflineHandler<unknown> = async (bridge, companyId, _body, path) => {
  const rows = await bridge.readOfflineTables({ table: 'movimentos_caixa', companyId });
  // The id is the third part of the path, as in /caixa/continuar/abertura-1. It is looked up among
  // all rows of the company, not just those of the session's register.
  const abertura = findById(rows, pathId(path, 2));
  const continuar_uso_date = todaySaoPaulo();
  if (abertura) {
    // The opening keeps its own `criado_em`, so confirming it doesn't move the start of the shift.
    const row: Partial<MovimentoCaixa> = { ...abertura, continuar_uso_date, atualizado_em: new Date().toISOString() };
    await saveMovimentoCaixa(bridge, companyId, 'caixa_continuar', row);
  }
  return { ok: true, continuar_uso_date };
};

interface MovimentoBody extends OfflineBody {
  /**
   * Text is read as a whole with a decimal point: "50.5" becomes 50.5, and a missing or unreadable
   * value becomes 0.
   */
  valor?: number | string | null;
  observacoes?: string | null;
}

/** The screens decide what may be recorded when. */
function movimentoHandler(tipo: MovimentoCaixa['tipo']): OfflineHandler<MovimentoBody, MovimentoCaixa> {
  return async (bridge, companyId, body) => {
    // Read again on each request, since the mode, the user or the last movement may have changed
    // since the one before.
    const { scope, movimentos } = await readCaixa(bridge, companyId);
    // The fields after the spread win over those of `newRecord`; `criado_em` relies on this to
    // stay behind the last movement.
    const row: MovimentoCaixa = {
      ...newRecord(companyId, body),
      criado_em: timeAfter(movimentos.at(-1)),
      tipo,
      valor: finiteNumber(body.valor),
      observacoes: body.observacoes ?? null,
      colaborador_id: scope.modo === 'colaborador' ? getSessionIdentity().colaboradorId : null,
      offline: 1,
      ...(tipo === 'abertura' && { continuar_uso_date: null }),
    };
    await saveMovimentoCaixa(bridge, companyId, `caixa_${tipo}`, row);
    return row;
  };
}

/** On a clock that fell back, an opening would lie before the last closing and open nothing. */
function timeAfter(last: MovimentoCaixaRow | undefined): string {
  // With the last movement at 22:00:00.001 and a clock at or before that, the new one gets
  // 22:00:00.002. Two movements within the same millisecond keep their order in this way too.
  return new Date(Math.max(Date.now(), instantOf(last?.criado_em) + 1)).toISOString();
}

async function saveMovimentoCaixa(
  bridge: TolvarinBridge,
  companyId: string,
  tipo: ChangeKind,
  row: Partial<MovimentoCaixa>,
): Promise<void> {
  // The queue gets the whole row, not just the changed fields, and refers to it by table and id.
  const change = { tipo, referenciaTabela: 'movimentos_caixa', referenciaId: idText(row.id), payload: row };
  await saveOfflineChange(bridge, companyId, { movimentos_caixa: [row] }, change);
}

/** The movements of the session's register, oldest first. */
async function readCaixa(
  bridge: TolvarinBridge,
  companyId: string,
): Promise<{ scope: CaixaScope; movimentos: MovimentoCaixaRow[] }> {
  const [modo, rows] = await Promise.all([
    resolveModoCaixa(bridge, companyId),
    bridge.readOfflineTables({ table: 'movimentos_caixa', companyId }),
  ]);
  const { usuarioId, colaboradorId } = getSessionIdentity();
  // The mode decides whether the user's ids matter: one register for the company, or one for each
  // collaborator.
  const scope = { companyId, modo, usuarioId, colaboradorId };
  return { scope, movimentos: movimentosDoCaixa(rows, scope) };
}

/** At least those made then, and earlier ones that were changed since: some of their money may have gone back. */
async function readSalesPaidIn(
  bridge: TolvarinBridge,
  companyId: string,
  { start, end }: Period,
): Promise<OfflineRow[]> {
  // The bounds are days and not the shift's exact times, so sales outside the shift may come
  // along; `saleMoney` and `resumoCaixa` work from this wider set.
  const [from, to] = aroundDays(saoPauloDay(start), saoPauloDay(end));
  const read = (between: Record<string, [from: string, to: string]>) =>
    bridge.readOfflineTables({ table: 'vendas', companyId, between });
  // The second read finds sales made before these days but changed since. One of 2 May that was
  // refunded on 10 May comes in here, so its returned money can be taken off. '9999' sorts after
  // ISO dates of today's years and leaves the end open.
  const [made, changed] = await Promise.all([
    read({ criado_em: [from, to] }),
    read({ criado_em: ['', from], atualizado_em: [from, '9999'] }),
  ]);
  return [...made, ...changed];
}

export async function resolveModoCaixa(bridge: TolvarinBridge, companyId: string): Promise<ModoCaixa> {
  // A failed read counts like a company without a mode, so the register goes on working with the
  // default.
  const company = await readCompanyRow(bridge, companyId).catch(() => undefined);
  const modo = idText(company?.modo_caixa).toLowerCase();
  if (modo === 'colaborador' || modo === 'empresa') return modo;
  // Reached when the stored mode is missing or is neither of the two known words.
  return companyId === colaboradorCashModeCompanyId ? 'colaborador' : 'empresa';
}

/** From one time to another, within a day's shift, or today. */
function listedPeriod(
  movimentos: readonly MovimentoCaixaRow[],
  { inicio, fim, date }: OfflineParams,
): (Period & { endIncluded: boolean }) | null {
  // Both times are needed: one alone is ignored, and the date or today decides. Given together,
  // they win over a date.
  if (inicio && fim) return { start: parseDateBr(inicio), end: parseDateBr(fim), endIncluded: true };
  // A calendar day leaves out its end, whereas a shift includes it, so a movement at its very last
  // moment is still listed.
  if (!date) return { ...dayRange(todaySaoPaulo()), endIncluded: false };
  const period = findCaixaPeriod(movimentos, String(date));
  return period && { ...period, endIncluded: true };
}

/**
 * Turns a stored row into what the screen lists: amounts kept as text become numbers, missing
 * remarks become null, and the time becomes São Paulo display text, day first, which no longer
 * sorts by time.
 */
function movimentoListado(row: MovimentoCaixaRow): MovimentoCaixaListado {
  const { id, tipo, observacoes } = row as unknown as MovimentoCaixaListado;
  return {
    id,
    usuarioId: idText(row.usuario_id),
    tipo,
    valor: finiteNumber(row.valor),
    observacoes: observacoes ?? null,
    criadoEm: formatDateTimeSecondsBr(row.criado_em),
  };
}
