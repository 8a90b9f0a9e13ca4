/*
 * Holds the shape of the company form, its initial values and two levels of checking.
 * `isCompanyFilledIn` is the loose one, enough to enable the button to continue;
 * `validateCompanyAnswers` is the strict one, run when that button is pressed, and gives a message
 * for each field that fails.
 */
import { isValidCnpj } from '../../data/cnpj.ts';
import { onlyDigits } from '../../data/digits.ts';
import type { DimensaoCidade, DimensaoEstado } from '../company/dimensoes-record.ts';

/** The company's data as typed. */
export interface CompanyAnswers {
  nomeEmpresa: string;
  nomeFantasia: string;
  cnpj: string;
  regimeTributario: string;
  telefone: string;
  email: string;
  /** In centavos. */
  faturamentoMensal: number | null;
  cep: string;
  rua: string;
  bairro: string;
  estado: DimensaoEstado | null;
  cidade: DimensaoCidade | null;
}

/**
 * A field without an error has no key at all, so an empty object means that everything is right.
 */
export type CompanyAnswerErrors = Partial<Record<keyof CompanyAnswers, string>>;

/**
 * The tax regime starts with a choice made, so it counts as filled in from the beginning.
 */
export const emptyCompanyAnswers: CompanyAnswers = {
  nomeEmpresa: '',
  nomeFantasia: '',
  cnpj: '',
  regimeTributario: 'simples_nacional',
  telefone: '',
  email: '',
  faturamentoMensal: null,
  cep: '',
  rua: '',
  bairro: '',
  estado: null,
  cidade: null,
};

/** Whether there is something in every field; `validateCompanyAnswers` says whether it is right. */
export function isCompanyFilledIn({ telefone, ...answers }: CompanyAnswers): boolean {
  // Text of nothing but spaces is empty. Zero counts as filled in, so a revenue of 0 passes here
  // and is refused by the validation.
  const isFilled = (answer: unknown) => answer !== null && (typeof answer !== 'string' || answer.trim() !== '');
  // The telephone is judged by its digits, not by its text: "(16) 3333-4444" has 10 and passes,
  // "(16) 3333-444" has 9 and does not.
  return onlyDigits(telefone).length >= 10 && Object.values(answers).every(isFilled);
}

export function validateCompanyAnswers(answers: CompanyAnswers): CompanyAnswerErrors {
  // Each rule is the field, whether its answer is right, and the message if it is not. A new field
  // in `CompanyAnswers` is not checked until it gets a row here, as the compiler does not ask for
  // one.
  const rules: [keyof CompanyAnswers, boolean, string][] = [
    ['nomeEmpresa', isWritten(answers.nomeEmpresa), 'Informe a razão social.'],
    ['nomeFantasia', isWritten(answers.nomeFantasia), 'Informe o nome fantasia.'],
    ['cnpj', isValidCnpj(answers.cnpj), 'Digite um CNPJ válido.'],
    ['regimeTributario', isWritten(answers.regimeTributario), 'Selecione o regime tributário.'],
    ['telefone', onlyDigits(answers.telefone).length >= 10, 'Informe um telefone válido.'],
    ['email', isValidEmail(answers.email), 'Digite um e-mail válido.'],
    ['faturamentoMensal', Boolean(answers.faturamentoMensal), 'Informe o faturamento mensal.'],
    ['cep', onlyDigits(answers.cep).length === 8, 'Digite um CEP com 8 dígitos.'],
    ['rua', isWritten(answers.rua), 'Informe a rua.'],
    ['bairro', isWritten(answers.bairro), 'Informe o bairro.'],
    ['estado', answers.estado !== null, 'Selecione o estado.'],
    ['cidade', answers.cidade !== null, 'Selecione a cidade.'],
  ];
  // Keeps the failed rules and drops their middle element, which leaves pairs of field and
  // message.
  return Object.fromEntries(rules.filter(([, isRight]) => !isRight).map(([field, , message]) => [field, message]));
}

/**
 * Asks for one "@" and a dot with text on both sides after it, and no spaces inside: "ola@sabia"
 * fails for want of the dot. Spaces at the ends are ignored.
 */
export function isValidEmail(text: string): boolean {
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text.trim());
}

const isWritten = (text: string) => text.trim() !== '';
