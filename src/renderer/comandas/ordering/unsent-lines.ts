import { getCompanyId } from '../../data/session/session.ts';
import { keptList } from '../../shell/kept-list.ts';
import { unitCount } from '../edited-line-rules.ts';
import type { ComandaCartLine } from './cart-line.ts';

const DAY_MS = 24 * 60 * 60 * 1000;

/** What was chosen for the company's comandas on this device and never sent. */
const unsent = keptList<ComandaCartLine>(() => `pedidosNaoEnviados:${getCompanyId()}`);

export const useUnsentLines = unsent.useItems;

/** What was forgotten on a comanda that is long closed goes with the next line. */
export function addUnsentLine(line: ComandaCartLine): void {
  unsent.change((lines) => [...lines.filter(({ chosenAt }) => line.chosenAt - chosenAt < DAY_MS), line]);
}

export function removeUnsentLines(gone: readonly ComandaCartLine[]): void {
  unsent.change((lines) => lines.filter(({ tempId }) => !gone.some((line) => line.tempId === tempId)));
}

export function useUnsentCount(comandaIds: readonly string[]): number {
  const lines = useUnsentLines().filter(({ comandaId }) => comandaIds.includes(comandaId));
  return lines.reduce((sum, { quantidade }) => sum + unitCount(quantidade), 0);
}
