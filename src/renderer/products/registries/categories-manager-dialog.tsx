import { useQuery } from '@tanstack/react-query';
import { FolderOpen } from 'lucide-react';
import { useState } from 'react';
import { parseDateValue } from '../../data/dates.ts';
import { matchesSearch } from '../../data/search-text.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { Categoria } from '../cadastros-record.ts';
import { categoriasKey, categoriasQuery, excluirCategoria } from '../categorias.ts';
import { CategoryFormDialog } from './category-form-dialog.tsx';
import {
  ManagerCard,
  ManagerCards,
  ManagerCardsSkeleton,
  ManagerDialog,
  type ManagerDialogProps,
} from './manager-dialog.tsx';
import { RecordButtons } from './record-buttons.tsx';
import { refreshRegistry } from './refresh-registry.ts';

export function CategoriesManagerDialog({ isOpen, onClose }: ManagerDialogProps) {
  const [search, setSearch] = useState('');
  const [editing, setEditing] = useState<{ categoria?: Categoria } | null>(null);
  const [doomed, setDoomed] = useState<Categoria | null>(null);
  const query = useQuery({ ...categoriasQuery('produto'), enabled: isOpen });
  const shown = query.data?.filter(({ descricao }) => matchesSearch(search, descricao));
  const deleteRows = useDeletion<Categoria>({
    remove: ({ id }) => excluirCategoria(id),
    refresh: () => refreshRegistry(categoriasKey),
  });

  return (
    <ManagerDialog
      isOpen={isOpen}
      onClose={onClose}
      heading={{ icon: <FolderOpen />, title: 'Gerenciar Categorias' }}
      search={{ placeholder: 'Buscar categorias...', value: search, onChange: setSearch }}
      create={{ label: 'Nova Categoria', run: () => setEditing({}) }}
      count={shown && countText(shown.length, search !== '')}
    >
      <ListStates rows={shown} query={query} skeleton={<ManagerCardsSkeleton />} empty={search ? noneFound : noneYet}>
        {(categorias) => (
          <ManagerCards>
            {categorias.map((categoria) => (
              <ManagerCard
                key={categoria.id}
                name={categoria.descricao}
                buttons={
                  <RecordButtons
                    editLabel="Editar categoria"
                    deleteLabel="Excluir categoria"
                    onEdit={() => setEditing({ categoria })}
                    onDelete={() => setDoomed(categoria)}
                  />
                }
              >
                {Boolean(categoria.ordem_delivery) && (
                  <Badge tone="violet" title={`Posição ${categoria.ordem_delivery}° de exibição`}>
                    {categoria.ordem_delivery}°
                  </Badge>
                )}
                {parseDateValue(categoria.criado_em)?.toLocaleDateString('pt-BR', dayWithMonthName)}
              </ManagerCard>
            ))}
          </ManagerCards>
        )}
      </ListStates>
      <CategoryFormDialog
        isOpen={editing !== null}
        {...editing}
        todasCategorias={query.data}
        onClose={() => setEditing(null)}
      />
      {doomed && (
        <ConfirmDialog
          variant="destructive"
          title="Confirmar exclusão"
          description={`Deseja remover a categoria "${doomed.descricao}"? Esta ação não pode ser desfeita.`}
          confirmText="Excluir"
          onConfirm={() =>
            deleteRows([doomed], {
              success: ['Categoria removida', 'Categoria removida com sucesso.'],
              fallback: 'Não foi possível remover a categoria.',
            })
          }
          onClose={() => setDoomed(null)}
        />
      )}
    </ManagerDialog>
  );
}

function countText(count: number, isSearching: boolean): string {
  const plural = count === 1 ? '' : 's';
  return `${count} categoria${plural}${isSearching ? ` encontrada${plural}` : ''}`;
}

const dayWithMonthName = { day: '2-digit', month: 'short', year: 'numeric' } as const;

const noneFound = (
  <EmptyState
    icon={<FolderOpen />}
    title="Nenhuma categoria encontrada"
    description="Tente ajustar os termos de busca"
  />
);
const noneYet = (
  <EmptyState
    icon={<FolderOpen />}
    title="Nenhuma categoria cadastrada"
    description="Comece criando sua primeira categoria"
  />
);
