import { baixarDanfePdf, baixarEspelhoNfePdf } from './notas-fiscais.ts';
import { savePdfBlob } from './save-pdf-blob.ts';

/** The DANFE, the printed form of a note that was issued. */
export async function saveDanfePdf(notaId: string): Promise<void> {
  await savePdfBlob(await baixarDanfePdf(notaId), `danfe-${notaId}.pdf`, 'Não foi possível salvar o DANFE.');
}

/** How the NF-e of a sale would look. */
export async function saveNfePreviewPdf(vendaId: string): Promise<void> {
  const preview = await baixarEspelhoNfePdf(vendaId);
  await savePdfBlob(preview, `espelho-nfe-${vendaId}.pdf`, 'Não foi possível salvar o espelho da NF-e.');
}
