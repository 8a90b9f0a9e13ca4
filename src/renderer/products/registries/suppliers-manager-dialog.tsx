import { useQuery } from '@tanstack/react-query';
import { Truck } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { matchesSearch } from '../../data/search-text.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { Cell, HeadCell, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { Fornecedor } from '../cadastros-record.ts';
import { excluirFornecedor, fornecedoresQuery } from '../fornecedores.ts';
import {
  ManagerCard,
  ManagerCards,
  ManagerCardsSkeleton,
  ManagerDialog,
  type ManagerDialogProps,
} from './manager-dialog.tsx';
import { RecordButtons } from './record-buttons.tsx';
import { refreshRegistry } from './refresh-registry.ts';
import { SupplierFormDialog } from './supplier-form-dialog.tsx';

export function SuppliersManagerDialog({ isOpen, onClose }: ManagerDialogProps) {
  const [search, setSearch] = useState('');
  const [editing, setEditing] = useState<{ fornecedor?: Fornecedor } | null>(null);
  const [doomed, setDoomed] = useState<Fornecedor | null>(null);
  const isPhone = useMobileViewport();
  const query = useQuery({ ...fornecedoresQuery(), enabled: isOpen });
  const shown = query.data?.filter((fornecedor) => isFoundBy(search, fornecedor));
  const deleteRows = useDeletion<Fornecedor>({
    remove: ({ id }) => excluirFornecedor(id),
    refresh: () => refreshRegistry(fornecedoresQuery().queryKey),
  });

  const List = isPhone ? SupplierCards : SupplierTable;
  const buttons = (fornecedor: Fornecedor) => (
    <RecordButtons
      editLabel="Editar fornecedor"
      deleteLabel="Excluir fornecedor"
      onEdit={() => setEditing({ fornecedor })}
      onDelete={() => setDoomed(fornecedor)}
    />
  );

  return (
    <ManagerDialog
      isOpen={isOpen}
      onClose={onClose}
      heading={{
        icon: <Truck />,
        title: 'Fornecedores',
        subtitle: 'Cadastros rápidos para apoiar o fluxo de produtos',
      }}
      search={{ placeholder: 'Buscar por nome, e-mail ou telefone...', value: search, onChange: setSearch }}
      create={{ label: 'Novo fornecedor', run: () => setEditing({}) }}
      count={shown && `${shown.length} fornecedor(es) ${search ? 'encontrado(s)' : 'cadastrado(s)'}`}
    >
      <ListStates
        rows={shown}
        query={query}
        skeleton={isPhone ? <ManagerCardsSkeleton /> : <LoadingRows rows={4} />}
        empty={search ? noneFound : noneYet}
      >
        {(fornecedores) => <List fornecedores={fornecedores} buttons={buttons} />}
      </ListStates>
      <SupplierFormDialog isOpen={editing !== null} {...editing} onClose={() => setEditing(null)} />
      {doomed && (
        <ConfirmDialog
          variant="destructive"
          title="Excluir fornecedor"
          description={`Deseja remover o fornecedor "${doomed.nome}"?`}
          confirmText="Excluir"
          onConfirm={() =>
            deleteRows([doomed], {
              success: ['Fornecedor removido', 'O fornecedor foi removido com sucesso.'],
              fallback: 'Não foi possível remover o fornecedor.',
            })
          }
          onClose={() => setDoomed(null)}
        />
      )}
    </ManagerDialog>
  );
}

function isFoundBy(search: string, { nome, email, telefone, cnpj, vendedor }: Fornecedor): boolean {
  return matchesSearch(search, nome, email, telefone, cnpj, vendedor);
}

interface SupplierListProps {
  fornecedores: readonly Fornecedor[];
  buttons: (fornecedor: Fornecedor) => ReactNode;
}

function SupplierCards({ fornecedores, buttons }: SupplierListProps) {
  return (
    <ManagerCards>
      {fornecedores.map((fornecedor) => (
        <ManagerCard key={fornecedor.id} name={fornecedor.nome} buttons={buttons(fornecedor)}>
          <Contact fornecedor={fornecedor} />
        </ManagerCard>
      ))}
    </ManagerCards>
  );
}

function SupplierTable({ fornecedores, buttons }: SupplierListProps) {
  return (
    <table className="w-full text-sm">
      <TableHead>
        <HeadCell>Fornecedor</HeadCell>
        <HeadCell>Contato</HeadCell>
        <HeadCell>Criado em</HeadCell>
        <HeadCell align="center">Ações</HeadCell>
      </TableHead>
      <tbody>
        {fornecedores.map((fornecedor) => (
          <TableRow key={fornecedor.id}>
            <Cell className="font-medium wrap-anywhere text-ink">{fornecedor.nome}</Cell>
            <Cell className="py-1.5 wrap-anywhere">
              <Contact fornecedor={fornecedor} />
            </Cell>
            <Cell>{fornecedor.criado_em ? formatDateBR(fornecedor.criado_em) : '—'}</Cell>
            <Cell align="center">{buttons(fornecedor)}</Cell>
          </TableRow>
        ))}
      </tbody>
    </table>
  );
}

function Contact({ fornecedor: { email, telefone } }: { fornecedor: Fornecedor }) {
  return (
    <div>
      <p>{email || 'Sem e-mail'}</p>
      <p>{telefone ? writtenPhone(telefone) : 'Sem telefone'}</p>
    </div>
  );
}

const noneFound = (
  <EmptyState icon={<Truck />} title="Nenhum fornecedor encontrado" description="Tente ajustar os termos da busca." />
);
const noneYet = (
  <EmptyState
    icon={<Truck />}
    title="Nenhum fornecedor cadastrado"
    description="Comece criando seu primeiro fornecedor."
  />
);
