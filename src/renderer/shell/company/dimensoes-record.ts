/** A state of the country. */
export interface DimensaoEstado {
  id: string;
  /** "SP". */
  codigo_uf: string;
  nome: string;
}

export interface DimensaoCidade {
  id: string;
  nome: string;
}

/** To choose a state from; `emptyChoice` stands for none. */
export function estadoOptions(estados: readonly DimensaoEstado[], emptyChoice: string) {
  const options = estados.map(({ id, codigo_uf, nome }) => ({ value: id, label: `${codigo_uf} - ${nome}` }));
  return [{ value: '', label: emptyChoice }, ...options];
}

export function cidadeOptions(cidades: readonly DimensaoCidade[]) {
  return cidades.map(({ id, nome }) => ({ value: id, label: nome }));
}
