import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { idText } from '../offline/local-rows.ts';
import type { QueuedChange } from './queued-change.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

// An edit of a quote names the `atualizado_em` of the copy that it was made of, and the server refuses one of an older copy. Edits
// that a station makes one after another without a connection all name the same copy, so the first one sent would outdate the
// others. Each quote therefore has a chain: the `atualizado_em` of that copy, then those that the station's own edits have led to.

/** Kept with an edit that was refused for its state. Sent once more, it names none: its user wants it to stand over the others'. */
export const OUTDATED_EDIT = 'Outra pessoa salvou mudanças enquanto isso. Repetir grava as suas por cima.';

/** The queued edit under the last `atualizado_em` of its quote's chain. */
export async function ofLatestOwnState(
  _companyId: string,
  edit: QueuedPayload,
  bridge: TolvarinBridge,
  { ultimo_erro }: QueuedChange,
): Promise<QueuedPayload> {
  if (ultimo_erro === OUTDATED_EDIT) return { ...edit, atualizado_em: undefined };
  const states = await ownStates(bridge, edit.id, edit.atualizado_em);
  return { ...edit, atualizado_em: states.at(-1) };
}

/** After an edit was sent: `made` is the `atualizado_em` that it named, the record the server's answer to it. */
export async function keepOwnState(
  bridge: TolvarinBridge,
  made: unknown,
  { id, atualizado_em }: { id?: unknown; atualizado_em?: unknown } = {},
): Promise<void> {
  if (!made || !id || !atualizado_em) return;
  const states = await ownStates(bridge, id, made);
  if (states.at(-1) === atualizado_em) return;
  await bridge.setConfigLocal({ chave: keyOf(id), valor: JSON.stringify([...states, atualizado_em]) });
}

/** The chain, oldest first. It begins anew at `made` once somebody else has saved the quote. */
async function ownStates(bridge: TolvarinBridge, quoteId: unknown, made: unknown): Promise<unknown[]> {
  const kept: unknown[] = JSON.parse((await bridge.getConfigLocal({ chave: keyOf(quoteId) })) ?? '[]');
  return kept.includes(made) ? kept : [made];
}

function keyOf(quoteId: unknown): string {
  return `sync_estados_orcamento:${idText(quoteId)}`;
}
