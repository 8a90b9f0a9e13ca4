import { useQuery } from '@tanstack/react-query';
import { Search } from 'lucide-react';
import { useRef, useState } from 'react';
import type { Cliente } from '../../../customers/cliente-record.ts';
import { clientesQuery } from '../../../customers/clientes.ts';
import { phoneText } from '../../../customers/picker/picker-texts.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { pressableRowClasses, useRowKeys } from '../../../shell/ui/tables/row-keys.ts';
import type { ManualOrderForm } from './manual-order-form.ts';

const SHORTEST_SEARCH = 2;

interface CustomerStepProps {
  form: FormFields<ManualOrderForm>;
  onChoose: (cliente: Cliente) => void;
}

export function CustomerStep({ form, onChoose }: CustomerStepProps) {
  const [search, setSearch] = useState('');
  const field = useRef<HTMLInputElement>(null);
  return (
    <DialogBody>
      <h3 className="text-base font-semibold">Quem fez o pedido?</h3>
      <p className="mb-3 text-ink-muted">Busque um cliente cadastrado ou preencha os dados.</p>
      <TextField
        ref={field}
        type="search"
        icon={<Search />}
        aria-label="Buscar cliente"
        placeholder="Buscar por nome ou telefone..."
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      {search.length >= SHORTEST_SEARCH && (
        <FoundCustomers
          search={search.trim()}
          onChoose={(cliente) => {
            onChoose(cliente);
            setSearch('');
            // The pressed row goes, and the focus with it.
            field.current?.focus();
          }}
        />
      )}
      {form.values.clienteEscolhido && (
        <Notice tone="success" className="mt-3 font-normal">
          Cliente cadastrado selecionado: <b>{form.values.clienteEscolhido}</b>
        </Notice>
      )}
      <div className="mt-4 grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field label="Nome" required>
          <TextField {...form.text('nome')} />
        </Field>
        <Field label="Telefone" required>
          <TextField type="tel" {...form.text('telefone')} />
        </Field>
        <Field label="E-mail">
          <TextField type="email" {...form.text('email')} />
        </Field>
        <Field label="CPF/CNPJ">
          <TextField inputMode="numeric" isTypedAnew={false} {...form.text('documento')} />
        </Field>
      </div>
    </DialogBody>
  );
}

/** Of this text alone: each has an answer of its own. */
function FoundCustomers({ search, onChoose }: { search: string; onChoose: (cliente: Cliente) => void }) {
  const query = useQuery({ ...clientesQuery(search), enabled: search.length >= SHORTEST_SEARCH });
  const { data: clientes = [] } = query;
  const keys = useRowKeys(query.isLoading);
  return (
    <div ref={keys} className="mt-1 max-h-72 overflow-y-auto rounded-card border border-line p-1">
      {query.isError ? (
        <ErrorState onRetry={() => query.refetch()} retrying={query.isFetching} />
      ) : query.isLoading ? (
        <p role="status" className="px-3 py-2 text-ink-muted">
          Buscando...
        </p>
      ) : clientes.length === 0 ? (
        <p role="status" className="px-3 py-2 text-ink-muted">
          Nenhum cliente encontrado
        </p>
      ) : (
        clientes.map((cliente) => (
          <button
            key={cliente.id}
            type="button"
            data-row
            onClick={() => onChoose(cliente)}
            className={pressableRowClasses}
          >
            <span className="min-w-0">
              <span className="block truncate font-medium">{cliente.nome}</span>
              <span className="block truncate text-ink-muted">
                {phoneText(cliente.telefone)} {cliente.email && `• ${cliente.email}`}
              </span>
            </span>
          </button>
        ))
      )}
    </div>
  );
}
