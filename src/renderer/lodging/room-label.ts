/** "Quarto 03", or "03 — Suíte Master" for a room with a name of its own. */
export function roomLabel(numero: string | null | undefined, nome: string | null | undefined): string {
  const number = numero?.trim() ?? '';
  const name = nome?.trim() ?? '';
  if (!number) return name || 'Quarto';
  return name && name !== number ? `${number} — ${name}` : `Quarto ${number}`;
}
