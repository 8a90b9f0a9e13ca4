import { getCompanyId } from '../../../data/session/session.ts';
import { keptList } from '../../../shell/kept-list.ts';
import type { ClosedComanda } from '../closed-comanda-receipt.ts';

type Closing = Omit<ClosedComanda, 'wording'>;

/** Comandas that this tab has closed and whose consumer isn't settled yet. Their notes and receipts are still to come, past a reload. */
const closings = keptList<Closing>(() => `comandasFechadas:${getCompanyId()}`, 'sessionStorage');

export const useUnfollowedClosings = closings.useItems;

export function keepClosing({ venda, comanda }: Closing): void {
  closings.change((all) => [...all.filter((other) => other.venda.id !== venda.id), { venda, comanda }]);
}

export function forgetClosing(vendaId: string): void {
  closings.change((all) => all.filter(({ venda }) => venda.id !== vendaId));
}
