import { Refusal } from '../frame/refusal.ts';

/** `whose` ends the refusal: "da marca". */
export function demandName(name: unknown, whose: string): void {
  if (typeof name !== 'string' || !name.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', `Informe o nome ${whose}.`);
}
