import { useQuery } from '@tanstack/react-query';
import { ChevronDown, Search } from 'lucide-react';
import { type ComponentProps, useState } from 'react';
import { BRAZILIAN_STATES } from '../../../data/brazilian-states.ts';
import { searchKey } from '../../../data/search-text.ts';
import { cidadesQuery } from '../../../shell/company/dimensoes.ts';
import { textBinding } from '../../../shell/form/text-binding.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { fieldClasses, fieldSizes } from '../../../shell/ui/fields/field-classes.ts';
import { useFieldWiring } from '../../../shell/ui/fields/field-wiring.ts';
import { capitalizeWords } from '../capitalize-words.ts';
import { PlaceSheet } from './place-sheet.tsx';

export function StateField({ estado, onChoose }: { estado: string; onChoose: (uf: string) => void }) {
  const [isOpen, setIsOpen] = useState(false);
  const chosen = states.find(({ value }) => value === estado)?.label;
  return (
    <>
      <Field label="Estado">
        <SheetButton chosen={chosen} placeholder="Selecionar estado" onClick={() => setIsOpen(true)} />
      </Field>
      {isOpen && (
        <PlaceSheet
          title="Selecionar estado"
          options={states}
          value={estado}
          onChoose={onChoose}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

const states = BRAZILIAN_STATES.map(({ uf, nome }) => ({ value: uf, label: nome }));

interface CityFieldProps {
  estado: string;
  cidade: string;
  onChoose: (cidade: string) => void;
}

export function CityField({ estado, cidade, onChoose }: CityFieldProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [typed, setTyped] = useState({ search: '' });
  const cities = useQuery(cidadesQuery(estado));
  const wanted = searchKey(typed.search);
  const options = (cities.data ?? [])
    .filter(({ nome }) => searchKey(nome).includes(wanted))
    .map(({ nome }) => ({ value: nome, label: nome }));
  const text = textBinding<'search'>(typed, (changes) => setTyped({ ...typed, ...changes }));
  return (
    <>
      <Field label="Cidade" hint={!estado && 'Selecione um estado primeiro'}>
        <SheetButton
          chosen={cidade}
          placeholder="Selecionar cidade"
          disabled={!estado}
          onClick={() => setIsOpen(true)}
        />
      </Field>
      {isOpen && (
        <PlaceSheet
          title="Selecionar cidade"
          search={{ placeholder: 'Buscar cidade', icon: <Search />, ...text('search', capitalizeWords) }}
          options={options}
          value={cidade}
          onChoose={onChoose}
          onClose={() => setIsOpen(false)}
        >
          {cities.isLoadingError ? (
            <ErrorState title="Não foi possível carregar." onRetry={() => cities.refetch()} />
          ) : (
            <p role="status" className="py-8 text-center text-ink-muted">
              {cities.isPending ? 'Carregando cidades...' : 'Nenhuma cidade encontrada.'}
            </p>
          )}
        </PlaceSheet>
      )}
    </>
  );
}

type SheetButtonProps = ComponentProps<'button'> & { chosen: string | undefined; placeholder: string };

function SheetButton({ chosen, placeholder, ...props }: SheetButtonProps) {
  const wired = useFieldWiring(props);
  return (
    <button
      type="button"
      aria-haspopup="dialog"
      {...wired}
      className={classes(
        fieldClasses,
        fieldSizes.md,
        'flex items-center justify-between gap-2 focus-visible:-outline-offset-1',
        !chosen && 'text-ink-faint',
      )}
    >
      <span className="truncate">{chosen || placeholder}</span>
      <ChevronDown className="size-4 shrink-0 text-ink-muted" />
    </button>
  );
}
