import { Refusal } from './refusal.ts';

/** Refuses an edit that was made of an older state of the record. `read` is its `atualizado_em` as the form knows it, if it tells. */
export function demandLatestState(read: string | undefined, stored: string): void {
  if (read === undefined || read >= stored) return;
  throw new Refusal(409, 'EDICAO_DESATUALIZADA', 'Outra pessoa salvou mudanças enquanto isso', {
    detalhe: 'Elas aparecem agora com as suas. Confira e salve de novo.',
  });
}
