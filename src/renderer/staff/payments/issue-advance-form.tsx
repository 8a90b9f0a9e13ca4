/*
 * Collects the amount, day, source of the money and notes of an advance for one member, and
 * registers it. Typed values stay in the form's own shape and `advanceBody` converts them into the
 * request body, checking them in the same pass, so what is checked is what is sent. Leaving the
 * form hands the typed values back through `onLeave`, and the parent can return them as `draft`; a
 * successful save goes to `onIssued` instead.
 */
import { Banknote } from 'lucide-react';
import { refusalMessage } from '../../data/api-error.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { Colaborador } from '../colaborador-record.ts';
import type { ValeColaborador, ValePayload } from '../comissao-record.ts';
import { emitirValeColaborador } from '../comissoes.ts';
import { staffPhoneText } from '../registry/staff-texts.ts';
import { StaffPhoto } from '../staff-photo.tsx';
import { refreshAfterAdvance } from './refresh-after-advance.ts';

/** As it is typed. */
export interface AdvanceValues {
  /**
   * Null while the field is empty, which `advanceBody` treats as 0 and therefore refuses.
   */
  valorCentavos: number | null;
  /** yyyy-mm-dd, or empty. */
  data: string;
  /**
   * Kept as text because it is the value of a two-way switch; it becomes a boolean only in the
   * body.
   */
  daGaveta: 'sim' | 'nao';
  /**
   * An empty text is left out of the body instead of being sent as an empty note.
   */
  observacoes: string;
}

/**
 * A function, not a constant, so that each new form gets the current day even when the app has
 * stayed open past midnight.
 */
export const emptyAdvance = (): AdvanceValues => ({
  valorCentavos: null,
  data: todaySaoPaulo(),
  daGaveta: 'nao',
  observacoes: '',
});

/**
 * Builds the body and its errors together for `useForm`. An amount of 12550 centavos becomes 125.5
 * reais. Spreading an empty string adds no key, so an empty note or day is absent from the body.
 */
function advanceBody({ valorCentavos, data, daGaveta, observacoes }: AdvanceValues, colaborador_id: string) {
  const body: ValePayload = {
    colaborador_id,
    valor: (valorCentavos ?? 0) / 100,
    usou_dinheiro_caixa: daGaveta === 'sim',
    ...(observacoes && { observacoes }),
    ...(data && { data_vale: data }),
  };
  // Both the member and an amount above zero are required. The member is no field of this form, so
  // a missing one is reported on the amount, with a message that names both.
  const isComplete = colaborador_id !== '' && body.valor > 0;
  return { body, errors: { valorCentavos: isComplete ? null : 'Preencha colaborador e valor do vale.' } };
}

interface IssueAdvanceFormProps {
  /** Undefined when the list of staff doesn't know the member. */
  colaborador: Colaborador | undefined;
  /**
   * This id is what is sent. `colaborador` serves for display alone, so an advance can be issued
   * for a member whose record is not at hand.
   */
  colaboradorId: string;
  /** What was typed before the form was last left. */
  draft: AdvanceValues;
  /**
   * Called when the form is closed without saving, with the values as they stand, valid or not.
   */
  onLeave: (draft: AdvanceValues) => void;
  onIssued: (vale: ValeColaborador) => void;
}

/**
 * An unknown member shows placeholder texts and does not block the form by itself; an empty id
 * does, when `issue` validates.
 */
export function IssueAdvanceForm({ colaborador, colaboradorId, draft, onLeave, onIssued }: IssueAdvanceFormProps) {
  const form = useForm({
    initial: draft,
    // Closes over the id, so the check and the body follow the member currently given.
    check: (values: AdvanceValues) => advanceBody(values, colaboradorId),
    isQuick: true,
  });
  const saving = useSave();

  // Validation comes first and stops here with a toast, so an incomplete body never reaches the
  // request. After that `useSave` takes over the run, with its messages, refresh and `onSaved`.
  function issue() {
    if (!form.validate((message) => toast.error('Dados inválidos', message))) return;
    void saving.run({
      write: (once) => emitirValeColaborador(once(form.body)),
      success: ['Vale emitido', 'Vale registrado com sucesso.'],
      failure: (error) => toast.error('Erro', refusalMessage(error, 'Não foi possível emitir o vale.')),
      // The promise is dropped on purpose with `void`: this callback returns nothing that a caller
      // could wait for.
      refresh: () => void refreshAfterAdvance(),
      onSaved: onIssued,
    });
  }

  // Closing is ignored while a save is under way, so the form can't be left before its outcome is
  // known. The save button looks at the amount alone; a missing member is caught later by `issue`.
  return (
    <FormModal
      isOpen
      size="md"
      onClose={() => !saving.isSaving && onLeave(form.values)}
      title="Emitir Vale"
      subtitle="Registre um adiantamento para o colaborador"
      headerIcon={<Banknote />}
      saveText="Emitir vale"
      disabled={form.body.valor <= 0}
      loading={saving.isSaving}
      onSave={issue}
    >
      <div ref={form.ref} className="space-y-4">
        <div className="flex items-center gap-3 rounded-card bg-canvas px-4 py-3">
          <StaffPhoto url={colaborador?.url_imagem_perfil} />
          <div className="min-w-0">
            <p className="truncate font-medium">{colaborador?.nome ?? 'Nenhum colaborador selecionado'}</p>
            <p className="truncate text-xs text-ink-muted">{colaborador?.email || 'Sem email'}</p>
            {colaborador?.telefone && <p className="text-xs text-ink-muted">{staffPhoneText(colaborador)}</p>}
          </div>
        </div>
        <div className="grid gap-4 sm:grid-cols-2">
          <Field label="Valor (R$)" required>
            <MoneyField {...form.field('valorCentavos')} />
          </Field>
          <Field label="Data de pagamento">
            <DateField {...form.field('data')} />
          </Field>
        </div>
        <div>
          <p className="mb-1.5 font-medium">Usou dinheiro da gaveta do caixa?</p>
          <ViewSwitch
            label="Usou dinheiro da gaveta do caixa?"
            choices={[
              { value: 'sim', label: 'Sim' },
              { value: 'nao', label: 'Não' },
            ]}
            {...form.field('daGaveta')}
          />
        </div>
        <Field
          label={
            <>
              Observações <span className="font-normal text-ink-muted">(Opcional)</span>
            </>
          }
        >
          <TextArea placeholder="Ex: Vale de transporte referente a esta semana." {...form.text('observacoes')} />
        </Field>
      </div>
    </FormModal>
  );
}
