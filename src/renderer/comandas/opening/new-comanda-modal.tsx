/*
 * Opens a new comanda at a table or, where the caller allows it, without one. The outer component
 * outlives each opening and keeps the draft; the inner form is mounted per opening, starts from
 * that draft and hands it back. Closing without saving stores what was typed, while a successful
 * save empties it. Before sending, the values and the chosen table are turned into one body.
 */
import { Plus, ReceiptText } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { CardCodeField } from '../camera/card-code-field.tsx';
import type { Mesa, NovaComanda } from '../comanda-record.ts';
import { criarComanda } from '../comandas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { ComandaCustomerFields, ComandaStayFields } from './comanda-fields.tsx';
import { type ComandaForm, comandaFormBody, emptyComandaForm } from './comanda-form.ts';

interface NewComandaModalProps {
  isOpen: boolean;
  onClose: () => void;
  mesas: readonly Mesa[];
  mesaPreSelecionada?: Mesa | null;
  cartaoInicialCodigo?: string;
  mesaObrigatoria?: boolean;
}

/** What was typed and not saved is there again at the next opening; table and card are always the caller's. */
export function NewComandaModal({ isOpen, ...props }: NewComandaModalProps) {
  // Kept above the form because that is unmounted on closing. The draft lasts as long as this
  // component stays mounted.
  const [draft, setDraft] = useState(emptyComandaForm);
  // undefined joins as nothing, so a table "7" with the card "A1" gives "7,A1,". A change in any
  // of the three remounts the form, which then reads its initial values anew.
  const opening = [props.mesaPreSelecionada?.id, props.cartaoInicialCodigo, props.mesaObrigatoria].join();
  return isOpen && <NewComandaForm key={opening} {...props} draft={draft} onDraft={setDraft} />;
}

interface NewComandaFormProps extends Omit<NewComandaModalProps, 'isOpen'> {
  draft: ComandaForm;
  onDraft: (draft: ComandaForm) => void;
}

/** In place of a table's id. */
const LOOSE = 'balcao';

function NewComandaForm({
  onClose,
  mesas,
  mesaPreSelecionada,
  cartaoInicialCodigo = '',
  mesaObrigatoria = true,
  draft,
  onDraft,
}: NewComandaFormProps) {
  const { Mesa, mesa, isLodging } = useMesaWording();
  // A preselected table is the sole choice, whatever its status. Otherwise tables in 'manutencao'
  // are left out and the rest stay, with their status in the label.
  const offered = mesaPreSelecionada ? [mesaPreSelecionada] : mesas.filter(({ status }) => status !== 'manutencao');
  // An empty list blocks the form only when a table is required; if not, the LOOSE choice is still
  // there.
  const lacksTables = mesaObrigatoria && offered.length === 0;
  // mesa_id and cartao_codigo must follow the spread: a stored draft holds the table and card of
  // an earlier opening, which would win otherwise.
  const form = useForm({
    initial: {
      ...draft,
      mesa_id: mesaPreSelecionada?.id ?? (mesaObrigatoria ? '' : LOOSE),
      cartao_codigo: cartaoInicialCodigo,
    },
    check: (values) => ({
      body: novaComanda(values),
      errors: { mesa_id: values.mesa_id ? null : `Selecione uma ${mesa}` },
    }),
    isQuick: true,
  });
  const saving = useSave();

  function save() {
    if (!form.validate()) return;
    void saving.run({
      write: async (once) => {
        await criarComanda(once(form.body));
        // Reached after the create has resolved; if that throws, the draft isn't emptied. onSaved
        // is onClose and not leave, which would store the sent values as a draft again.
        onDraft(emptyComandaForm);
      },
      success: ['Sucesso', 'Comanda criada com sucesso!'],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao criar comanda')),
      refresh: refreshComandas,
      onSaved: onClose,
    });
  }

  function leave() {
    onDraft(form.values);
    onClose();
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<ReceiptText />}
      title="Nova Comanda"
      saveText="Criar Comanda"
      error={form.errors.mesa_id ?? saving.error}
      loading={saving.isSaving}
      disabled={lacksTables}
      onSave={save}
      onClose={leave}
    >
      <div ref={form.ref} className="space-y-4">
        <div className="grid gap-4 sm:grid-cols-2">
          <Field label={Mesa} required={mesaObrigatoria}>
            <Select
              disabled={Boolean(mesaPreSelecionada) || lacksTables}
              placeholder={lacksTables ? `Crie uma ${mesa} antes de continuar` : `Selecione uma ${mesa}`}
              options={[
                ...(mesaObrigatoria ? [] : [{ value: LOOSE, label: `Sem ${mesa} (comanda avulsa)` }]),
                ...offered.map(({ id, numero, nome, status }) => ({
                  value: id,
                  label: `${Mesa} ${numero} - ${nome ?? ''} (${status})`,
                })),
              ]}
              {...form.field('mesa_id')}
            />
          </Field>
          <Field label="Cartão">
            <CardCodeField data-focus {...form.field('cartao_codigo')} />
          </Field>
        </div>
        {lacksTables && (
          <Notice tone="warning">{`Nenhuma ${mesa} disponível. Crie uma ${mesa} primeiro para abrir a comanda.`}</Notice>
        )}
        <h3 className="pt-1 font-semibold">
          Cliente <span className="font-normal text-ink-muted">— se quiser identificar</span>
        </h3>
        <ComandaCustomerFields form={form} />
        {isLodging && <ComandaStayFields form={form} />}
        <NoteField {...form.field('observacoes')} />
      </div>
    </FormModal>
  );
}

function novaComanda({ mesa_id, ...form }: ComandaForm & { mesa_id: string }): NovaComanda {
  // Order matters: observacoes comes after the spread, so the note goes as typed instead of
  // trimmed or null. LOOSE is no real id and must become null before it is sent.
  return {
    ...comandaFormBody(form),
    mesa_id: mesa_id === LOOSE ? null : mesa_id || null,
    observacoes: form.observacoes,
    numero: '',
  };
}

/** Few comandas have a note: the field shows when it is asked for. */
function NoteField({ value, onValueChange }: { value: string; onValueChange: (note: string) => void }) {
  // Read once, at mounting: a draft with a note opens with the field shown, and deleting the text
  // later doesn't hide it.
  const [isShown, setShown] = useState(value !== '');
  if (!isShown) {
    return (
      <Button variant="quiet" icon={<Plus />} className="-ml-2 px-2 text-accent" onClick={() => setShown(true)}>
        Adicionar observação
      </Button>
    );
  }
  // Focus is taken when the button has just opened an empty field, but not when a draft's note is
  // there from the start.
  return (
    <Field label="Observação">
      <TextArea
        rows={2}
        maxLength={200}
        autoFocus={value === ''}
        placeholder="Ex: aniversário, alergia, pedido especial"
        value={value}
        onChange={(event) => onValueChange(event.target.value)}
      />
    </Field>
  );
}
