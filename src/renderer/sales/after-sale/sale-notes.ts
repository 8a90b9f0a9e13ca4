import { useQuery } from '@tanstack/react-query';
import { onlyDigits } from '../../data/digits.ts';
import type { NotaFiscalVenda, NotaServicoVenda, NoteKind } from '../nota-fiscal-record.ts';
import { nfceDaVendaQuery, nfeDaVendaQuery, nfseDaVendaQuery } from '../notas-fiscais.ts';
import type { VendaDetalhe } from '../venda-record.ts';

/** A sale's latest note of each kind. */
export interface SaleNotes {
  nfce?: NotaFiscalVenda | null;
  nfe?: NotaFiscalVenda | null;
  nfse?: NotaServicoVenda | null;
  /** In the order in which they are cancelled. Of a note that could not be read, the sale itself tells. */
  authorized: NoteKind[];
  /** No question about them is on its way. */
  isSettled: boolean;
}

export function useSaleNotes(sale: VendaDetalhe | null | undefined): SaleNotes {
  const id = sale?.id ?? '';
  const enabled = Boolean(id);
  const queries = {
    nfce: useQuery({ ...nfceDaVendaQuery(id), enabled }),
    nfe: useQuery({ ...nfeDaVendaQuery(id), enabled }),
    nfse: useQuery({ ...nfseDaVendaQuery(id), enabled }),
  };

  function statusOf(kind: NoteKind) {
    const { data, isSuccess } = queries[kind];
    return isSuccess && data ? data.nota?.status : sale?.[`${kind}Status`];
  }

  return {
    nfce: queries.nfce.isSuccess ? queries.nfce.data?.nota : null,
    nfe: queries.nfe.isSuccess ? queries.nfe.data?.nota : null,
    nfse: queries.nfse.isSuccess ? queries.nfse.data?.nota : null,
    authorized: kinds.filter((kind) => statusOf(kind) === 'autorizada'),
    isSettled: kinds.every((kind) => !queries[kind].isPending && !queries[kind].isFetching),
  };
}

/** The access key as it is shown and copied; empty without one. */
export function shownKey({ nfce, nfe, nfse }: Pick<SaleNotes, NoteKind>, kind: NoteKind): string {
  if (kind === 'nfse') return nfse?.chave_acesso ?? '';
  if (kind === 'nfe') return onlyDigits(nfe?.chave);
  const digits = onlyDigits(nfce?.chave);
  return digits.length === ACCESS_KEY_LENGTH ? digits : (nfce?.chave ?? '');
}

const kinds: readonly NoteKind[] = ['nfce', 'nfe', 'nfse'];

const ACCESS_KEY_LENGTH = 44;
