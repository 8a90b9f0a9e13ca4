/*
 * Edits one name in a sheet and sends it either as a new station or as a change to an existing
 * one. The typed text stays local until the button or the Enter key calls `save`, which hands the
 * request, its messages and the list refresh to `useSave`. While that save runs, the sheet is
 * locked and its Cancel button disabled.
 */
import { useState } from 'react';
import { queryClient } from '../../data/query-client.ts';
import type { PreparationStation } from '../../products/cadastros-record.ts';
import { criarEstacaoPreparo, editarEstacaoPreparo, estacoesPreparoKey } from '../../products/estacoes-preparo.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { EditorSheet } from '../frame/editor-sheet.tsx';
import { refusalToast } from '../frame/failure-toasts.ts';

/** Renames the station; without one it creates one. */
export function StationEditor({ station, onClose }: { station?: PreparationStation; onClose: () => void }) {
  // Read from `station` on mount alone; a later change of the prop would not reach the field.
  const [typed, setTyped] = useState(station?.nome ?? '');
  const saving = useSave();
  // Typing " Pizzas " sends "Pizzas", while a field of blanks gives "" and counts as unfilled.
  const nome = typed.trim();

  function save() {
    // Enter calls `save` directly, past the disabled state of the button, so the empty name has to
    // be stopped here too.
    if (!nome) return;
    void saving.run({
      // The body of a creation goes through the `once` that `run` supplies; a rename is addressed
      // by its id and sends the name alone.
      write: (once) => (station ? editarEstacaoPreparo(station.id, { nome }) : criarEstacaoPreparo(once({ nome }))),
      success: station ? 'Estacao atualizada' : 'Estacao criada',
      failure: refusalToast('Erro ao salvar', 'Nao foi possivel salvar a estacao de preparo.'),
      refresh: () => queryClient.invalidateQueries({ queryKey: estacoesPreparoKey }),
      onSaved: onClose,
    });
  }

  return (
    <EditorSheet
      title={station ? 'Editar estacao' : 'Nova estacao de preparo'}
      description={station ? 'O codigo interno nao muda ao renomear.' : 'Ex: Espetos, Pizzas, Sorvetes, Churrasqueira.'}
      isLocked={saving.isSaving}
      onClose={onClose}
      footer={
        <>
          <Button disabled={saving.isSaving} onClick={onClose}>
            Cancelar
          </Button>
          <SaveButton loading={saving.isSaving} disabled={!nome} onSave={save}>
            {station ? 'Salvar' : 'Criar'}
          </SaveButton>
        </>
      }
    >
      <Field label="Nome">
        <TextField
          {...typedByHand}
          autoFocus
          maxLength={40}
          placeholder="Ex: Espetos"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
          onKeyDown={({ key, repeat }) => key === 'Enter' && !repeat && save()}
        />
      </Field>
    </EditorSheet>
  );
}
