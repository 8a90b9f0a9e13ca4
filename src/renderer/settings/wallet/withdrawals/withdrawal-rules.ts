/*
 * Holds the decisions behind the withdrawal screens as plain functions without state: whether an
 * amount can be paid out, which local day a time belongs to, and how a destination and a status
 * read. Missing values get a fallback and don't throw.
 */
import type { ResumoCarteira, SaqueCarteira } from '../../../data/company/carteira-record.ts';
import { parseDateValue } from '../../../data/dates.ts';
import { localDay } from '../../../data/days.ts';
import { formatCentavos } from '../../../data/money.ts';
import type { Tone } from '../../../shell/ui/tone.ts';

/** Why the wallet can't pay this amount out; null when it can, and before an amount is typed. */
export function amountWarning(centavos: number, summary: ResumoCarteira): string | null {
  const minimum = summary.saque_minimo_centavos ?? 0;
  if (centavos <= 0) return null;
  // The balance is checked before the minimum. With 500 available and a minimum of 1000, an amount
  // of 700 is told that it exceeds the balance, not that it is too small. A missing balance counts
  // as zero.
  if (centavos > (summary.saldo_disponivel_centavos ?? 0))
    return 'O valor informado ultrapassa o saldo disponivel da carteira.';
  return centavos < minimum ? `O saque minimo configurado para esta carteira e ${formatCentavos(minimum)}.` : null;
}

/** The day of this device's calendar on which a time falls; empty for what is no time. */
export function localDayKey(time: string | null | undefined): string {
  const date = parseDateValue(time);
  return date ? localDay(date) : '';
}

export function destinationText({ conta_bancaria: account }: SaqueCarteira): string {
  if (account?.tipo_destino === 'pix') return account.chave_pix || 'Pix';
  return account?.banco_nome || 'Transferência bancária';
}

export function withdrawalStatusLabel(status: string | null | undefined): string {
  // An empty status reads 'Pendente', while the status `pendente` itself reads 'Em analise'.
  return status ? (STATUS_LABELS[status.toLowerCase()] ?? status) : 'Pendente';
}

/**
 * Keys must be in lower case, because the status is lowered before it is looked up.
 */
const STATUS_LABELS: Record<string, string> = {
  concluido: 'Concluido',
  falhou: 'Falhou',
  cancelado: 'Cancelado',
  pendente: 'Em analise',
  processando: 'Processando',
  aguardando_gateway: 'Em transito',
  aguardando_aprovacao_gateway: 'Em transito',
  aguardando_janela_saque: 'Agendado',
};

/**
 * A status that is neither completed nor come to nothing gets the warning tone, unknown ones
 * included.
 */
export function withdrawalStatusTone(status: string): Tone {
  if (status === 'concluido') return 'success';
  return hasComeToNothing(status) ? 'danger' : 'warning';
}

export function hasComeToNothing(status: string): boolean {
  return status === 'falhou' || status === 'cancelado';
}
