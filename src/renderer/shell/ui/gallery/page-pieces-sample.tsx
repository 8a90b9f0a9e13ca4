import { Boxes, FileCode, PackagePlus, Plus, Sheet, UserRound } from 'lucide-react';
import { useState } from 'react';
import { CaixaClosingSkeleton } from '../../page/caixa-closing-skeleton.tsx';
import { PageBanner } from '../../page/page-banner.tsx';
import { PageHeader } from '../../page/page-header.tsx';
import { PageSkeleton } from '../../page/page-skeleton.tsx';
import { SearchFilterBar } from '../../page/search-filter-bar.tsx';
import { type ViewMode, ViewModeToggle } from '../../page/view-mode-toggle.tsx';
import { Button } from '../button.tsx';
import { PillFilter } from '../pill-filter.tsx';
import { PageButton } from '../tables/page-button.tsx';
import { toast } from '../toast.ts';
import { Sample } from './sample.tsx';

export function PagePiecesSample() {
  const [fetching, setFetching] = useState(false);
  const [search, setSearch] = useState('');
  const [status, setStatus] = useState('');
  const [view, setView] = useState<ViewMode>('list');
  const [skeleton, setSkeleton] = useState('table');

  return (
    <>
      <div className="overflow-hidden rounded-card shadow-card">
        <PageHeader
          icon={Boxes}
          title="Produtos"
          subtitle="Gerencie seu catálogo de produtos e estoque"
          isFetching={fetching}
          metrics={[
            { label: 'produtos', value: 248, icon: Boxes },
            { label: 'ativos', value: 30, color: 'green' },
            { label: 'vencidos', value: 0, color: 'red', hidden: true },
          ]}
          actions={
            <>
              <PageButton variant="primary" icon={<Plus />} onClick={() => setFetching(!fetching)}>
                Novo Produto
              </PageButton>
              <PageButton icon={<PackagePlus />}>Novo Combo</PageButton>
              <PageButton icon={<FileCode />}>Importar XML</PageButton>
              <PageButton icon={<Sheet />}>Importar Planilha</PageButton>
            </>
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
      <Sample title="Busca, filtros e visualização" className="">
        <SearchFilterBar
          searchPlaceholder="Buscar clientes..."
          searchValue={search}
          onSearchChange={setSearch}
          selects={[{ value: status, onValueChange: setStatus, placeholder: 'Todos os status', options: statuses }]}
        />
        <ViewModeToggle viewMode={view} onViewModeChange={setView} className="mt-3" />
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

const statuses = [
  { value: 'ativa', label: 'Ativa' },
  { value: 'inativa', label: 'Inativa' },
];

const skeletons = ['cards', 'table', 'charts', 'mixed', 'caixa'].map((value) => ({ value, label: value }));
