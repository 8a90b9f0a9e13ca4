import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { mayHaveBeenTaken } from '../../../data/api-error.ts';
import { getCompanyId } from '../../../data/session/session.ts';
import { keptList } from '../../../shell/kept-list.ts';
import { fecharComanda } from '../../comanda-fechamento.ts';
import type { ComandaFechamentoPayload } from '../../comanda-fechamento-record.ts';
import { comandasAbertasQuery } from '../../comandas.ts';
import { keepClosing } from './unfollowed-closings.ts';

interface Closing {
  comandaId: string;
  body: ComandaFechamentoPayload;
}

/** Closings of this tab whose answer was lost. */
const closings = keptList<Closing>(() => `fechamentosSemResposta:${getCompanyId()}`, 'sessionStorage');

export async function closeComanda(comandaId: string, body: ComandaFechamentoPayload): Promise<void> {
  try {
    keepClosing(await fecharComanda(comandaId, body));
    closings.change((all) => all.filter((closing) => closing.comandaId !== comandaId));
  } catch (error) {
    const isLost = mayHaveBeenTaken(error);
    closings.change((all) => [
      ...all.filter((closing) => closing.body.offline_id !== body.offline_id),
      ...(isLost ? [{ comandaId, body }] : []),
    ]);
    throw error;
  }
}

/** A comanda that is open no more was closed after all: the server answers the same closing again, and refuses another's. */
export function useLostClosings(closeAgain: (closing: Closing) => unknown): void {
  const lost = closings.useItems();
  const { data: open, dataUpdatedAt } = useQuery(comandasAbertasQuery());

  useEffect(() => {
    for (const closing of lost) {
      if (open && !open.some(({ id }) => id === closing.comandaId)) closeAgain(closing);
    }
  }, [dataUpdatedAt]);
}
