import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { Check, FileText, Search } from 'lucide-react';
import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { clientesQuery } from '../../customers/clientes.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { matchesNumber, matchesSearch } from '../../data/search-text.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { pressableRowClasses, useRowKeys } from '../../shell/ui/tables/row-keys.ts';
import type { VendaBusca } from '../venda-record.ts';

interface NfeCustomerPickerProps {
  /** Its customer is searched for and marked. */
  ofSale?: Pick<VendaBusca, 'clienteId' | 'clienteNome' | 'clienteDocumento'>;
  onConfirm: (cliente: Cliente) => void;
  onClose: () => void;
}

/** Chooses the recipient of an NF-e. Open while it is mounted. */
export function NfeCustomerPicker({ ofSale, onConfirm, onClose }: NfeCustomerPickerProps) {
  const known = ofSale?.clienteDocumento || ofSale?.clienteNome || '';
  const [text, setText] = useState(known);
  const [markedId, setMarkedId] = useState(ofSale?.clienteId);
  const term = text.trim();
  const query = useQuery({ ...clientesQuery(term), placeholderData: keepPreviousData });
  const rows = query.data && recipientsFound(query.data, term);
  // Nobody gets a note whom the list no longer shows.
  const marked = rows?.find(({ id }) => id === markedId);
  const keys = useRowKeys(query.isPending || query.isPlaceholderData);
  const loading = <p className={noteClasses}>Carregando...</p>;

  return (
    <Dialog ref={keys} open className="sm:h-144 sm:max-w-lg" onOpenChange={onClose}>
      <DialogHeader
        icon={<FileText />}
        title="Vincular cliente à NF-e"
        subtitle="Busque e selecione o destinatário da nota"
      />
      <div className="px-5 pt-5">
        <TextField
          type="search"
          icon={<Search />}
          aria-label="Nome, CPF ou CNPJ"
          placeholder="Buscar por nome, CPF ou CNPJ..."
          value={text}
          onChange={(event) => setText(event.target.value)}
          onFocus={(event) => text === known && event.target.select()}
        />
      </div>
      <DialogBody className="pt-2">
        <ListStates
          rows={rows}
          query={query}
          skeleton={loading}
          empty={query.isPlaceholderData ? loading : <p className={noteClasses}>Nenhum cliente encontrado</p>}
        >
          {(clientes) =>
            clientes.map((cliente) => (
              <Recipient key={cliente.id} cliente={cliente} isMarked={cliente === marked} onMark={setMarkedId} />
            ))
          }
        </ListStates>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        <Button variant="confirm" icon={<Check />} disabled={!marked} onClick={() => marked && onConfirm(marked)}>
          Confirmar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

const noteClasses = 'py-8 text-center text-ink-muted';

const ROWS_BEFORE_TYPING = 20;

/** The server finds customers by phone and e-mail too. */
function recipientsFound(clientes: readonly Cliente[], term: string): Cliente[] {
  if (!term) return clientes.slice(0, ROWS_BEFORE_TYPING);
  return clientes.filter(({ nome, cpf, cnpj }) => matchesSearch(term, nome) || matchesNumber(term, cpf || cnpj));
}

function Recipient({
  cliente,
  isMarked,
  onMark,
}: {
  cliente: Cliente;
  isMarked: boolean;
  onMark: (id: string) => void;
}) {
  const { id, nome, cpf, cnpj } = cliente;
  const document = cpf || cnpj;
  return (
    <button
      type="button"
      data-row
      aria-pressed={isMarked}
      className={classes(pressableRowClasses, isMarked && 'bg-accent-soft hover:bg-accent-soft')}
      onClick={() => onMark(id)}
    >
      <span className="min-w-0 flex-1">
        <span className="block truncate font-medium">{nome}</span>
        {document && <span className="block text-xs text-ink-muted">{formatCpfCnpj(document)}</span>}
      </span>
      {isMarked && <Check className="size-5 shrink-0 text-accent" />}
    </button>
  );
}
