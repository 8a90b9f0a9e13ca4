/*
 * Downloads the XML of one note, a ZIP of several, or a DANFE, and tells which of the first two
 * are under way. All three go through one save hook, with a row key that keeps their progress
 * apart.
 */
import { apiErrorMessage, refusalMessage } from '../../data/api-error.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { saveAsDownload } from '../../data/file-download.ts';
import { baixarXmlNota, baixarXmlNotasZip } from '../../sales/notas-fiscais.ts';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { saveDanfePdf } from '../../sales/save-fiscal-pdf.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { noteName } from './fiscal-notes.ts';

/**
 * A fixed key among the note ids, so all ZIP downloads count as the same row whatever notes they
 * hold.
 */
const ZIP = 'zip';
const TRY_AGAIN = 'Tente novamente.';

/** The files of notes. Each one is fetched once at a time, and those of other notes meanwhile. */
export function useNoteFiles() {
  const { run, isSavingRow } = useSave();
  return {
    isDownloading: ({ id }: NotaFiscal) => isSavingRow(id),
    isZipping: isSavingRow(ZIP),

    downloadNotaXml: (nota: NotaFiscal) =>
      run({
        row: nota.id,
        // The file is named by type and number, such as nfe-123.xml, or by the id when there is no
        // number.
        write: async () => {
          const xml = new Blob([await baixarXmlNota(nota.id)], { type: 'application/xml' });
          saveAsDownload(`${nota.tipo}-${noteName(nota)}.xml`, xml);
        },
        failure: (error) => toast.error('Não foi possível baixar o XML', refusalMessage(error, TRY_AGAIN)),
      }),

    downloadSelectedNotasZip: (notas: readonly NotaFiscal[]) =>
      run({
        row: ZIP,
        write: async () => {
          // Only the ids are sent, in the order of the selection.
          const zip = new Blob([await baixarXmlNotasZip(notas.map(({ id }) => id))], { type: 'application/zip' });
          saveAsDownload(`notas-fiscais-${todaySaoPaulo()}.zip`, zip);
        },
        failure: (error) => toast.error('Não foi possível baixar o ZIP', refusalMessage(error, TRY_AGAIN)),
      }),

    openDanfe: ({ id }: NotaFiscal) =>
      run({
        row: `danfe ${id}`,
        // The prefix in the row key keeps an opening DANFE from showing as an XML download of the
        // same note.
        write: () => saveDanfePdf(id),
        failure: (error) => toast.error('Não foi possível abrir o DANFE', apiErrorMessage(error, TRY_AGAIN)),
      }),
  };
}
