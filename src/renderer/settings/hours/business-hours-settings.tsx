import { Clock } from 'lucide-react';
import { empresasQuery } from '../../data/company/empresa.ts';
import { horariosFuncionamentoQuery, salvarHorariosFuncionamento } from '../../data/company/horarios-funcionamento.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { SettingsForm } from '../frame/settings-form.tsx';
import { withShownDefaults } from '../frame/shown-defaults.ts';
import { useSettingsForm } from '../frame/use-settings-form.ts';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { BusinessHoursDayRow } from './business-hours-day-row.tsx';
import { BUSINESS_WEEKDAYS, businessWeekRows } from './business-hours-rules.ts';
import { businessWeekQuery } from './business-week.ts';
import { WeekSummary } from './week-summary.tsx';

export function BusinessHoursSettings() {
  const stored = useSettingsRead(businessWeekQuery());
  const form = useSettingsForm({
    reads: [stored],
    initial: stored.data ?? {},
    check: (week) => ({ body: businessWeekRows(week, getCompanyId()), errors: {} }),
  });

  const saveBusinessHours = () =>
    form.save({
      write: () =>
        form.sendChanges(async (changes) => {
          const days = await withShownDefaults(changes, form.body, stored.data, () =>
            queryClient.fetchQuery({ ...businessWeekQuery(), staleTime: 0 }),
          );
          return salvarHorariosFuncionamento(Object.values(days));
        }),
      success: ['Sucesso', 'Horários salvos com sucesso!'],
      failure: () => toast.error('Erro', 'Erro ao salvar horários'),
      refresh: [horariosFuncionamentoQuery().queryKey, empresasQuery().queryKey],
    });

  return (
    <SettingsForm
      form={form}
      saveLabel="Salvar Horários"
      onSave={saveBusinessHours}
      loadingText="Carregando horários..."
      failureText="Erro ao buscar horários de funcionamento."
    >
      <div className="grid gap-4 xl:grid-cols-[1fr_18rem]">
        <SectionCard
          icon={Clock}
          title="Horário de Funcionamento"
          description="Configure os horários de cada dia da semana"
        >
          <div className="divide-y divide-line">
            {BUSINESS_WEEKDAYS.map(({ key, label }) => (
              <BusinessHoursDayRow
                key={key}
                label={label}
                day={form.values[key]}
                onChange={(changes) => form.change((week) => ({ [key]: { ...week[key], ...changes } }))}
              />
            ))}
          </div>
        </SectionCard>
        <WeekSummary week={form.values} />
      </div>
      <Notice className="font-normal">
        Os horários de funcionamento são usados para exibir a disponibilidade no <b>agendamento online</b> e no{' '}
        <b>delivery</b>. Lembre-se de salvar após qualquer alteração.
      </Notice>
    </SettingsForm>
  );
}
