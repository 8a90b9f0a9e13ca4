import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { BuildingComplex } from 'lucide-react';
import { useState } from 'react';
import { refusalMessage, toastApiError } from '../../data/api-error.ts';
import { editarEmpresa, empresasQuery, excluirEmpresa } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { AppSidebar } from '../app-sidebar.tsx';
import { PageBanner } from '../page/page-banner.tsx';
import { SearchFilterBar } from '../page/search-filter-bar.tsx';
import { EmptyState } from '../ui/empty-state.tsx';
import { ErrorState } from '../ui/error-state.tsx';
import { repeat, SkeletonBlock } from '../ui/skeleton.tsx';
import { toast } from '../ui/toast.ts';
import { CompanyCard } from './company-card.tsx';
import { CompanyFormModal } from './company-form-modal.tsx';
import { matchingCompanies } from './company-search.ts';

/** The companies and branches that the user can reach. New ones begin in the sidebar. */
export function CompaniesPage() {
  const [search, setSearch] = useState('');
  const [edited, setEdited] = useState<Empresa | null>(null);
  const [isFormOpen, setIsFormOpen] = useState(false);
  const save = useSavedCompany();

  function edit(company: Empresa) {
    setEdited(company);
    setIsFormOpen(true);
  }

  return (
    <div className="flex">
      <AppSidebar />
      <main className="min-w-0 flex-1 space-y-4 p-4 md:p-6">
        <PageBanner title="Empresas" description="Gerencie as empresas e filiais do sistema" icon={BuildingComplex} />
        <SearchFilterBar
          searchPlaceholder="Buscar empresas por nome ou CNPJ..."
          searchValue={search}
          onSearchChange={setSearch}
        />
        <div className="grid gap-4 lg:grid-cols-2 2xl:grid-cols-3">
          <Companies search={search} onEdit={edit} />
        </div>
      </main>
      <CompanyFormModal
        isOpen={isFormOpen}
        onClose={() => setIsFormOpen(false)}
        company={edited}
        onSubmit={(changes) => {
          setIsFormOpen(false);
          if (edited) save({ id: edited.id, changes });
        }}
      />
    </div>
  );
}

function Companies({ search, onEdit }: { search: string; onEdit: (company: Empresa) => void }) {
  const { data: companies, isError, isFetching, refetch } = useQuery(empresasQuery());
  const remove = useRemovedCompany();

  if (!companies) {
    if (!isError) return repeat(2, (card) => <SkeletonBlock key={card} className="h-96 animate-pulse rounded-card" />);
    return (
      <div className="col-span-full">
        <ErrorState onRetry={refetch} retrying={isFetching} />
      </div>
    );
  }

  const shown = matchingCompanies(companies, search);
  if (shown.length === 0) {
    return (
      <div className="col-span-full">
        <EmptyState
          icon={<BuildingComplex />}
          title="Nenhuma empresa cadastrada"
          description="Use o sidebar para criar uma nova empresa."
        />
      </div>
    );
  }
  return shown.map((company) => (
    <CompanyCard
      key={company.id}
      company={company}
      onEdit={() => onEdit(company)}
      onDelete={() => remove(company.id)}
    />
  ));
}

function useSavedCompany() {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: ({ id, changes }: { id: string; changes: Partial<Empresa> }) => editarEmpresa(id, changes),
    onSuccess: () => {
      toast.success('Empresa atualizada', 'Empresa atualizada com sucesso.');
      return queryClient.invalidateQueries(empresasQuery());
    },
    onError: (error) => toast.error('Erro', refusalMessage(error, 'Não foi possível salvar a empresa.')),
  }).mutate;
}

function useRemovedCompany() {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: excluirEmpresa,
    onSuccess: () => {
      toast.success('Empresa removida', 'Empresa excluida com sucesso.');
      return queryClient.invalidateQueries(empresasQuery());
    },
    onError: (error) => toastApiError(toast.error, error),
  }).mutate;
}
