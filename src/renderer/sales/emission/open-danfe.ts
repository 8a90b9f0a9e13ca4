import { buscarNfceDaVenda, buscarNfeDaVenda } from '../notas-fiscais.ts';
import { saveDanfePdf } from '../save-fiscal-pdf.ts';
import type { VendaBusca } from '../venda-record.ts';

/** Of a sale with both notes, that of the NF-e. */
export async function openDanfe({ id, nfeStatus, nfceStatus }: VendaBusca): Promise<void> {
  const answers = await Promise.all([
    nfeStatus === 'autorizada' ? buscarNfeDaVenda(id).catch(() => null) : null,
    nfceStatus === 'autorizada' ? buscarNfceDaVenda(id).catch(() => null) : null,
  ]);
  const nota = answers.map((answer) => answer?.nota).find((found) => found?.status === 'autorizada' && found.id);
  if (!nota) throw new Error('A nota autorizada não foi encontrada. Atualize a busca e tente novamente.');
  await saveDanfePdf(nota.id);
}
