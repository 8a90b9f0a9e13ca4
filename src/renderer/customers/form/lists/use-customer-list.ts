import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage, mayHaveBeenTaken } from '../../../data/api-error.ts';
import { createRetryIds } from '../../../shell/form/retry-ids.ts';
import { type Save, useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { capitalizeWords } from '../capitalize-words.ts';
import type { Entry, ListKind } from './list-kind.ts';
import { isPending, pendingId, withPending } from './pending-entries.ts';

export type CustomerList<Values extends object> = ReturnType<typeof useCustomerList<Values>>;

/** A stored customer's entries are saved and removed at once; those of a new one are pending until it exists. */
export function useCustomerList<Values extends object>(kind: ListKind<Values>, clienteId: string | undefined) {
  const queryClient = useQueryClient();
  const stored = useQuery({ ...kind.query(clienteId ?? ''), enabled: clienteId !== undefined });
  const [pending, setPending] = useState<Entry<Values>[]>([]);
  const [retryIds] = useState(createRetryIds);
  const removal = useSave();

  /** The save that adds the values, or puts them in the place of the entry with this id. */
  function saveOf(values: Values, id?: string): Save<void> {
    if (!clienteId || (id && isPending(id))) {
      const entry = { ...values, id: id ?? pendingId(Date.now()) };
      return { write: async () => setPending((before) => withPending(kind, before, entry)) };
    }
    return {
      async write(once) {
        await (id ? kind.update(clienteId, id, values) : kind.create(clienteId, once(values)));
        setPending((before) => before.map((other) => kind.beside?.(other, values) ?? other));
      },
      success: newsOf(id ? 'atualizado' : 'adicionado'),
      failure: (error) => tellFailure(error, 'salvar'),
      refresh: () => void refresh(clienteId),
    };
  }

  function remove(id: string) {
    if (!clienteId || isPending(id)) return drop(id);
    void removal.run({
      write: () => kind.remove(clienteId, id),
      success: newsOf('removido'),
      failure: (error) => tellFailure(error, 'remover'),
      refresh: () => refresh(clienteId),
    });
  }

  /** All together. Fails once every post has ended, and what failed stays pending. */
  async function postPending(savedId: string) {
    if (pending.length === 0) return;
    const posts = pending.map((entry) => postEntry(savedId, entry));
    await Promise.allSettled(posts);
    void queryClient.invalidateQueries({ queryKey: kind.query(savedId).queryKey });
    await Promise.all(posts);
  }

  async function postEntry(savedId: string, entry: Entry<Values>) {
    try {
      await kind.create(savedId, retryIds.forTry(entry.id)(kind.valuesOf(entry)));
    } catch (error) {
      if (mayHaveBeenTaken(error)) retryIds.leaveOpen(entry.id);
      throw error;
    }
    drop(entry.id);
    const mayBeTwice = retryIds.isEarlierOpen(entry.id);
    retryIds.settle(entry.id);
    if (!mayBeTwice) return;
    const attempt = `A tentativa anterior de salvar o ${kind.noun}, com outros dados, ficou sem resposta`;
    toast.warning(`Confira se o ${kind.noun} não ficou em dobro`, `${attempt} e pode ter sido gravada também.`);
  }

  function drop(id: string) {
    setPending((before) => before.filter((entry) => entry.id !== id));
  }

  async function refresh(savedId: string) {
    await queryClient.invalidateQueries({ queryKey: kind.query(savedId).queryKey });
    if (kind.alsoStale) void queryClient.invalidateQueries({ queryKey: kind.alsoStale });
  }

  function newsOf(deed: string) {
    const news = `${capitalizeWords(kind.noun)} ${deed}`;
    return [news, `${news} com sucesso`] as const;
  }

  function tellFailure(error: unknown, attempt: string) {
    toast.error('Erro', apiErrorMessage(error, `Não foi possível ${attempt} o ${kind.noun}.`));
  }

  return {
    kind,
    stored,
    entries: [...(stored.data ?? []), ...pending],
    /** The customer was saved, but this entry was not. */
    isLeftOver: (id: string) => clienteId !== undefined && isPending(id),
    isRemoving: removal.isSaving,
    saveOf,
    remove,
    postPending,
  };
}
