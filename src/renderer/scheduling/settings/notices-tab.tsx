/*
 * Chooses which automatic messages go out around an appointment: one after booking, and reminders
 * at chosen times before it. Each switch and chip writes to the form shared with the general tab,
 * and the dialog stores them together.
 */
import { withChoice } from '../../settings/notifications/notice-choices.ts';
import { PresetChips } from '../../settings/notifications/preset-chips.tsx';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { APPOINTMENT_REMINDER_MINUTES } from '../notificacoes-agendamento-record.ts';
import type { SchedulingSettingsForm } from './scheduling-settings-form.ts';

/**
 * Needs only `values` and `change` from the form, because no control here is a text field or shows
 * an error.
 */
export function NoticesTab({ form: { values, change } }: { form: FormFields<SchedulingSettingsForm> }) {
  // These three fields are the ones that `checkSchedulingSettings` splits off into the body of the
  // notices.
  const { enviar_apos, avisar_antes, avisar_antes_presets } = values;
  // The reminder times are drawn only while `avisar_antes` is on, but switching it off leaves the
  // chosen ones in the form, and they are still sent on save. Labels change to hours from 60
  // minutes on: 30 reads '30 min' and 120 reads '2h', while a value such as 90 would read '1.5h'.
  // A choice is built from `now`, not from the values of this render, so two quick clicks add up
  // instead of the second one undoing the first.
  return (
    <TitledSection
      title="Notificações"
      description="Configure o envio de mensagens automáticas relacionadas a agendamentos."
    >
      <div className="space-y-3">
        <Switch checked={enviar_apos} onCheckedChange={(enviar_apos) => change({ enviar_apos })}>
          <span>
            <span className="block font-medium">Enviar mensagem após o cliente agendar</span>
            <span className="block text-xs text-ink-muted">
              Envia uma mensagem automática no momento em que o cliente finaliza o agendamento.
            </span>
          </span>
        </Switch>
        <Switch checked={avisar_antes} onCheckedChange={(avisar_antes) => change({ avisar_antes })}>
          <span>
            <span className="block font-medium">Avisar antes do agendamento</span>
            <span className="block text-xs text-ink-muted">
              Envia um aviso ao cliente algum tempo antes do horário agendado.
            </span>
          </span>
        </Switch>
        {avisar_antes && (
          <fieldset className="rounded-card bg-canvas p-4">
            <legend className="sr-only">Quando avisar</legend>
            <p className="font-medium">Quando avisar</p>
            <p className="mb-3 text-ink-muted">Selecione um ou mais tempos antes do agendamento para enviar avisos.</p>
            <PresetChips
              values={APPOINTMENT_REMINDER_MINUTES}
              chosen={avisar_antes_presets}
              label={(minutes) => (minutes < 60 ? `${minutes} min` : `${minutes / 60}h`)}
              onChoose={(minutes, isChosen) =>
                change((now) => ({
                  avisar_antes_presets: withChoice(now.avisar_antes_presets, minutes, isChosen),
                }))
              }
            />
          </fieldset>
        )}
      </div>
    </TitledSection>
  );
}
