import { useQuery } from '@tanstack/react-query';
import { UserRoundCog } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
import { useLocation, useParams } from 'wouter';
import { PageBanner } from '../../shell/page/page-banner.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { repeat, SkeletonBlock, SkeletonCard } from '../../shell/ui/skeleton.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { Colaborador } from '../colaborador-record.ts';
import { colaboradoresQuery } from '../colaboradores.ts';
import { StaffPasswordTab } from './access/staff-password-tab.tsx';
import { StaffPermissionsTab } from './access/staff-permissions-tab.tsx';
import { StaffFinanceTab } from './finance/staff-finance-tab.tsx';
import { StaffWorkingHoursTab } from './hours/staff-working-hours-tab.tsx';
import { StaffDataTab } from './profile/staff-data-tab.tsx';
import { StaffProfileHeader } from './profile/staff-profile-header.tsx';

export function StaffDetailPage() {
  const { id = '' } = useParams();
  const staff = useQuery({ ...colaboradoresQuery(), refetchOnMount: 'always' });
  const colaborador = staff.data?.find((member) => String(member.id) === id);
  // A list from before the member was created says nothing: the page waits for the one that is being read.
  const isGone = !colaborador && staff.isSuccess && !staff.isFetching;
  const [, navigate] = useLocation();
  const leave = () => navigate('/colaboradores');

  useEffect(() => {
    if (isGone) navigate('/colaboradores', { replace: true });
  }, [isGone, navigate]);

  if (colaborador) return <StaffMember key={id} colaborador={colaborador} onBack={leave} />;
  return (
    <PageFrame>
      {staff.isError ? (
        <ErrorState onRetry={() => staff.refetch()} retrying={staff.isFetching} />
      ) : (
        !isGone && <PageSkeleton />
      )}
    </PageFrame>
  );
}

function StaffMember({ colaborador, onBack }: { colaborador: Colaborador; onBack: () => void }) {
  const isNarrow = useMobileViewport();
  const [tab, setTab] = useState('geral');
  const { id, nome, email } = colaborador;

  const tabs: { key: string; label: string; narrowLabel?: string; content: ReactNode }[] = [
    { key: 'geral', label: 'Geral', content: <StaffDataTab colaborador={colaborador} /> },
    { key: 'financeiro', label: 'Financeiro', content: <StaffFinanceTab colaborador={colaborador} /> },
    { key: 'horarios', label: 'Horários', content: <StaffWorkingHoursTab id={id} /> },
    {
      key: 'seguranca',
      label: 'Seguranca',
      narrowLabel: 'Senha',
      content: <StaffPasswordTab id={id} email={email} />,
    },
    { key: 'permissoes', label: 'Permissoes', narrowLabel: 'Acessos', content: <StaffPermissionsTab id={id} /> },
  ];

  return (
    <PageFrame>
      {/* It scrolls away with the profile: a phone has no room for both above what is being edited. */}
      <div className="-mt-4 pb-1 *:mx-0!">
        <PageBanner
          title={nome}
          description="Gerencie as informacoes e permissoes do colaborador"
          icon={UserRoundCog}
          buttonText="Voltar"
          onButtonClick={onBack}
        />
      </div>
      <StaffProfileHeader colaborador={colaborador} />
      <Tabs value={tab} onValueChange={setTab} activationMode="manual" className="flex flex-col gap-4">
        <TabList aria-label="Configurações do colaborador" className="gap-1.5">
          {tabs.map(({ key, label, narrowLabel = label }) => (
            <Tab key={key} value={key} className="bg-surface px-3 shadow-card">
              {isNarrow ? narrowLabel : label}
            </Tab>
          ))}
        </TabList>
        {tabs.map(({ key, content }) => (
          <TabPanel key={key} value={key} tabIndex={-1} className="outline-none">
            {content}
          </TabPanel>
        ))}
      </Tabs>
    </PageFrame>
  );
}

function PageSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse space-y-4">
      {repeat(4, (block) => (
        <SkeletonCard key={block} className="space-y-3">
          <SkeletonBlock className="h-5 w-1/3" />
          <SkeletonBlock className="h-10" />
        </SkeletonCard>
      ))}
    </div>
  );
}
