/** What the preparation station reads under an item, the chosen options last: "sem gelo | +limão, +açúcar". */
export function preparationNotes({ observacoes, componentes }: OrderedItem): string | null {
  const options = componentes?.map(({ nome }) => `+${nome}`).join(', ');
  return [observacoes, options].filter(Boolean).join(' | ') || null;
}

interface OrderedItem {
  observacoes?: string | null;
  componentes?: readonly { nome: string }[] | null;
}
