import { Globe, ShieldCheck, Store } from 'lucide-react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { verificacaoQuery } from '../../data/company/verificacao.ts';
import { isCompanyVerified } from '../../data/company/verificacao-record.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { SettingsForm } from '../frame/settings-form.tsx';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { WhenRead } from '../frame/when-read.tsx';
import { VerificationButton } from '../verification/verification-button.tsx';
import { InStoreMethodCard, OnlineMethodCard } from './payment-method-cards.tsx';
import { activeCountText, isActive, methodsByPlace } from './payment-method-rules.ts';
import { type PaymentMethodsTab, usePaymentMethodsSettings } from './use-payment-methods-settings.ts';

export function PaymentMethodsSettings() {
  const tab = usePaymentMethodsSettings();
  const verification = useSettingsRead(verificacaoQuery());
  const isVerified = isCompanyVerified(verification.data);
  const { inStore, online } = methodsByPlace(tab.list.data ?? []);

  return (
    <SettingsForm
      form={tab.form}
      saveLabel="Salvar alterações"
      onSave={tab.saveAllFees}
      failureText="Falha ao carregar métodos de pagamento"
    >
      <SectionCard
        icon={Store}
        title="Meios de pagamento"
        aside={<Badge>{activeCountText(inStore.filter(isActive).length)}</Badge>}
      >
        {inStore.length === 0 ? (
          <EmptyState icon={<Store />} title="Nenhum método configurado" />
        ) : (
          <div className={gridClasses}>
            {inStore.map((method) => (
              <InStoreMethodCard key={method.id} method={method} tab={tab} />
            ))}
          </div>
        )}
      </SectionCard>

      <SectionCard
        icon={Globe}
        title="Pagamentos online"
        aside={isVerified && <Badge>{activeCountText(online.filter((method) => method.ativo_online).length)}</Badge>}
      >
        {online.length === 0 ? (
          <EmptyState icon={<Globe />} title="Nenhum meio online disponível para esta empresa" />
        ) : (
          <WhenRead reads={[verification]} failureText="Não foi possível consultar a verificação da empresa.">
            {isVerified ? (
              <OnlineMethods methods={online} tab={tab} />
            ) : (
              <VerificationPrompt hasStarted={Boolean(verification.data?.iniciado_em)} />
            )}
          </WhenRead>
        )}
      </SectionCard>
    </SettingsForm>
  );
}

const gridClasses = 'grid grid-cols-[repeat(auto-fill,minmax(min(19rem,100%),1fr))] gap-3';

function OnlineMethods({ methods, tab }: { methods: FormaPagamento[]; tab: PaymentMethodsTab }) {
  return (
    <>
      <p className="text-ink-muted">
        As taxas exibidas são informativas. O Tolvarin salva a taxa real do gateway em cada venda.
      </p>
      <div className={gridClasses}>
        {methods.map((method) => (
          <OnlineMethodCard key={method.id} method={method} tab={tab} />
        ))}
      </div>
    </>
  );
}

function VerificationPrompt({ hasStarted }: { hasStarted: boolean }) {
  return (
    <EmptyState
      icon={<ShieldCheck />}
      title={hasStarted ? 'Continue a verificação da empresa' : 'Verificação necessária'}
      description="Conclua a verificação da empresa para liberar os pagamentos online."
    >
      <VerificationButton>{hasStarted ? 'Continuar verificação' : 'Iniciar verificação'}</VerificationButton>
    </EmptyState>
  );
}
