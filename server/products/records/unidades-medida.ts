/**
 * Gives the fixed list of measuring units, which products refer to by number through
 * unidade_medida_id. The list is a constant and not a stored record, so an id has to keep its
 * meaning: if 2 stood for another unit, products saved with it would change without being written.
 */
export interface UnidadeMedida {
  id: number;
  codigo: string;
  descricao: string;
  tipo: 'unidade' | 'peso' | 'volume' | 'comprimento';
  ativo: boolean;
}

/** The same for every company. */
export const unidadesMedida: readonly UnidadeMedida[] = [
  { id: 1, codigo: 'un', descricao: 'Unidade', tipo: 'unidade', ativo: true },
  { id: 2, codigo: 'kg', descricao: 'Quilograma', tipo: 'peso', ativo: true },
  { id: 3, codigo: 'g', descricao: 'Grama', tipo: 'peso', ativo: true },
  { id: 4, codigo: 'l', descricao: 'Litro', tipo: 'volume', ativo: true },
  { id: 5, codigo: 'ml', descricao: 'Mililitro', tipo: 'volume', ativo: true },
  { id: 6, codigo: 'm', descricao: 'Metro', tipo: 'comprimento', ativo: true },
  { id: 7, codigo: 'cx', descricao: 'Caixa', tipo: 'unidade', ativo: true },
  { id: 8, codigo: 'pct', descricao: 'Pacote', tipo: 'unidade', ativo: true },
];
