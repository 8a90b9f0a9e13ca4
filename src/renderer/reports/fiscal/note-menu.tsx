/*
 * Offers the actions left for one note behind an ellipsis button: opening the DANFE, marking or
 * undoing a return, and cancelling. The shared rules decide which entries appear; the DANFE is
 * delegated to the parent, the return is written from here, and cancelling opens a dialog of its
 * own.
 */
import { Ellipsis, FileText, FileX2, PackageCheck, Undo2 } from 'lucide-react';
import { useState } from 'react';
import { relatorioFiscalKey } from '../../sales/relatorio-fiscal.ts';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { marcarRetornoNotaAvulsa } from '../../sales/standalone-nfe/nota-avulsa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Menu, MenuItem, MenuSeparator } from '../../shell/ui/menu.tsx';
import { CancelNoteDialog } from './cancel-note-dialog.tsx';
import { noteActions } from './fiscal-notes.ts';

/** What can still be done to an authorised note. */
export function NoteMenu({ nota, onOpenDanfe }: { nota: NotaFiscal; onOpenDanfe: () => void }) {
  const { run } = useSave();
  const [isCancelling, setCancelling] = useState(false);
  // Null for an NFS-e and for a note that isn't authorised, and then no button is drawn at all.
  const actions = noteActions(nota);
  // False covers both 'desfazer' and no return action; the second does no harm because the entry
  // is hidden then.
  const marks = actions?.retorno === 'marcar';
  const markReturn = () =>
    run({
      // The same flag picks the direction of the write and the messages, so they can't disagree.
      // The report is named for refreshing, as retornado_em decides which of the two entries comes
      // next.
      write: () => marcarRetornoNotaAvulsa(nota.id, marks),
      success: marks ? 'Marcado como retornado' : 'Retorno desfeito',
      failure: 'Não foi possível marcar o retorno',
      refresh: [relatorioFiscalKey],
    });

  return (
    <>
      {actions && (
        <Menu
          trigger={
            <IconButton label={`Ações da nota ${nota.numero}`}>
              <Ellipsis />
            </IconButton>
          }
        >
          <MenuItem icon={<FileText />} onSelect={onOpenDanfe}>
            Abrir DANFE
          </MenuItem>
          {actions.retorno && (
            <MenuItem icon={marks ? <PackageCheck /> : <Undo2 />} onSelect={markReturn}>
              {marks ? 'Marcar como retornado' : 'Desfazer retorno'}
            </MenuItem>
          )}
          {actions.cancelar && (
            <>
              <MenuSeparator />
              <MenuItem danger icon={<FileX2 />} onSelect={() => setCancelling(true)}>
                Cancelar nota
              </MenuItem>
            </>
          )}
        </Menu>
      )}
      {/* It stays with its message when the note was cancelled but the answer got lost. */}
      {isCancelling && <CancelNoteDialog nota={nota} onClose={() => setCancelling(false)} />}
    </>
  );
}
