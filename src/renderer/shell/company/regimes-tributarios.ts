/** How a company is taxed. */
export const REGIMES_TRIBUTARIOS = [
  { value: 'mei', label: 'MEI - Microempreendedor Individual' },
  { value: 'simples_nacional', label: 'Simples Nacional' },
  { value: 'lucro_presumido', label: 'Lucro Presumido' },
  { value: 'lucro_real', label: 'Lucro Real' },
  { value: 'lucro_arbitrado', label: 'Lucro Arbitrado' },
  { value: 'imune_isento', label: 'Imune/Isento' },
] as const;
