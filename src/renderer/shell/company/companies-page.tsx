/*
 * Draws the list of companies, narrowed by a search text, with a form for changing one of them.
 * The page holds the search text and which company is being edited; the list gets the text and
 * hands a company back up when its edit button is pressed. The companies come from a shared query,
 * and deleting one refreshes that query instead of touching the list directly.
 */
import { useQuery } from '@tanstack/react-query';
import { BuildingComplex } from 'lucide-react';
import { useState } from 'react';
import { empresasQuery, excluirEmpresa } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { useSave } from '../form/use-save.ts';
import { ListStates } from '../page/list-states.tsx';
import { PageBanner } from '../page/page-banner.tsx';
import { PageFrame } from '../page/page-frame.tsx';
import { SearchFilterBar } from '../page/search-filter-bar.tsx';
import { EmptyState } from '../ui/empty-state.tsx';
import { repeat, SkeletonBlock } from '../ui/skeleton.tsx';
import { usePermissions } from '../use-permissions.ts';
import { CompanyCard, CompanyCardActions } from './company-card.tsx';
import { CompanyFormModal } from './company-form-modal.tsx';
import { matchingCompanies } from './company-search.ts';

/** The companies and branches that the user can reach. New ones begin in the sidebar. */
export function CompaniesPage() {
  const [search, setSearch] = useState('');
  // Stays set after the form closes. That does no harm: the closed form draws nothing, and `edit`
  // sets the company anew before it opens.
  const [edited, setEdited] = useState<Empresa | null>(null);
  const [isFormOpen, setIsFormOpen] = useState(false);

  // The one place that opens the form here, so on this page the form has a company to change and
  // never starts empty.
  function edit(company: Empresa) {
    setEdited(company);
    setIsFormOpen(true);
  }

  return (
    <PageFrame
      header={
        <PageBanner title="Empresas" description="Gerencie as empresas e filiais do sistema" icon={BuildingComplex} />
      }
      filters={
        <SearchFilterBar
          searchPlaceholder="Buscar empresas por nome ou CNPJ..."
          searchValue={search}
          onSearchChange={setSearch}
        />
      }
    >
      <Companies search={search} onEdit={edit} />
      <CompanyFormModal isOpen={isFormOpen} onClose={() => setIsFormOpen(false)} company={edited} />
    </PageFrame>
  );
}

/**
 * Takes the search text as a prop, since the search bar stands outside the list, in the frame's
 * filters. Edit and delete buttons are drawn only for an owner; for others the card gets `false`
 * as its children and ends without a footer.
 */
function Companies({ search, onEdit }: { search: string; onEdit: (company: Empresa) => void }) {
  const query = useQuery(empresasQuery());
  const deletion = useSave();
  const { isProprietario } = usePermissions();

  function remove(id: string) {
    // One `useSave` serves all the cards, so the run is told by `row` which company it is about.
    void deletion.run({
      row: id,
      write: () => excluirEmpresa(id),
      success: ['Empresa removida', 'Empresa excluida com sucesso.'],
      refresh: [empresasQuery().queryKey],
    });
  }

  // Until the query has data, `rows` is undefined and not an empty list, so that loading can be
  // told from having no company.
  return (
    <ListStates
      rows={query.data && matchingCompanies(query.data, search)}
      query={query}
      skeleton={skeleton}
      empty={noCompany}
    >
      {(companies) => (
        <div className={gridClasses}>
          {companies.map((company) => (
            <CompanyCard key={company.id} company={company}>
              {isProprietario && (
                <CompanyCardActions
                  company={company}
                  onEdit={() => onEdit(company)}
                  onDelete={() => remove(company.id)}
                />
              )}
            </CompanyCard>
          ))}
        </div>
      )}
    </ListStates>
  );
}

/**
 * Shared with the skeleton, so that the cards take the same columns as the blocks they replace.
 */
const gridClasses = 'grid gap-4 lg:grid-cols-2 2xl:grid-cols-3';

const skeleton = (
  <div className={gridClasses}>
    {repeat(2, (card) => (
      <SkeletonBlock key={card} className="h-96 animate-pulse rounded-card" />
    ))}
  </div>
);

const noCompany = (
  <EmptyState
    icon={<BuildingComplex />}
    title="Nenhuma empresa cadastrada"
    description="Use o sidebar para criar uma nova empresa."
  />
);
