import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { idText } from '../offline/local-rows.ts';
import type { QueuedChange } from './queued-change.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

// A quote's state is its `atualizado_em`. Each edit names the state that it was made of, and the server refuses it once the quote has
// another one. Several edits that a station makes without a connection all name the same state, and the first of them to be sent
// would outdate the rest. So the station keeps the states that its own edits have led to, and the next edit names the last of them.

/** Kept with an edit that was refused for its state. Sent once more, it names none: its user wants it to stand over the others'. */
export const OUTDATED_EDIT = 'Outra pessoa salvou mudanças enquanto isso. Repetir grava as suas por cima.';

/** The queued edit, as made of the last state that the station's own edits have led to. */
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

/** Keeps the state that an edit has led to: `made` is the one that it was made of, the record is the server's answer. */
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

/** Oldest first. They begin anew with `made` when that isn't one of them: somebody else has saved the quote since. */
async function ownStates(bridge: TolvarinBridge, quoteId: unknown, made: unknown): Promise<unknown[]> {
  const kept: unknown[] = JSON.parse((await bridge.getConfigLocal({ chave: keyOf(quoteId) })) ?? '[]');
  return kept.includes(made) ? kept : [made];
}

function keyOf(quoteId: unknown): string {
  return `sync_estados_orcamento:${idText(quoteId)}`;
}
