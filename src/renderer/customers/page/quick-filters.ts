export type QuickFilter = (typeof QUICK_FILTERS)[number];

/** At most one is on. A link to the page names it as `?filtro=`. */
export const QUICK_FILTERS = [
  {
    name: 'devedores',
    label: 'Clientes Devedores',
    shortLabel: 'Devedores',
    emptyHint: 'Nenhum cliente com saldo em aberto',
  },
  {
    name: 'com_credito',
    label: 'Com Crédito',
    shortLabel: 'Crédito',
    emptyHint: 'Nenhum cliente com crédito disponível',
  },
  {
    name: 'aniversariantes',
    label: 'Aniversariantes',
    shortLabel: 'Aniv.',
    emptyHint: 'Nenhum cliente faz aniversário este mês',
  },
] as const;
