/*
 * Offers the state and, once there is one, a city of that state. Both lists come from queries, and
 * the one of cities depends on the state chosen. The fields work with ids, which are looked up in
 * the loaded lists so that the parent receives whole records.
 */
import { useQuery } from '@tanstack/react-query';
import { cidadesQuery, estadosQuery } from '../company/dimensoes.ts';
import { cidadeOptions, estadoOptions } from '../company/dimensoes-record.ts';
import { Combobox } from '../ui/fields/combobox.tsx';
import { Field } from '../ui/fields/field.tsx';
import { Select } from '../ui/fields/select.tsx';
import type { CompanyAnswerErrors, CompanyAnswers } from './company-answers.ts';

interface CompanyPlaceFieldsProps {
  company: CompanyAnswers;
  /**
   * Choosing a state sends the new state and the null city in a single call. Two calls in a row
   * would not do: the parent merges each into the company of its last render, so the second would
   * undo the first.
   */
  onChange: (changes: Partial<CompanyAnswers>) => void;
  errors: CompanyAnswerErrors;
}

/** Another state leaves the city to be chosen anew. */
export function CompanyPlaceFields({ company: { estado, cidade }, onChange, errors }: CompanyPlaceFieldsProps) {
  const { data: estados = [], isLoading: isLoadingStates } = useQuery(estadosQuery());
  // Asks by the state's code, such as "SP", not by the id that the select uses.
  const { data: cidades = [], isLoading: isLoadingCities } = useQuery(cidadesQuery(estado?.codigo_uf));
  // Loading comes first, then whether there is a state; without one the city field is disabled and
  // the hint is just its name.
  const cityHint = isLoadingCities ? 'Carregando cidades...' : estado ? 'Buscar cidade...' : 'Selecione a cidade';
  return (
    <>
      <Field label="Estado" required error={errors.estado}>
        <Select
          options={estadoOptions(estados, isLoadingStates ? 'Carregando estados...' : 'Selecione o estado')}
          value={estado?.id ?? ''}
          disabled={isLoadingStates}
          onValueChange={(id) => onChange({ estado: estados.find((one) => one.id === id) ?? null, cidade: null })}
        />
      </Field>
      <Field label="Cidade" required error={errors.cidade}>
        <Combobox
          options={cidadeOptions(cidades)}
          value={cidade?.id ?? ''}
          placeholder={cityHint}
          noMatchText="Nenhuma cidade encontrada"
          disabled={!estado}
          loading={isLoadingCities}
          onValueChange={(id) => onChange({ cidade: cidades.find((one) => one.id === id) ?? null })}
        />
      </Field>
    </>
  );
}
