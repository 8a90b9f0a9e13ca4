/** Of the first two names. */
export function userInitials(nome?: string | null): string {
  return (nome || 'U')
    .split(' ')
    .slice(0, 2)
    .map((word) => word.charAt(0))
    .join('')
    .toUpperCase();
}
