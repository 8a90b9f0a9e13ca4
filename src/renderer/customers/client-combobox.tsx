import { useQuery } from '@tanstack/react-query';
import { Check, ChevronsUpDown, LoaderCircle, RefreshCw, Search } from 'lucide-react';
import { type KeyboardEvent, useState } from 'react';
import { formatCpfCnpj } from '../data/cpf-and-phone.ts';
import { useKeysAhead } from '../shell/keys/type-ahead.ts';
import { bringMarkedIntoView } from '../shell/ui/bring-into-view.ts';
import { Button } from '../shell/ui/button.tsx';
import { classes } from '../shell/ui/classes.ts';
import { fieldClasses, fieldSizes } from '../shell/ui/fields/field-classes.ts';
import { FieldWiringContext, useFieldWiring } from '../shell/ui/fields/field-wiring.ts';
import { TextField } from '../shell/ui/fields/text-field.tsx';
import { useSearchedList } from '../shell/ui/fields/use-searched-list.ts';
import { menuRowClasses } from '../shell/ui/menu-classes.ts';
import { Popover } from '../shell/ui/popover.tsx';
import { useDebounced } from '../shell/use-debounced.ts';
import type { Cliente } from './cliente-record.ts';
import { clientesQuery } from './clientes.ts';

interface ClientComboboxProps {
  /** The id of the chosen customer. */
  value: string | null | undefined;
  /** The record of `value`, for a field that appears with a customer chosen. */
  initial?: Cliente | null;
  onChange: (cliente: Cliente) => void;
  placeholder?: string;
  triggerClassName?: string;
}

/** A field for one registered customer, found by the server's search. */
export function ClientCombobox({
  value,
  initial = null,
  onChange,
  placeholder = 'Selecione um cliente',
  triggerClassName,
}: ClientComboboxProps) {
  const [open, setOpen] = useState(false);
  const [chosen, setChosen] = useState(initial);
  const wiring = useFieldWiring({});

  function choose(cliente: Cliente) {
    setChosen(cliente);
    setOpen(false);
    onChange(cliente);
  }

  const trigger = (
    <button
      type="button"
      role="combobox"
      aria-expanded={open}
      {...wiring}
      className={classes(fieldClasses, fieldSizes.md, 'flex items-center gap-2 text-left', triggerClassName)}
    >
      {chosen ? (
        <span className="flex-1 truncate">
          {chosen.nome} <Cpf cliente={chosen} />
        </span>
      ) : (
        <>
          <Search className="size-4 shrink-0 text-ink-muted" />
          <span className="flex-1 truncate text-ink-faint">{placeholder}</span>
        </>
      )}
      <ChevronsUpDown className="size-4 shrink-0 text-ink-muted" />
    </button>
  );

  return (
    <Popover
      trigger={trigger}
      open={open}
      onOpenChange={setOpen}
      className="flex w-(--radix-popover-trigger-width) min-w-72 flex-col gap-1 p-2"
    >
      <FieldWiringContext value={null}>
        <CustomerSearch value={value} onChange={choose} />
      </FieldWiringContext>
    </Popover>
  );
}

function CustomerSearch({ value, onChange }: Pick<ClientComboboxProps, 'value' | 'onChange'>) {
  const [text, setText] = useState('');
  const typed = text.trim();
  const settled = useDebounced(typed, 300);
  const isWaiting = typed !== '' && typed !== settled;
  const { data, isPending, isError, refetch } = useQuery({ ...clientesQuery(typed), enabled: !isWaiting });
  const isSearching = isWaiting || isPending;
  const clientes = isSearching ? [] : (data ?? []);
  const list = useSearchedList(clientes.length);
  const hasFailed = isError && !isSearching && clientes.length === 0;

  const isAhead = useKeysAhead(isSearching);
  function press(event: KeyboardEvent) {
    if (isAhead(event.nativeEvent)) return event.preventDefault();
    const cliente = clientes[list.active];
    if (event.key === 'ArrowDown') list.step(1);
    else if (event.key === 'ArrowUp') list.step(-1);
    else if (event.key !== 'Enter') return;
    else if (hasFailed) refetch();
    else if (cliente && !event.repeat) onChange(cliente);
    event.preventDefault();
  }

  return (
    <>
      <TextField
        {...list.field}
        icon={<Search />}
        placeholder="Digite o nome, CPF/CNPJ ou telefone..."
        value={text}
        onChange={(event) => {
          setText(event.target.value);
          list.point(0);
        }}
        onKeyDown={press}
      />
      <div id={list.id} role="listbox" className="max-h-72 overflow-y-auto overscroll-contain">
        {clientes.map((cliente, index) => (
          <button
            key={cliente.id}
            ref={index === list.active ? bringMarkedIntoView : undefined}
            id={list.row(index).id}
            type="button"
            role="option"
            tabIndex={-1}
            aria-selected={cliente.id === value}
            className={classes(menuRowClasses, 'h-12', index === list.active && 'bg-sunken')}
            onPointerMove={() => list.point(index)}
            onClick={() => onChange(cliente)}
          >
            <span className="flex min-w-0 flex-1 flex-col">
              <span className="truncate font-medium" title={cliente.nome}>
                {cliente.nome}
              </span>
              <Cpf cliente={cliente} />
            </span>
            {cliente.id === value && <Check className="text-accent" />}
          </button>
        ))}
      </div>
      {hasFailed && (
        <div role="alert" className="flex flex-col items-center gap-2 py-3 text-danger-ink">
          Não foi possível buscar os clientes.
          <Button icon={<RefreshCw />} onClick={() => refetch()}>
            Tentar Novamente
          </Button>
        </div>
      )}
      {clientes.length === 0 && !hasFailed && (
        <p role="status" className="flex h-12 items-center justify-center gap-2 text-ink-muted">
          {isSearching && <LoaderCircle className="size-4 animate-spin" />}
          {isSearching ? 'Buscando...' : 'Nenhum cliente encontrado.'}
        </p>
      )}
    </>
  );
}

function Cpf({ cliente: { cpf } }: { cliente: Cliente }) {
  return cpf && <span className="text-xs text-ink-muted">{formatCpfCnpj(cpf)}</span>;
}
