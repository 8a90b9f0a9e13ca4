import { formatDateBR } from '../../data/dates.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { Guest } from '../guest-field.tsx';
import { entryTime, exitTime } from '../hospedagem.ts';
import type { CheckinDireto, NovaReserva } from '../hospedagem-record.ts';

export interface ReservationForm {
  quarto_id: string;
  guest: Guest | null;
  isMonthly: boolean;
  /** Also the first day of a monthly rental. */
  entrada: string;
  saida: string;
  valorCentavos: number | null;
  sinalCentavos: number | null;
  observacoes: string;
}

export function newReservationForm(quarto_id: string, entrada: string): ReservationForm {
  return {
    quarto_id,
    entrada,
    guest: null,
    isMonthly: false,
    saida: '',
    valorCentavos: null,
    sinalCentavos: null,
    observacoes: '',
  };
}

type Bodies = { reserva: NovaReserva; checkin: CheckinDireto };

export function checkReservation(form: ReservationForm): CheckedForm<ReservationForm, Bodies> {
  const { quarto_id, guest, isMonthly, entrada, saida } = form;
  const observacoes = form.observacoes.trim();
  const shared = {
    quarto_id,
    cliente_id: guest?.id ?? '',
    valor_centavos: form.valorCentavos ?? 0,
    ...(observacoes && { observacoes }),
  };
  return {
    body: {
      reserva: {
        ...shared,
        data_entrada: entryTime(entrada),
        data_saida: exitTime(saida),
        sinal_centavos: form.sinalCentavos ?? 0,
      },
      checkin: { ...shared, tipo: 'mensal', ...(entrada && { checkin_previsto: entryTime(entrada) }) },
    },
    errors: {
      quarto_id: quarto_id && guest ? null : 'Preencha quarto e cliente.',
      entrada: isMonthly || (entrada && saida) ? null : 'Preencha o período da estadia.',
      saida: isMonthly || !entrada || !saida || entrada < saida ? null : 'A data de saída deve ser depois da entrada.',
    },
  };
}

/** Nothing is refused: yesterday's guest may be entered today. Most others were typed by mistake. */
export function passedEntryText({ isMonthly, entrada }: ReservationForm, today: string): string | null {
  return !isMonthly && entrada && entrada < today ? `O dia da entrada já passou: ${formatDateBR(entrada)}.` : null;
}
