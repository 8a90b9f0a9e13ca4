/*
 * Shows the larger pieces of a page outside a real one: a header with metrics, a banner, a link to
 * the model list page and the skeletons of pages still loading. Two local states drive it, one for
 * the header's fetching mark and one for the skeleton on view. Nothing is loaded here.
 */
import { Plus, UserRound, Wrench } from 'lucide-react';
import { useState } from 'react';
import { Link } from 'wouter';
import { CaixaClosingSkeleton } from '../../page/caixa-closing-skeleton.tsx';
import { PageBanner } from '../../page/page-banner.tsx';
import { PageButton } from '../../page/page-button.tsx';
import { PageHeader } from '../../page/page-header.tsx';
import { PageSkeleton } from '../../page/page-skeleton.tsx';
import { Button } from '../button.tsx';
import { buttonClasses } from '../button-classes.ts';
import { PillFilter } from '../pill-filter.tsx';
import { toast } from '../toast.ts';
import { Sample } from './sample.tsx';

export function PagePiecesSample() {
  // The header's button flips this, so the fetching mark stays until the button is pressed again.
  const [fetching, setFetching] = useState(false);
  // Must be one of the values in skeletons below, or the filter would start with no choice that
  // matches.
  const [skeleton, setSkeleton] = useState('table');

  return (
    <>
      <div className="overflow-hidden rounded-card shadow-card">
        <PageHeader
          icon={Wrench}
          title="Ordens de Serviço"
          subtitle="Acompanhe os serviços da entrada à entrega"
          isFetching={fetching}
          metrics={[
            { label: 'ordens', value: 248, icon: Wrench },
            { label: 'em andamento', value: 30, color: 'blue' },
            { label: 'aguardando peças', value: 4, color: 'orange' },
            { label: 'atrasadas', value: 2, color: 'red' },
          ]}
          actions={
            <PageButton variant="primary" icon={<Plus />} onClick={() => setFetching(!fetching)}>
              Nova Ordem
            </PageButton>
          }
        />
      </div>
      <PageBanner
        icon={UserRound}
        title="Marina Duarte"
        description="Gerencie as informacoes e permissoes do colaborador"
        backButton={{ label: 'Voltar', onClick: () => toast.info('Voltar') }}
        buttonText="Nova Empresa"
        buttonIcon={Plus}
        onButtonClick={() => toast.info('Nova empresa')}
        buttonDisabled
        buttonDisabledReason="Seu plano permite uma empresa"
        additionalButtons={<Button>Exportar</Button>}
      />
      <Sample title="Página de lista" className="">
        <Link href="/controles/lista" className={buttonClasses('secondary', 'md')}>
          Abrir o modelo (pede login)
        </Link>
      </Sample>
      <Sample title="Página a caminho" className="">
        <PillFilter label="Conteúdo" choices={skeletons} value={skeleton} onValueChange={setSkeleton} />
        <div className="mt-4 h-96 overflow-hidden rounded-card bg-canvas">
          {skeleton === 'caixa' ? (
            <CaixaClosingSkeleton />
          ) : (
            <PageSkeleton contentType={skeleton as 'cards'} showFilterBar showTabs />
          )}
        </div>
      </Sample>
    </>
  );
}

/**
 * 'caixa' has a component of its own; the other four go to PageSkeleton as its contentType. The
 * cast to 'cards' up there only quiets the type checker, and 'charts' still arrives as 'charts'. A
 * name added here therefore reaches PageSkeleton unless it gets its own branch.
 */
const skeletons = ['cards', 'table', 'charts', 'mixed', 'caixa'].map((value) => ({ value, label: value }));
