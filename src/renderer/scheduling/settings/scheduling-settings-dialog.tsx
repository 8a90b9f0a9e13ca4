/*
 * Joins two stored resources, the scheduling settings and the notices, in one form with one save
 * button. Both are read on opening, and the form becomes ready only when both have answered;
 * saving splits it again and writes them one after the other. The tabs for staff, absences and
 * holidays stand outside this form and get nothing from it. Choosing the notices tab reads the
 * notices once more.
 */
import { Settings } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSettingsRead } from '../../settings/frame/use-settings-read.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { configuracoesAgendamentoQuery, salvarConfiguracoesAgendamento } from '../configuracoes-agendamento.ts';
import { normalizeConfiguracoesAgendamento } from '../configuracoes-agendamento-record.ts';
import { notificacoesAgendamentoQuery, salvarNotificacoesAgendamento } from '../notificacoes-agendamento.ts';
import { normalizeNotificacoesAgendamento } from '../notificacoes-agendamento-record.ts';
import { AbsencesTab } from './absences-tab.tsx';
import { GeneralTab } from './general-tab.tsx';
import { HolidaysTab } from './holidays-tab.tsx';
import { NoticesTab } from './notices-tab.tsx';
import { checkSchedulingSettings } from './scheduling-settings-form.ts';
import { StaffTab } from './staff-tab.tsx';

interface SchedulingSettingsDialogProps {
  isOpen: boolean;
  /** Also after a save. */
  onClose: () => void;
}

/** The owner's settings of the appointment book. */
export function SchedulingSettingsDialog({ isOpen, onClose }: SchedulingSettingsDialogProps) {
  // Unmounting while closed drops the form, so each opening starts from the stored values and not
  // from abandoned changes.
  return isOpen && <SchedulingSettings onClose={onClose} />;
}

function SchedulingSettings({ onClose }: { onClose: () => void }) {
  const general = useSettingsRead(configuracoesAgendamentoQuery());
  const notices = useSettingsRead(notificacoesAgendamentoQuery());
  const reads = [general, notices];
  // The normalized defaults only give the form its shape until the answers arrive. Until `isReady`
  // is true the fields are not drawn and saving is disabled, so the defaults cannot overwrite
  // stored settings.
  const form = useForm({
    initial: {
      ...(general.data ?? normalizeConfiguracoesAgendamento()),
      ...(notices.data ?? normalizeNotificacoesAgendamento()),
    },
    isReady: reads.every(({ data }) => data !== undefined),
    check: checkSchedulingSettings,
  });
  const saving = useSave();
  // Keeps the failed reads themselves, because the error state needs their `isFetching` and
  // `retry`.
  const failed = reads.filter(({ hasFailed }) => hasFailed);

  function save() {
    if (!form.validate()) return;
    const { configuracoes, notificacoes } = form.body;
    // Follows the progress of `write`, so that `failure` names the part that did not get stored.
    // It is read only when the error arrives, which is why it is a `let` outside `write`.
    let fallback = 'Não foi possível salvar as configurações de notificações.';
    void saving.run({
      async write() {
        // The order matters: if this call fails, the general settings are not sent at all. If the
        // second one fails, the notices are already stored.
        await salvarNotificacoesAgendamento(notificacoes);
        fallback = 'Não foi possível salvar as configurações.';
        await salvarConfiguracoesAgendamento(configuracoes);
      },
      success: ['Configurações salvas', 'As configurações foram salvas com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', fallback),
      refresh: [configuracoesAgendamentoQuery().queryKey, notificacoesAgendamentoQuery().queryKey],
      onSaved: onClose,
    });
  }

  /** Shows the notices as they are stored, unless something is changed before the answer. */
  async function readNoticesAgain() {
    // The notices as they were when the tab was chosen, to compare with the form once the answer
    // is there.
    const atChoice = form.body.notificacoes;
    // `staleTime: 0` forces a request even when the cached answer still counts as fresh. A failed
    // read gives `{}`, which changes nothing in the form, and no error is shown.
    const stored = await queryClient.fetchQuery({ ...notificacoesAgendamentoQuery(), staleTime: 0 }).catch(() => ({}));
    form.change((now) => {
      // Built by the same function as `atChoice`, so the keys have the same order and the two JSON
      // texts can be compared. If `enviar_apos` was switched during the wait, the texts differ and
      // the answer is dropped.
      const typed = checkSchedulingSettings(now).body.notificacoes;
      return JSON.stringify(typed) === JSON.stringify(atChoice) ? stored : {};
    });
  }

  // Stands in for the two form tabs: the error if a read failed, placeholder rows while one is
  // pending, and `false` once the form is ready, so that `state ||` falls through to the tab. The
  // other three tabs do not wait for it.
  const state =
    failed.length > 0 ? (
      <ErrorState
        title="Não foi possível carregar as configurações."
        retrying={failed.some(({ isFetching }) => isFetching)}
        onRetry={() => {
          // Only the failed reads run again; one that has answered keeps its data.
          for (const { retry } of failed) retry();
        }}
      />
    ) : (
      !form.isReady && <LoadingRows />
    );

  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="lg"
      className="sm:h-dvh sm:max-h-200"
      headerIcon={<Settings />}
      title="Configurações de Agendamento"
      subtitle="Configure as opções de agendamento do sistema"
      saveText="Salvar"
      onSave={save}
      loading={saving.isSaving}
      disabled={!form.isReady}
    >
      <Tabs defaultValue="geral" onValueChange={(tab) => tab === 'notificacoes' && void readNoticesAgain()}>
        <TabList className="mb-4">
          <Tab value="geral">Geral</Tab>
          <Tab value="colaboradores">Colaboradores</Tab>
          <Tab value="ausencias">Ausências</Tab>
          <Tab value="feriados">Feriados</Tab>
          <Tab value="notificacoes">Notificações</Tab>
        </TabList>
        <div ref={form.ref}>
          <TabPanel value="geral">{state || <GeneralTab form={form} />}</TabPanel>
          <TabPanel value="notificacoes">{state || <NoticesTab form={form} />}</TabPanel>
        </div>
        <TabPanel value="colaboradores">
          <StaffTab />
        </TabPanel>
        <TabPanel value="ausencias">
          <AbsencesTab />
        </TabPanel>
        <TabPanel value="feriados">
          <HolidaysTab />
        </TabPanel>
      </Tabs>
    </FormModal>
  );
}
