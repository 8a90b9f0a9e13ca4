import { Settings } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import {
  horariosFuncionamentoQuery,
  salvarHorariosFuncionamento,
} from '../../../data/company/horarios-funcionamento.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useSettingsRead } from '../../../settings/frame/use-settings-read.ts';
import { WhenRead } from '../../../settings/frame/when-read.tsx';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Tab, TabList, TabPanel, Tabs } from '../../../shell/ui/tabs.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { DeliveryCoverUploader } from './delivery-cover-uploader.tsx';
import { DeliveryGeneralTab } from './delivery-general-tab.tsx';
import { DeliveryHoursTab } from './delivery-hours-tab.tsx';
import { deliverySettingsQuery, salvarConfiguracoesDelivery } from './delivery-settings.ts';
import { changedBusinessHours, checkDeliverySettings, deliverySettingsFormOf } from './delivery-settings-form.ts';

interface DeliverySettingsDialogProps {
  isOpen: boolean;
  onClose: () => void;
}

/** The storefront's settings, with the company's business hours. */
export function DeliverySettingsDialog({ isOpen, onClose }: DeliverySettingsDialogProps) {
  return isOpen && <OpenSettings onClose={onClose} />;
}

function OpenSettings({ onClose }: { onClose: () => void }) {
  const settings = useSettingsRead(deliverySettingsQuery());
  const hours = useSettingsRead(horariosFuncionamentoQuery());
  const form = useForm({
    initial: deliverySettingsFormOf(settings.data, hours.data),
    isReady: settings.data !== undefined,
    followsRecord: true,
    check: checkDeliverySettings,
  });
  const [tab, setTab] = useState('geral');
  const saving = useSave();

  function save() {
    if (!form.validate()) return;
    void saving.run({
      async write() {
        // Hours that could not be read are not on the screen either.
        if (hours.data) await salvarHorariosFuncionamento(changedBusinessHours(form.values, hours.data));
        await salvarConfiguracoesDelivery(form.body);
      },
      success: ['Configurações salvas', 'Configurações do delivery atualizadas com sucesso.'],
      failure: (error) => toast.error('Erro ao salvar', apiErrorMessage(error, 'Erro ao salvar configurações')),
      refresh: [deliverySettingsQuery().queryKey, horariosFuncionamentoQuery().queryKey],
      onSaved: onClose,
    });
  }

  return (
    <Tabs value={tab} onValueChange={setTab} className="contents">
      <FormModal
        isOpen
        size="md"
        headerIcon={<Settings />}
        title="Configurações do Delivery"
        subtitle="Configurações gerais e horários de funcionamento"
        headerExtra={
          <TabList aria-label="Configurações do Delivery">
            <Tab value="geral">Geral</Tab>
            <Tab value="horarios">Horário de Funcionamento</Tab>
          </TabList>
        }
        disabled={!form.isReady}
        loading={saving.isSaving}
        onSave={save}
        onClose={onClose}
      >
        <div ref={form.ref}>
          <TabPanel value="geral">
            <WhenRead reads={[settings]}>
              <DeliveryGeneralTab
                form={form}
                capa={
                  <DeliveryCoverUploader
                    urlAtual={settings.data?.url_capa}
                    onSalvo={() => queryClient.invalidateQueries(deliverySettingsQuery())}
                  />
                }
              />
            </WhenRead>
          </TabPanel>
          <TabPanel value="horarios">
            <WhenRead reads={[hours]} failureText="Erro ao buscar horários de funcionamento.">
              <DeliveryHoursTab form={form} />
            </WhenRead>
          </TabPanel>
        </div>
      </FormModal>
    </Tabs>
  );
}
