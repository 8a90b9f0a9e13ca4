import { LoaderCircle, Plus, Search, UserPlus, UserRoundSearch, Users } from 'lucide-react';
import type { Ref } from 'react';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { Cliente } from '../cliente-record.ts';
import { CustomerOption } from './customer-option.tsx';
import { countLine } from './picker-texts.ts';
import type { CustomerSearch } from './use-customer-search.ts';

interface CustomerSearchStepProps {
  search: CustomerSearch;
  fieldRef: Ref<HTMLInputElement>;
  onPick: (cliente: Cliente) => void;
  onCreate?: () => void;
  onClose: () => void;
}

export function CustomerSearchStep({ search, fieldRef, onPick, onCreate, onClose }: CustomerSearchStepProps) {
  const hasRows = search.rows.length > 0;
  const foundNobody = search.term !== '' && search.query.data?.length === 0;
  return (
    <>
      <div className="px-5 pt-5">
        <TextField
          ref={fieldRef}
          {...typedByHand}
          {...search.list.field}
          aria-label="Nome, CPF ou telefone"
          placeholder="Digite nome, CPF ou telefone do cliente..."
          icon={<Search />}
          action={search.query.isFetching && <LoaderCircle className="mr-2 size-4 animate-spin text-ink-muted" />}
          value={search.text}
          onChange={(event) => search.setText(event.target.value)}
        />
      </div>
      {hasRows ? (
        <Results search={search} onPick={onPick} onCreate={onCreate} />
      ) : (
        <div className="grid min-h-0 flex-1 place-items-center overflow-y-auto">
          <NoResults search={search} onCreate={onCreate} />
        </div>
      )}
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        {onCreate && !foundNobody && (
          <Button icon={<UserPlus />} onClick={onCreate}>
            Cadastrar Novo
          </Button>
        )}
      </DialogFooter>
    </>
  );
}

type ResultsProps = Pick<CustomerSearchStepProps, 'search' | 'onPick' | 'onCreate'>;

function Results({ search, onPick, onCreate }: ResultsProps) {
  const { term, rows, query, list } = search;
  const fetched = query.data?.length ?? 0;
  return (
    <>
      <div className="flex min-h-14 shrink-0 items-center justify-between gap-4 px-5 py-2">
        <div role="status">
          <p className="font-medium">{countLine(term, rows.length, fetched)}</p>
          {fetched > rows.length && <p className="text-xs text-ink-muted">Digite para buscar mais clientes</p>}
        </div>
        {onCreate && (
          <Button variant="quiet" icon={<Plus />} className="px-3" onClick={onCreate}>
            Novo cliente
          </Button>
        )}
      </div>
      <div
        id={list.id}
        role="listbox"
        aria-label="Clientes"
        tabIndex={-1}
        className="min-h-0 flex-1 overflow-y-auto border-t border-line outline-none"
      >
        {rows.map((cliente, index) => (
          <CustomerOption
            key={cliente.id}
            {...list.row(index)}
            cliente={cliente}
            onPoint={list.point}
            onPick={onPick}
          />
        ))}
      </div>
    </>
  );
}

function NoResults({ search: { term, query }, onCreate }: Pick<CustomerSearchStepProps, 'search' | 'onCreate'>) {
  if (query.isPending) {
    return (
      <p role="status" className="flex items-center gap-2 text-ink-muted">
        <LoaderCircle className="size-5 animate-spin" />
        Buscando clientes...
      </p>
    );
  }
  if (query.isLoadingError) return <ErrorState title="Não foi possível carregar." onRetry={() => query.refetch()} />;

  const create = onCreate && (
    <Button variant={term ? 'primary' : 'secondary'} icon={<UserPlus />} onClick={onCreate}>
      Cadastrar Novo Cliente
    </Button>
  );
  return term ? (
    <EmptyState
      icon={<UserRoundSearch />}
      title="Ops! Cliente não encontrado"
      description={`Não encontramos ninguém com "${term}"`}
    >
      <p className="mb-4 text-ink-muted">Parece que esse cliente ainda não está cadastrado</p>
      {create}
    </EmptyState>
  ) : (
    <EmptyState icon={<Users />} title="Nenhum cliente cadastrado" description="Cadastre clientes para começar">
      {create}
    </EmptyState>
  );
}
