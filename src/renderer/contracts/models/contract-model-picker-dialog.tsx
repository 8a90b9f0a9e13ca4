/*
 * Offers the active contract models in a searchable list and hands the chosen one to the caller.
 * The models come from the shared cached query and are narrowed twice in the browser, first to the
 * active ones and then by the search text. Keeping both results apart lets the empty state tell a
 * search without matches from a company without active models. Pressing a row ends in `onSelect`;
 * nothing is stored here.
 */
import { useQuery } from '@tanstack/react-query';
import { FileSearch, FileText, Search } from 'lucide-react';
import { useState } from 'react';
import { matchesSearch } from '../../data/search-text.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { pressableRowClasses, useRowKeys } from '../../shell/ui/tables/row-keys.ts';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import { modelosContratoQuery } from '../modelos-contrato.ts';

interface ContractModelPickerDialogProps {
  isOpen: boolean;
  /** Closes the picker too; `onClose` isn't called then. */
  onSelect: (modelo: ModeloContrato) => void;
  onClose: () => void;
}

/** Chooses the model of a new contract, among the active ones. */
export function ContractModelPickerDialog({ isOpen, onSelect, onClose }: ContractModelPickerDialogProps) {
  // The modal's own action buttons are hidden because pressing a row is the choice; there is no
  // separate step to confirm it.
  return (
    <FormModal
      isOpen={isOpen}
      size="md"
      headerIcon={<FileSearch />}
      title="Buscar modelo"
      subtitle="Escolha o modelo que será usado como base para o contrato."
      hideActions
      onClose={onClose}
    >
      <ModelSearch onSelect={onSelect} />
    </FormModal>
  );
}

/**
 * Holds the search text and the list, and needs nothing from the dialog but the callback for the
 * chosen model.
 */
function ModelSearch({ onSelect }: Pick<ContractModelPickerDialogProps, 'onSelect'>) {
  const [search, setSearch] = useState('');
  const query = useQuery(modelosContratoQuery());
  // Stays undefined until the models are read, which differs from an empty list: the first means
  // not known yet, the second that no model is active.
  const offered = query.data?.filter(({ ativo }) => ativo);
  // Filtering happens on every render, without a new request. The name, the type's code and the
  // description are all searched, so a word from the description finds a model too.
  const shown = offered?.filter(({ nome, tipo, descricao }) => matchesSearch(search, nome, tipo, descricao));
  // The ref goes on the element around both the search box and the list; the buttons marked
  // `data-row` are its rows.
  const keys = useRowKeys(query.isPending);

  // The empty state depends on `offered`, not on `shown`. With 5 models of which 2 are active, a
  // search that matches neither suggests other words; with none active, the user is told to create
  // or activate one, whatever the search says.
  return (
    <div ref={keys} className="space-y-3">
      <TextField
        type="search"
        autoFocus
        aria-label="Buscar modelo"
        icon={<Search />}
        placeholder="Digite o nome do modelo..."
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      <ListStates
        rows={shown}
        query={query}
        skeleton={<LoadingRows />}
        empty={
          offered?.length ? (
            <EmptyState
              icon={<FileSearch />}
              title="Nenhum modelo encontrado"
              description="Tente buscar por outro nome ou tipo de contrato."
            />
          ) : (
            <EmptyState
              icon={<FileText />}
              title="Nenhum modelo ativo encontrado"
              description="Crie ou ative um modelo de contrato para continuar."
            />
          )
        }
      >
        {(modelos) => (
          <ul className="max-h-[60dvh] overflow-y-auto">
            {modelos.map((modelo) => (
              <li key={modelo.id}>
                <button type="button" data-row className={pressableRowClasses} onClick={() => onSelect(modelo)}>
                  <span className="min-w-0 flex-1">
                    <span className="flex items-center gap-2">
                      <span className="truncate text-base font-medium" title={modelo.nome}>
                        {modelo.nome}
                      </span>
                      <Badge>{modelo.tipo}</Badge>
                    </span>
                    {modelo.descricao && <span className="block truncate text-ink-muted">{modelo.descricao}</span>}
                  </span>
                  <span className="font-medium text-accent max-sm:hidden">Selecionar</span>
                </button>
              </li>
            ))}
          </ul>
        )}
      </ListStates>
    </div>
  );
}
