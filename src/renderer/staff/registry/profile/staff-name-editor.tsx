/*
 * Shows a member's name as a heading and swaps it for a text field while it is being changed. A
 * single piece of state drives this: null means showing, and a string, even an empty one, means
 * editing. Enter and the check button both rename, while Escape and the cross drop the typed text.
 * The field closes after a successful save and stays open with its text after a failed one.
 */
import { Check, Pencil, X } from 'lucide-react';
import { type KeyboardEvent, useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { atualizarColaborador, colaboradoresQuery } from '../../colaboradores.ts';

/** The member's name, which its pencil turns into a field. */
export function StaffNameEditor({ colaborador: { id, nome } }: { colaborador: Colaborador }) {
  /** Null while the name only shows. */
  const [typed, setTyped] = useState<string | null>(null);
  const saving = useSave();

  function rename() {
    // Spaces at the ends are cut, so a name made of spaces alone is refused like an empty one, and
    // the field stays open for another try.
    const name = typed?.trim();
    if (!name) return toast.error('Nome inválido', 'Informe um nome.');
    void saving.run({
      // Only the name is sent, so edits waiting in the data form aren't touched.
      write: () => atualizarColaborador(id, { nome: name }),
      success: 'Nome atualizado',
      failure: (error) => toast.error('Erro ao atualizar nome', refusalMessage(error, 'Não foi possível salvar.')),
      refresh: () => queryClient.invalidateQueries(colaboradoresQuery()),
      // Runs on success only; closing the field any earlier would lose the typed name if the save
      // failed.
      onSaved: () => setTyped(null),
    });
  }

  function press({ key, repeat }: KeyboardEvent) {
    // A held Enter key fires repeated events, and without this check each of them would start
    // another save.
    if (key === 'Enter' && !repeat) rename();
    if (key === 'Escape') setTyped(null);
  }

  // Compared with null and not tested for truth, because deleting the last character gives '',
  // which must keep the field open.
  if (typed === null) {
    return (
      <div className="flex items-center gap-1">
        <h2 className="truncate text-xl font-semibold" title={nome}>
          {nome}
        </h2>
        <IconButton label="Editar nome" onClick={() => setTyped(nome)}>
          <Pencil />
        </IconButton>
      </div>
    );
  }
  return (
    <div className="flex max-w-md items-center gap-1">
      <TextField
        autoFocus
        aria-label="Nome"
        value={typed}
        onChange={(event) => setTyped(event.target.value)}
        onKeyDown={press}
      />
      <IconButton label="Salvar nome" disabled={saving.isSaving} onClick={rename}>
        <Check />
      </IconButton>
      <IconButton label="Cancelar" onClick={() => setTyped(null)}>
        <X />
      </IconButton>
    </div>
  );
}
