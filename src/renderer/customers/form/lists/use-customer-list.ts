import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { capitalizeWords } from '../capitalize-words.ts';
import type { Entry, ListKind } from './list-kind.ts';
import { isPending, pendingId, withPending } from './pending-entries.ts';

export type CustomerList<Values> = ReturnType<typeof useCustomerList<Values>>;

/** A stored customer's entries are saved and removed at once; those of a new one are pending until it exists. */
export function useCustomerList<Values>(kind: ListKind<Values>, clienteId: string | undefined) {
  const queryClient = useQueryClient();
  const stored = useQuery({ ...kind.query(clienteId ?? ''), enabled: clienteId !== undefined });
  const [pending, setPending] = useState<Entry<Values>[]>([]);
  const [isRemoving, setIsRemoving] = useState(false);

  /** Adds the values, or puts them in the place of the entry with this id. Answers whether it worked. */
  async function save(values: Values, id?: string): Promise<boolean> {
    if (!clienteId || (id && isPending(id))) {
      const entry = { ...values, id: id ?? pendingId(Date.now()) };
      setPending((before) => withPending(kind, before, entry));
      return true;
    }
    try {
      await (id ? kind.update(clienteId, id, values) : kind.create(clienteId, values));
    } catch (error) {
      tellFailure(error, 'salvar');
      return false;
    }
    setPending((before) => before.map((other) => kind.beside?.(other, values) ?? other));
    tellSuccess(id ? 'atualizado' : 'adicionado');
    refresh(clienteId);
    return true;
  }

  async function remove(id: string) {
    if (!clienteId || isPending(id)) return drop(id);
    setIsRemoving(true);
    try {
      await kind.remove(clienteId, id);
      tellSuccess('removido');
      await refresh(clienteId);
    } catch (error) {
      tellFailure(error, 'remover');
    }
    setIsRemoving(false);
  }

  /** All together. Fails once every post has ended, and what failed stays pending. */
  async function postPending(savedId: string) {
    if (pending.length === 0) return;
    const posts = pending.map((entry) => kind.create(savedId, kind.valuesOf(entry)).then(() => drop(entry.id)));
    await Promise.allSettled(posts);
    queryClient.invalidateQueries({ queryKey: kind.query(savedId).queryKey });
    await Promise.all(posts);
  }

  function drop(id: string) {
    setPending((before) => before.filter((entry) => entry.id !== id));
  }

  async function refresh(savedId: string) {
    await queryClient.invalidateQueries({ queryKey: kind.query(savedId).queryKey });
    if (kind.alsoStale) queryClient.invalidateQueries({ queryKey: kind.alsoStale });
  }

  function tellSuccess(deed: string) {
    const news = `${capitalizeWords(kind.noun)} ${deed}`;
    toast.success(news, `${news} com sucesso`);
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
    isRemoving,
    save,
    remove,
    postPending,
  };
}
