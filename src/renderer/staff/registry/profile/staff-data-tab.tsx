/*
 * Lets the user edit a member's contact details and address and saves them in one go. The form
 * starts from the record, and checkStaffData turns its text into the body to send and the messages
 * to show. Saving runs in a fixed order: validate, write, mark the form as saved, then reload the
 * staff list. The masks only shape what is displayed while typing, since punctuation is removed
 * again before sending.
 */
import { apiErrorMessage } from '../../../data/api-error.ts';
import { formatCep, formatCpf, formatPhoneBr } from '../../../data/input-masks.ts';
import { queryClient } from '../../../data/query-client.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { atualizarColaborador, colaboradoresQuery } from '../../colaboradores.ts';
import { FormSection } from '../form-section.tsx';
import { TabFooter } from '../tab-footer.tsx';
import { checkStaffData, missingBlockTime, staffDataFormOf } from './staff-data-form.ts';

/** How to reach a member. Name, photo and block have controls of their own. */
export function StaffDataTab({ colaborador }: { colaborador: Colaborador }) {
  // The record passed in sets the initial values, and followsRecord ties the form to it beyond the
  // first render, which matters because each save reloads the list.
  const form = useForm({ initial: staffDataFormOf(colaborador), followsRecord: true, check: checkStaffData });
  const saving = useSave();

  function save() {
    // Nothing is sent while a field is invalid; the callback shows the message in a toast.
    if (!form.validate((message) => toast.error('Erro ao salvar', message))) return;
    void saving.run({
      async write() {
        // The block time is spread in last and adds a key only for a blocked member without one.
        // The clock is read at the moment of saving, not when the tab was drawn.
        await atualizarColaborador(colaborador.id, { ...form.body, ...missingBlockTime(colaborador, new Date()) });
        // Reached only once the update has succeeded, so a refused save leaves the form marked as
        // changed. It also comes before the reload, so the form already counts as saved when the
        // fresh record arrives.
        form.markSaved();
        // Awaited inside the write, so the save isn't finished until the active staff query has
        // been fetched again.
        await queryClient.invalidateQueries(colaboradoresQuery());
      },
      success: 'Dados salvos com sucesso.',
      failure: (error) => toast.error('Erro ao salvar', apiErrorMessage(error)),
    });
  }

  // Only the e-mail and CEP fields show an error, as they are the only ones that checkStaffData
  // can refuse. The UF field corrects its text while it is typed: "spx" becomes "SP".
  return (
    <SectionCard title="Informações" description="Edição simplificada para preenchimento rápido.">
      <div ref={form.ref} className="grid gap-4 xl:grid-cols-2">
        <FormSection title="Contato">
          <Field label="E-mail" error={form.errors.email}>
            <TextField inputMode="email" placeholder="nome@exemplo.com.br" {...form.text('email')} />
          </Field>
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="CPF">
              <MaskedTextField mask={formatCpf} placeholder="000.000.000-00" {...form.field('cpf')} />
            </Field>
            <Field label="Telefone">
              <MaskedTextField mask={formatPhoneBr} placeholder="(11) 91234-5678" {...form.field('telefone')} />
            </Field>
          </div>
        </FormSection>
        <FormSection title="Endereço">
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="Rua">
              <TextField placeholder="Rua e numero" {...form.text('rua')} />
            </Field>
            <Field label="Bairro">
              <TextField placeholder="Bairro" {...form.text('bairro')} />
            </Field>
          </div>
          <div className="grid grid-cols-[1fr_5rem] gap-4 md:grid-cols-[1fr_5rem_9rem]">
            <Field label="Cidade">
              <TextField placeholder="Cidade" {...form.text('cidade')} />
            </Field>
            <Field label="UF">
              <TextField placeholder="UF" {...form.text('estado', (typed) => typed.toUpperCase().slice(0, 2))} />
            </Field>
            <Field label="CEP" error={form.errors.cep} className="max-md:col-span-2">
              <MaskedTextField mask={formatCep} placeholder="00000-000" {...form.field('cep')} />
            </Field>
          </div>
        </FormSection>
      </div>
      <TabFooter>
        <SaveButton loading={saving.isSaving} onSave={save} />
      </TabFooter>
    </SectionCard>
  );
}
