/** What the dialog of a stay shows. */
export type StayStep = 'consumo' | 'editar' | 'fechar' | 'faturar';
