import { useQuery } from '@tanstack/react-query';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { LoadingRows } from '../../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { atualizarColaborador, colaboradoresQuery, parcelasSalarioQuery } from '../../colaboradores.ts';
import { comissoesKey, totalComissoesAPagarQuery } from '../../comissoes.ts';
import { FormSection } from '../form-section.tsx';
import { TabFooter } from '../tab-footer.tsx';
import { CommissionRulesSection } from './commission-rules-section.tsx';
import { type SalarySchedule, salaryScheduleOf } from './salary-schedule.ts';
import { SalaryScheduleEditor } from './salary-schedule-editor.tsx';
import { saveInstalments } from './save-instalments.ts';
import { checkStaffFinance, shownDefaults, staffFinanceFormOf } from './staff-finance-form.ts';

/** How a member is paid. While commission waits to be paid, its rules are locked. */
export function StaffFinanceTab({ colaborador }: { colaborador: Colaborador }) {
  const { id } = colaborador;
  const { data: pending } = useQuery(totalComissoesAPagarQuery(id));
  const instalments = useQuery(parcelasSalarioQuery(id));
  const saving = useSave();
  // What a save changes is read in several answers, and shows once all of them are there.
  const followsRecord = !saving.isSaving;
  const form = useForm({ initial: staffFinanceFormOf(colaborador), followsRecord, check: checkStaffFinance });
  const salary = useForm({
    initial: { schedule: salaryScheduleOf(colaborador, instalments.data ?? []) },
    isReady: instalments.data !== undefined,
    followsRecord,
    check: (values: { schedule: SalarySchedule }) => ({ body: values.schedule, errors: {} }),
    isQuick: false,
  });

  async function write() {
    // One that could not be read is not on the screen, and stays as it is stored.
    const isNewSchedule =
      salary.isReady && (instalments.data?.length === 0 || Object.keys(salary.changes()).length > 0);
    const { periodicidade, parcelas } = salary.body;
    await form.sendChanges(async (changes) => {
      const fields = {
        ...shownDefaults(colaborador, form.body),
        ...changes,
        ...(isNewSchedule && { pagamento_periodicidade: periodicidade }),
      };
      if (Object.keys(fields).length > 0) await atualizarColaborador(id, fields);
    });
    if (isNewSchedule) {
      await saveInstalments(id, parcelas);
      salary.markSaved();
    }
    form.markSaved();
    // An emptied commission is stored as it was.
    if (form.body.comissao === undefined) form.changeStored({ comissao: staffFinanceFormOf(colaborador).comissao });
  }

  function save() {
    if (!form.validate((message) => toast.error('Erro ao salvar', message))) return;
    void saving.run({
      write,
      success: 'Dados financeiros salvos com sucesso.',
      failure: (error) => toast.error('Erro ao salvar', apiErrorMessage(error)),
      refresh: () =>
        Promise.all(
          [colaboradoresQuery().queryKey, parcelasSalarioQuery(id).queryKey, comissoesKey].map((queryKey) =>
            queryClient.invalidateQueries({ queryKey }),
          ),
        ),
    });
  }

  return (
    <SectionCard title="Financeiro" description="Configure comissão, regras de pagamento e salário.">
      <div ref={form.ref} className="space-y-4">
        <CommissionRulesSection colaboradorId={id} form={form} isLocked={(pending?.total_comissoes ?? 0) > 0} />
        <FormSection title="Carteira">
          <SwitchRow
            label="Liberar carteira (Meus Recebimentos)"
            hint={`Libera o acesso à tela "Meus Recebimentos" (web e app) para este colaborador. Desative para quem não tem salário nem comissão — a tela some do menu.`}
            {...form.field('liberar_carteira')}
          />
        </FormSection>
        <section ref={salary.ref} aria-label="Salário" className="space-y-3">
          <h3 className="font-semibold">Salário</h3>
          {salary.isReady ? (
            <SalaryScheduleEditor {...salary.field('schedule')} />
          ) : instalments.isError ? (
            <ErrorState onRetry={() => instalments.refetch()} retrying={instalments.isFetching} />
          ) : (
            <LoadingRows rows={3} />
          )}
        </section>
      </div>
      <TabFooter>
        <SaveButton loading={saving.isSaving} onSave={save} />
      </TabFooter>
    </SectionCard>
  );
}
