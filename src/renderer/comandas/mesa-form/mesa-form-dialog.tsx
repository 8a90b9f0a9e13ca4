/*
 * Shows the form that makes a new table or edits the one passed in. Opening mounts a form that
 * starts from the table, or from defaults when there is none; saving checks it, sends a create or
 * an update, refreshes the comandas and closes. Removal lives in its own hook, which lends the
 * form the delete button's visibility, its click handler and a second dialog.
 */
import { Armchair } from 'lucide-react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { classes } from '../../shell/ui/classes.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../shell/ui/pill-filter.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Mesa, MesaStatus } from '../comanda-record.ts';
import { atualizarMesa, criarMesa } from '../mesas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { MESA_STATUS_STYLES, mesaTileColorClass } from '../status-styles.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { checkMesa, mesaFormOf } from './mesa-form.ts';
import { useMesaRemoval } from './use-mesa-removal.tsx';

interface MesaFormDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** The one to edit, as it was last read; without it a new table is made. */
  mesa?: Mesa | null;
}

export function MesaFormDialog({ isOpen, ...props }: MesaFormDialogProps) {
  // Unmounting on close throws the typed values away, so each opening starts from the table again.
  // The key does the same when another table is passed while the form is open.
  return isOpen && <MesaForm key={props.mesa?.id} {...props} />;
}

function MesaForm({ mesa: table, onClose }: Omit<MesaFormDialogProps, 'isOpen'>) {
  const { Mesa, mesa, artigo, isLodging } = useMesaWording();
  // Worked out again at each render, so it follows the table prop while the form is being filled;
  // save() lays the user's changes over this and not over the values the form opened with.
  const latest = mesaFormOf(table);
  const form = useForm({ initial: latest, check: (values) => checkMesa(values, mesa) });
  const saving = useSave();
  const removal = useMesaRemoval(table, onClose);

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    void saving.run({
      // The body goes whole, and guests may have come or gone since the form was filled.
      write: (once) =>
        table
          ? form.sendChanges((changes) => atualizarMesa(table.id, { ...checkMesa(latest, mesa).body, ...changes }))
          : criarMesa(once(form.body)),
      success: ['Sucesso', `${Mesa} ${table ? 'atualizada' : 'criada'} com sucesso!`],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, `Erro ao salvar ${mesa}`)),
      refresh: refreshComandas,
      onSaved: onClose,
    });
  }

  // Leaving the capacity rewrites its text as the number the body holds: an emptied field or "0"
  // turns into 4, and "3.7" into 3. Text the browser can't read as a number is left alone, because
  // its value arrives as an empty string and would be replaced by 4.
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<Armchair />}
      title={`${table ? 'Editar' : 'Nova'} ${Mesa}`}
      saveText={`${table ? 'Atualizar' : 'Criar'} ${Mesa}`}
      loading={saving.isSaving}
      showDelete={removal.canRemove}
      deleteText={`Remover ${Mesa}`}
      onDelete={removal.ask}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="grid gap-4 sm:grid-cols-[1fr_3fr]">
        <Field label={`Número d${artigo} ${Mesa}`} required error={form.errors.numero}>
          <TextField placeholder="Ex: 01" maxLength={10} {...form.text('numero')} />
        </Field>
        <Field label={`Nome d${artigo} ${Mesa}`} required error={form.errors.nome}>
          <TextField
            placeholder={isLodging ? 'Ex: Quarto 12' : 'Ex: Mesa do Fundo'}
            maxLength={50}
            {...form.text('nome')}
          />
        </Field>
        <Field label="Capacidade">
          <TextField
            type="number"
            min={1}
            max={20}
            placeholder="4"
            {...form.text('capacidade')}
            onBlur={({ currentTarget }) =>
              !currentTarget.validity.badInput && form.change({ capacidade: String(form.body.capacidade) })
            }
          />
        </Field>
        <div>
          <p className="mb-1.5 font-medium">Status</p>
          <PillFilter label="Status" className="flex-wrap *:px-3" choices={statusChoices} {...form.field('status')} />
        </div>
      </div>
      {removal.dialog}
    </FormModal>
  );
}

/**
 * The pills follow the key order of MESA_STATUS_STYLES, so a status added there appears here too.
 * The cast is needed because Object.keys is typed as string[].
 */
const statusChoices = (Object.keys(MESA_STATUS_STYLES) as MesaStatus[]).map((status) => ({
  value: status,
  label: MESA_STATUS_STYLES[status].label,
  icon: <span className={classes('size-2.5 rounded-full ring-2 ring-white', mesaTileColorClass(status))} />,
}));
