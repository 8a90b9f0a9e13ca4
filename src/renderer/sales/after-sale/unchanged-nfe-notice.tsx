import { Notice } from '../../shell/ui/notice.tsx';
import type { VendaDetalhe } from '../venda-record.ts';
import { useSaleNotes } from './sale-notes.ts';

/** Tells whoever is about to change a sale's lines that its NF-e goes on naming the old ones. */
export function UnchangedNfeNotice({ sale }: { sale: VendaDetalhe }) {
  if (!useSaleNotes(sale).authorized.includes('nfe')) return null;
  return (
    <Notice tone="warning">
      A NF-e não muda com a venda. Até 24 horas depois de emitida, cancele-a e emita outra; depois disso, emita a nota
      de devolução.
    </Notice>
  );
}
