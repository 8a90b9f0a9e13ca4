/*
 * Turns the text typed for a new staff member into a request body and the messages for its
 * required fields.
 */
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { ColaboradorPayload } from '../../colaborador-record.ts';

export interface NewStaffForm {
  nome: string;
  email: string;
  cpf: string;
  senha: string;
  telefone: string;
}

export const EMPTY_STAFF_FORM: NewStaffForm = { nome: '', email: '', cpf: '', senha: '', telefone: '' };

export function checkNewStaff({
  nome,
  email,
  cpf,
  senha,
  telefone,
}: NewStaffForm): CheckedForm<NewStaffForm, ColaboradorPayload> {
  // Spreading '' adds nothing, so an empty optional field is left out of the body. Senha alone
  // isn't trimmed, since spaces may belong to it.
  const body: ColaboradorPayload = {
    nome: nome.trim(),
    email: email.trim(),
    ...(cpf.trim() && { cpf: cpf.trim() }),
    ...(senha && { senha }),
    ...(telefone.trim() && { telefone: telefone.trim() }),
  };
  return {
    body,
    errors: {
      nome: body.nome ? null : 'O campo Nome é obrigatório.',
      email: body.email ? null : 'O campo Email é obrigatório.',
    },
  };
}
