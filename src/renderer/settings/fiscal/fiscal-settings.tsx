/*
 * Reads the company, picks a setup wizard by its `tipo_cupom` and hands it the stored fiscal
 * configuration. The choice waits for the company's data, and a type without a wizard ends in an
 * empty state.
 */
import { FileText } from 'lucide-react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { WhenRead } from '../frame/when-read.tsx';
import { configuracaoFiscalQuery } from './configuracao-fiscal.ts';
import { FISCAL_DOCUMENT_TYPES } from './configuracao-fiscal-record.ts';
import { FiscalSetupWizard } from './goods/fiscal-setup-wizard.tsx';
import { NfseSetupWizard } from './services/nfse-setup-wizard.tsx';
import { LOAD_FAILURE } from './wizard/fiscal-setup.ts';

/** The fiscal tab: the wizard for the kind of note that the company issues. */
export function FiscalSettings() {
  const company = useSettingsRead(empresaAtualQuery());
  return (
    <WhenRead reads={[company]} failureText={LOAD_FAILURE}>
      {company.data && <ChosenWizard company={company.data} />}
    </WhenRead>
  );
}

function ChosenWizard({ company }: { company: Empresa }) {
  // This hook has to stay above the early return, because React needs the same hooks on each
  // render.
  const configuration = useSettingsRead(configuracaoFiscalQuery());
  const tipo = company.tipo_cupom ?? '';
  const Wizard = wizards[tipo];
  if (!Wizard) return <NothingToSetUp tipo={tipo} />;

  // A null configuration reaches the wizard as `{}`, where each field counts as not stored.
  return (
    <WhenRead reads={[configuration]} loadingText="Carregando configuração fiscal..." failureText={LOAD_FAILURE}>
      <Wizard company={company} stored={configuration.data ?? {}} />
    </WhenRead>
  );
}

/**
 * `nfce_nfe` has no title in `FISCAL_DOCUMENT_TYPES`, which does no harm: titles are looked up
 * just for types that are missing here.
 */
const wizards: Partial<Record<string, typeof FiscalSetupWizard>> = {
  nfce: FiscalSetupWizard,
  sat: FiscalSetupWizard,
  nfe: FiscalSetupWizard,
  nfce_nfe: FiscalSetupWizard,
  nfse: NfseSetupWizard,
};

function NothingToSetUp({ tipo }: { tipo: string }) {
  // Of the titled types only `nao_fiscal` lacks a wizard, so it alone shows its title here; an
  // unset type finds none.
  const known = FISCAL_DOCUMENT_TYPES[tipo];
  return (
    <EmptyState
      icon={<FileText />}
      title={known ? `Modo atual: ${known.title}` : 'Tipo de nota não configurado'}
      description={
        tipo === 'nao_fiscal'
          ? 'Você está usando modo não-fiscal. Para emitir notas eletrônicas, altere o tipo em Regras de Vendas.'
          : 'Defina o tipo de documento fiscal em Regras de Vendas para acessar as configurações.'
      }
    />
  );
}
