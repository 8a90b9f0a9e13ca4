/** Where each member of the staff has a register, nobody else can open theirs. */
export const NEEDS_OPENING_RIGHT =
  'Nesta empresa cada pessoa abre o próprio caixa. Peça ao proprietário a permissão "Abrir o caixa".';
