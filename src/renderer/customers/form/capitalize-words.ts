/** "rua SÃO josé" becomes "Rua São José". */
export function capitalizeWords(text: string): string {
  return text.toLowerCase().replace(/(^|[^\p{L}\p{M}\d_])\p{L}/gu, (start) => start.toUpperCase());
}
