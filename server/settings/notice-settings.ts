/*
 * Reads and writes a company's settings for each kind of automatic message, and offers the checks
 * for values to be stored. Storing keeps one record per tipo, and reading falls back to UNTOUCHED
 * until that record exists. The demand functions return a normalised value or throw the refusal
 * built by invalidNotice.
 */
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { notificacoes, type TipoNotificacao } from './records/notificacoes.ts';

export function noticeSettings(company: Records, tipo: TipoNotificacao): object {
  return company.first(notificacoes, { where: { tipo } })?.ajustes ?? UNTOUCHED[tipo];
}

export function storeNoticeSettings(company: Records, tipo: TipoNotificacao, ajustes: object): object {
  // Looked up first so that a second save updates the record instead of adding another of the same
  // tipo.
  const earlier = company.first(notificacoes, { where: { tipo } });
  if (earlier) company.update(notificacoes, earlier.id, { ajustes });
  else company.insert(notificacoes, { tipo, ajustes });
  return ajustes;
}

const UNTOUCHED: Record<TipoNotificacao, object> = {
  cobranca_fiado: {
    ativo: false,
    configuracao: { dias_antes: null, no_dia: true, dias_depois: [], mensagem_personalizada: null },
  },
  aniversario_cliente: { ativo: false, configuracao: { mensagem_personalizada: null } },
  contrato: { ativo: false, avisar_antes_dias: [3], mensagem_personalizada: null },
  agendamento: { enviar_apos: true, avisar_antes: false, avisar_antes_presets: [30] },
};

/** The chosen days or minutes in rising order; refuses one that is not on offer. */
export function demandChoices(chosen: number[], offered: number[]): number[] {
  if (!Array.isArray(chosen) || chosen.some((value) => !offered.includes(value))) {
    throw invalidNotice(`Escolha entre ${offered.join(', ')}.`);
  }
  // Filtering offered, not chosen, drops duplicates and takes over its order: [30, 10, 30] out of
  // [10, 30, 60] gives [10, 30]. The result rises only if offered does.
  return offered.filter((value) => chosen.includes(value));
}

export function demandOwnMessage(text: string | null | undefined): string | null {
  if (text && text.length > 1000) throw invalidNotice('A mensagem pode ter até 1000 caracteres.');
  // An empty text becomes null, the value that UNTOUCHED has for no message of one's own.
  return text || null;
}

export function invalidNotice(detalhe: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', 'Configuração inválida', { detalhe });
}
