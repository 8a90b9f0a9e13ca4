/*
 * Shows a switch for each alert that a company can receive, saved as soon as it is turned.
 * useInstantSwitches gives the position of each switch and runs its save; the save sends the flag
 * to the server and then writes it into the cached companies.
 */
import { Bell } from 'lucide-react';
import { toastApiError } from '../../../data/api-error.ts';
import { editarEmpresa, empresaAtualQuery, empresasQuery } from '../../../data/company/empresa.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useInstantSwitches } from '../../../shell/form/use-instant-switches.ts';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useSettingsRead } from '../../frame/use-settings-read.ts';
import { WhenRead } from '../../frame/when-read.tsx';

/**
 * Each flag is the name of a field on the company, used both to read the position and to save it.
 * The const assertion keeps the literal names, so AlertFlag grows with a new entry here.
 */
const alerts = [
  {
    flag: 'receber_relatorios_diarios_vendas',
    label: 'Relatórios diários de vendas',
    hint: 'Receba um resumo diário do seu caixa',
  },
  {
    flag: 'receber_alertas_contas_pagar',
    label: 'Alertas de contas a pagar',
    hint: 'Notifique quando contas estiverem vencendo',
  },
  {
    flag: 'receber_alertas_contas_receber',
    label: 'Alertas de contas a receber',
    hint: 'Notifique quando clientes tiverem parcelas vencidas',
  },
] as const;

type AlertFlag = (typeof alerts)[number]['flag'];

/** What the company sends its owner by itself. */
export function AlertsSection() {
  const read = useSettingsRead(empresaAtualQuery());
  const switches = useInstantSwitches();
  const company = read.data;

  const turn = (companyId: string, flag: AlertFlag, isOn: boolean) =>
    switches.turn(flag, isOn, {
      write: () => saveNotificationPreference(companyId, flag, isOn),
      success: 'Configuração salva',
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Erro ao salvar'),
      refresh: [empresasQuery().queryKey],
    });

  // Only false shows a switch as off: a flag that the company lacks counts as on.
  return (
    <SectionCard icon={Bell} title="Notificações">
      <WhenRead reads={[read]}>
        {company &&
          alerts.map(({ flag, ...texts }) => (
            <SwitchRow
              key={flag}
              {...texts}
              value={switches.position(flag, company[flag] !== false)}
              onValueChange={(isOn) => turn(company.id, flag, isOn)}
            />
          ))}
      </WhenRead>
    </SectionCard>
  );
}

async function saveNotificationPreference(companyId: string, flag: AlertFlag, isOn: boolean): Promise<void> {
  await editarEmpresa(companyId, { [flag]: isOn });
  // Reached only when the server has taken the change, so a refused one leaves the cache as it
  // was. If the companies were never read, the updater returns undefined and nothing is written.
  queryClient.setQueryData(empresasQuery().queryKey, (companies) =>
    companies?.map((company) => (company.id === companyId ? { ...company, [flag]: isOn } : company)),
  );
}
