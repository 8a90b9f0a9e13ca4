/*
 * Converts a member's record into form text and the form back into a checked request body.
 */
import { onlyDigits } from '../../../data/digits.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { Colaborador, ColaboradorPayload } from '../../colaborador-record.ts';

/**
 * The one list behind both the form's type and its initial values; a field added here also needs a
 * place in checkStaffData.
 */
const FIELDS = ['email', 'cpf', 'telefone', 'rua', 'bairro', 'cidade', 'estado', 'cep'] as const;

export type StaffDataForm = Record<(typeof FIELDS)[number], string>;

export function staffDataFormOf(colaborador: Colaborador): StaffDataForm {
  // Null or missing values become '', as the form holds strings only.
  return Object.fromEntries(FIELDS.map((field) => [field, colaborador[field] ?? ''])) as StaffDataForm;
}

export function checkStaffData(form: StaffDataForm): CheckedForm<StaffDataForm, ColaboradorPayload> {
  const email = form.email.trim();
  const cep = onlyDigits(form.cep);
  // Cleared fields are sent as '' rather than left out. Both checks accept an empty field;
  // otherwise 13010-000 passes with its eight digits, and 1301 is refused.
  return {
    body: {
      email,
      cpf: onlyDigits(form.cpf),
      telefone: onlyDigits(form.telefone),
      rua: form.rua.trim(),
      bairro: form.bairro.trim(),
      cidade: form.cidade.trim(),
      estado: form.estado.trim(),
      cep,
    },
    errors: {
      email: email === '' || /^\S+@\S+\.\S+$/.test(email) ? null : 'E-mail inválido.',
      cep: cep.length === 0 || cep.length === 8 ? null : 'CEP inválido.',
    },
  };
}

/** A blocked member of whom nobody knows since when gets the time of this save. */
export function missingBlockTime(
  { bloqueado, data_bloqueio }: Colaborador,
  now: Date,
): Pick<ColaboradorPayload, 'data_bloqueio'> {
  // An existing block time is never replaced, and a member who isn't blocked adds nothing to the
  // body.
  return bloqueado && !data_bloqueio ? { data_bloqueio: now.toISOString() } : {};
}
