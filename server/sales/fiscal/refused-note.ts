import { Refusal } from '../../frame/refusal.ts';

/** Some screens show the reason from `mensagem`, others from `detalhe`. */
export function refusedNote(reason: string): Refusal {
  return new Refusal(422, 'NOTA_RECUSADA', reason, { detalhe: reason });
}
