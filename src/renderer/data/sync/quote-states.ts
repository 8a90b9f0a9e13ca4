import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { idText } from '../offline/local-rows.ts';
import type { QueuedChange } from './queued-change.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

// The server refuses an edit that was made of an older state of a quote than it has. What a station edits several times without
// a connection keeps the `atualizado_em` of the server's copy: the states that its own edits lead to are no news to the later ones.

/** Kept with an edit that was refused for its state. Sent once more, it names none: its user wants it to stand over the others'. */
export const OUTDATED_EDIT = 'Outra pessoa salvou mudanças enquanto isso. Repetir grava as suas por cima.';

/** The queued edit of a quote, made of the state that the station's own changes have led to by now. */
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

/** Keeps the state that a quote has come to on the server by what was written of `made`, its state here. */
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

/** Oldest first. Only `made` when others have changed the quote between the station's last change and this one. */
async function ownStates(bridge: TolvarinBridge, quoteId: unknown, made: unknown): Promise<unknown[]> {
  const kept: unknown[] = JSON.parse((await bridge.getConfigLocal({ chave: keyOf(quoteId) })) ?? '[]');
  return kept.includes(made) ? kept : [made];
}

function keyOf(quoteId: unknown): string {
  return `sync_estados_orcamento:${idText(quoteId)}`;
}
