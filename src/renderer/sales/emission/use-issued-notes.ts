import { useState } from 'react';
import type { NoteKind } from '../nota-fiscal-record.ts';
import type { VendaBusca } from '../venda-record.ts';

/** The notes that were authorised from this screen: they count before the search tells of them. */
export function useIssuedNotes(listed: number | undefined) {
  const [issued, setIssued] = useState<readonly { vendaId: string; kind: NoteKind }[]>([]);
  const [issuedAmong, setIssuedAmong] = useState(listed);
  if (listed !== issuedAmong) {
    setIssuedAmong(listed);
    setIssued(issued.filter(({ kind }) => kind !== 'nfce'));
  }

  return {
    withIssuedNotes(sale: VendaBusca): VendaBusca {
      const ofSale = issued.filter(({ vendaId }) => vendaId === sale.id);
      return { ...sale, ...Object.fromEntries(ofSale.map(({ kind }) => [`${kind}Status`, 'autorizada'])) };
    },
    rememberNote: (vendaId: string, kind: NoteKind) => setIssued((notes) => [...notes, { vendaId, kind }]),
    forgetNote: (vendaId: string, kind: NoteKind) =>
      setIssued((notes) => notes.filter((note) => note.vendaId !== vendaId || note.kind !== kind)),
  };
}
