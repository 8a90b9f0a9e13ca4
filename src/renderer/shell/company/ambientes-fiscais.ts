/** Where the tax authority takes a company's documents: on trial or for good. */
export const AMBIENTES_FISCAIS = [
  { value: 'homologacao', label: 'Homologação (Testes)' },
  { value: 'producao', label: 'Produção (Notas Válidas)' },
] as const;
