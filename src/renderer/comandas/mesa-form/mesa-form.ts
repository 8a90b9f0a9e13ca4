/*
 * Turns a table into the text fields of its form and those fields back into the body to send, with
 * an error for each missing required field.
 */
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { Mesa, MesaPayload, MesaStatus } from '../comanda-record.ts';

export interface MesaForm {
  numero: string;
  nome: string;
  capacidade: string;
  status: MesaStatus;
}

const USUAL_CAPACITY = 4;

export function mesaFormOf(mesa?: Mesa | null): MesaForm {
  return {
    numero: mesa?.numero ?? '',
    nome: mesa?.nome ?? '',
    capacidade: String(mesa?.capacidade ?? USUAL_CAPACITY),
    status: mesa?.status ?? 'livre',
  };
}

/** `word` is the company's own for a table. The server judges the capacity. */
export function checkMesa(form: MesaForm, word: string): CheckedForm<MesaForm, MesaPayload> {
  // parseInt drops decimals, so "6.5" gives 6; empty text gives NaN and "0" gives 0, both falsy,
  // so they fall back to 4.
  return {
    body: { ...form, capacidade: Number.parseInt(form.capacidade, 10) || USUAL_CAPACITY },
    errors: {
      numero: form.numero.trim() ? null : `Número da ${word} é obrigatório`,
      nome: form.nome.trim() ? null : `Nome da ${word} é obrigatório`,
    },
  };
}
