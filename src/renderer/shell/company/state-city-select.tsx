import { useQuery } from '@tanstack/react-query';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { Combobox } from '../ui/fields/combobox.tsx';
import { Field } from '../ui/fields/field.tsx';
import { Select } from '../ui/fields/select.tsx';
import type { CompanyFormErrors } from './company-form.ts';
import { cidadesQuery, estadosQuery } from './dimensoes.ts';
import { cidadeOptions, estadoOptions } from './dimensoes-record.ts';

interface StateCitySelectProps {
  estadoId: string;
  cidadeId: string;
  onEstadoChange: (id: string) => void;
  onCidadeChange: (id: string) => void;
  errors: CompanyFormErrors;
  /** Its stored place shows also while the lists can't be read, as without the server. */
  company?: Empresa | null;
}

/** Another state leaves the city to be chosen anew. */
export function StateCitySelect({
  estadoId,
  cidadeId,
  onEstadoChange,
  onCidadeChange,
  errors,
  company,
}: StateCitySelectProps) {
  const { data: estados = [], isLoading: isLoadingStates } = useQuery(estadosQuery());
  const uf = estados.find(({ id }) => id === estadoId)?.codigo_uf;
  const { data: cidades = [], isLoading: isLoadingCities } = useQuery(cidadesQuery(uf));
  const storedState = estadoId === company?.estado_id && onlyOption(estadoId, company.estado);
  const storedCity = cidadeId === company?.cidade_id && onlyOption(cidadeId, company.cidade);

  function chooseState(id: string) {
    if (id) onEstadoChange(id);
    onCidadeChange('');
  }

  return (
    <>
      <Field label="Estado" required>
        <Select
          options={estados.length === 0 && storedState ? storedState : estadoOptions(estados, 'Selecione o estado')}
          value={estadoId}
          onValueChange={chooseState}
          disabled={isLoadingStates}
        />
      </Field>
      <Field label="Cidade" required error={errors.cidade_id}>
        <Combobox
          options={cidades.length === 0 && storedCity ? storedCity : cidadeOptions(cidades)}
          value={cidadeId}
          onValueChange={onCidadeChange}
          placeholder={cityHint(uf, isLoadingCities)}
          noMatchText="Nenhuma cidade encontrada"
          disabled={!uf}
          loading={isLoadingCities}
        />
      </Field>
    </>
  );
}

function onlyOption(value: string, label: string | null | undefined) {
  return label ? [{ value, label }] : undefined;
}

function cityHint(uf: string | undefined, isLoading: boolean): string {
  if (!uf) return 'Selecione um estado primeiro';
  return isLoading ? 'Carregando...' : 'Digite para buscar...';
}
