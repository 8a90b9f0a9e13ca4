import { useQuery } from '@tanstack/react-query';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { LoadingRows } from '../../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { horariosTrabalhoColaboradorQuery, salvarHorariosTrabalhoColaborador } from '../../colaboradores.ts';
import { DIAS_SEMANA_TRABALHO } from '../../horario-trabalho-record.ts';
import { TabFooter } from '../tab-footer.tsx';
import { WorkingDayRow } from './working-day-row.tsx';
import { checkWorkingWeek, workingWeekOf } from './working-week.ts';

export function StaffWorkingHoursTab({ id }: { id: string }) {
  const hoursQuery = horariosTrabalhoColaboradorQuery(id);
  const hours = useQuery(hoursQuery);
  const form = useForm({
    initial: workingWeekOf(hours.data ?? []),
    isReady: hours.data !== undefined,
    followsRecord: true,
    check: checkWorkingWeek,
  });
  const saving = useSave();
  const activeDays = form.body.filter(({ ativo }) => ativo).length;

  function save() {
    if (!form.validate()) return;
    void saving.run({
      async write() {
        await salvarHorariosTrabalhoColaborador(id, form.body);
        form.markSaved();
        await queryClient.invalidateQueries(hoursQuery);
      },
      success: 'Horários salvos com sucesso.',
      failure: (error) => toast.error('Erro ao salvar horários', apiErrorMessage(error, 'Tente novamente.')),
    });
  }

  return (
    <SectionCard
      title="Horários de trabalho"
      description={`Dias ativos: ${activeDays} de 7. Defina jornada e intervalo de almoço por dia.`}
    >
      {form.isReady ? (
        <div ref={form.ref} className="divide-y divide-line">
          {DIAS_SEMANA_TRABALHO.map(({ key, label }) => (
            <WorkingDayRow key={key} label={label} day={form.values[key]} onChange={form.field(key).onValueChange} />
          ))}
        </div>
      ) : hours.isError ? (
        <ErrorState onRetry={() => hours.refetch()} retrying={hours.isFetching} />
      ) : (
        <LoadingRows rows={4} />
      )}
      <TabFooter>
        <SaveButton disabled={!form.isReady} loading={saving.isSaving} onSave={save}>
          Salvar horários
        </SaveButton>
      </TabFooter>
    </SectionCard>
  );
}
