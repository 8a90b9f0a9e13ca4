import { useQuery } from '@tanstack/react-query';
import { Layers } from 'lucide-react';
import { useState } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { matchesSearch } from '../../data/search-text.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { GrupoComponentes } from '../grupo-componentes-record.ts';
import { excluirGrupoComponentes, gruposComponentesQuery } from '../grupos-componentes.ts';
import { refreshProducts } from '../refresh-products.ts';
import {
  ManagerCard,
  ManagerCards,
  ManagerCardsSkeleton,
  ManagerDialog,
  type ManagerDialogProps,
} from '../registries/manager-dialog.tsx';
import { RecordButtons } from '../registries/record-buttons.tsx';
import { ComponentGroupFormDialog } from './component-group-form-dialog.tsx';
import { NeedsServerNotice } from './needs-server-notice.tsx';

export function ComponentGroupsManagerDialog({ isOpen, onClose }: ManagerDialogProps) {
  const [search, setSearch] = useState('');
  const [editing, setEditing] = useState<{ grupo?: GrupoComponentes } | null>(null);
  const [doomed, setDoomed] = useState<GrupoComponentes | null>(null);
  const isOffline = useOfflineMode();
  const query = useQuery({ ...gruposComponentesQuery(), enabled: isOpen && !isOffline });
  const isSearching = search.trim() !== '';
  const shown = query.data?.filter(({ nome, componentes }) =>
    matchesSearch(search, nome, ...componentes.map((componente) => componente.nome)),
  );
  const deleteRows = useDeletion<GrupoComponentes>({
    remove: ({ id }) => excluirGrupoComponentes(id),
    refresh: refreshProducts,
  });

  return (
    <ManagerDialog
      isOpen={isOpen}
      onClose={onClose}
      heading={{ icon: <Layers />, title: 'Gerenciar Componentes' }}
      search={{ placeholder: 'Buscar grupos ou componentes...', value: search, onChange: setSearch }}
      create={{ label: 'Novo Grupo', run: () => setEditing({}) }}
      count={shown && !isOffline ? countText(shown.length, isSearching) : undefined}
    >
      {isOffline ? (
        <NeedsServerNotice />
      ) : (
        <ListStates
          rows={shown}
          query={query}
          skeleton={<ManagerCardsSkeleton />}
          empty={isSearching ? noneFound : noneYet}
        >
          {(grupos) => (
            <ManagerCards>
              {grupos.map((grupo) => (
                <ManagerCard
                  key={grupo.id}
                  name={grupo.nome}
                  buttons={
                    <RecordButtons
                      editLabel="Editar grupo"
                      deleteLabel="Remover grupo"
                      onEdit={() => setEditing({ grupo })}
                      onDelete={() => setDoomed(grupo)}
                    />
                  }
                >
                  <Badge>
                    {grupo.componentes.length} {grupo.componentes.length === 1 ? 'componente' : 'componentes'}
                  </Badge>
                  {!grupo.ativo && <Badge tone="warning">Inativo</Badge>}
                </ManagerCard>
              ))}
            </ManagerCards>
          )}
        </ListStates>
      )}
      <ComponentGroupFormDialog isOpen={editing !== null} {...editing} onClose={() => setEditing(null)} />
      {doomed && (
        <ConfirmDialog
          variant="destructive"
          title="Confirmar exclusão"
          description={`Deseja remover o grupo "${doomed.nome}"? Ele deixará de aparecer nos produtos vinculados.`}
          confirmText="Excluir"
          onConfirm={() =>
            deleteRows([doomed], {
              success: ['Grupo removido', 'O grupo de componentes foi removido com sucesso.'],
              fallback: 'Não foi possível remover o grupo de componentes.',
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
  return `${count} grupo${plural}${isSearching ? ` encontrado${plural}` : ''}`;
}

const noneFound = (
  <EmptyState icon={<Layers />} title="Nenhum grupo encontrado" description="Tente ajustar os termos de busca" />
);
const noneYet = (
  <EmptyState
    icon={<Layers />}
    title="Nenhum grupo de componentes cadastrado"
    description="Crie seu primeiro grupo reutilizável para o delivery"
  />
);
