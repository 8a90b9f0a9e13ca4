import { useQuery } from '@tanstack/react-query';
import { BadgeCheck, BuildingComplex } from 'lucide-react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresasQuery } from '../../data/company/empresa.ts';
import { currentCompany, type Empresa } from '../../data/company/empresa-record.ts';
import { verificacaoQuery } from '../../data/company/verificacao.ts';
import { isCompanyVerified } from '../../data/company/verificacao-record.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { movimentosCaixaKey, resumoCaixaKey, statusCaixaKey } from '../../sales/caixa.ts';
import { CompanyFormFields } from '../../shell/company/company-form-fields.tsx';
import { useNewLogo } from '../../shell/company/use-new-logo.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { configuracaoFiscalQuery } from '../fiscal/configuracao-fiscal.ts';
import { SettingsForm } from '../frame/settings-form.tsx';
import { useSettingsForm } from '../frame/use-settings-form.ts';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { VerificationButton } from '../verification/verification-button.tsx';
import { CashModeSection } from './cash-mode-section.tsx';
import { checkGeneralForm, generalFormOf } from './general-form.ts';
import { saveCompanyGeneralData } from './save-company-general-data.ts';

export function CompanyGeneralTab() {
  const isOffline = useOfflineMode();
  const companies = useSettingsRead(empresasQuery());
  const fiscal = useSettingsRead({ ...configuracaoFiscalQuery(), enabled: !isOffline });
  const isVerified = isCompanyVerified(useQuery({ ...verificacaoQuery(), enabled: !isOffline }).data);
  const company = companies.data?.length ? currentCompany(companies.data, getCompanyId()) : undefined;
  const logo = useNewLogo();
  const form = useSettingsForm({
    reads: [companies],
    initial: generalFormOf(company, isOffline ? null : fiscal.data?.regime_tributario),
    check: checkGeneralForm,
  });

  const save = (stored: Empresa) =>
    form.save({
      onRefused: () => toast.error('Campos obrigatórios', 'Preencha os dados principais da empresa antes de salvar.'),
      write: () =>
        form.sendChanges((changes) =>
          saveCompanyGeneralData(stored, { changes, shown: form.body, newLogo: logo.file }),
        ),
      success: ['Dados atualizados', 'As informações gerais da empresa foram salvas com sucesso.'],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Não foi possível salvar os dados da empresa.')),
      refresh: refreshCompany,
      onSaved: logo.forget,
    });

  if (companies.data && !company) {
    return (
      <EmptyState
        icon={<BuildingComplex />}
        title="Nenhuma empresa selecionada"
        description="Use o seletor do sidebar para escolher uma empresa."
      />
    );
  }

  return (
    <SettingsForm
      form={form}
      saveLabel="Salvar dados"
      onSave={() => company && save(company)}
      actions={<VerificationButton>{verificationLabel(isVerified, isOffline)}</VerificationButton>}
      failureText="Não foi possível carregar os dados da empresa."
    >
      <SectionCard
        icon={BuildingComplex}
        title="Dados da empresa"
        aside={
          isVerified && (
            <Badge tone="success">
              <BadgeCheck />
              Verificada
            </Badge>
          )
        }
      >
        <CompanyFormFields form={form} company={company} logo={logo} />
      </SectionCard>
      <CashModeSection value={form.values} onChange={form.change} />
    </SettingsForm>
  );
}

function verificationLabel(isVerified: boolean, isOffline: boolean): string {
  if (isVerified) return 'Empresa já verificada';
  return isOffline ? 'Iniciar verificação (offline)' : 'Iniciar verificação';
}

/** Ends when the company has been read again: the saved logo then takes the place of the chosen one. */
function refreshCompany(): Promise<void> {
  for (const queryKey of [configuracaoFiscalQuery().queryKey, statusCaixaKey, movimentosCaixaKey, resumoCaixaKey]) {
    void queryClient.invalidateQueries({ queryKey });
  }
  return queryClient.invalidateQueries(empresasQuery());
}
