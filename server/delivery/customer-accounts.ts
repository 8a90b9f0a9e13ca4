/*
 * Opens delivery accounts, signs customers in and lets them choose a new password, all by phone
 * number. An account is a contasDelivery row under the customer's own id, holding the password's
 * hash. Sign-up and recovery take two calls: the first stores a hashed code through sendCode, the
 * second hands the typed code to takeCode, which uses it up. Until then a sign-up exists only in
 * its code row, with the name and the hashed password. Phones are compared in the form
 * whatsappNumber gives them, and one LoginAttempts counter serves sign-in and codes under
 * different keys.
 */
import { randomInt } from 'node:crypto';
import { type Cliente, clientes, newCliente } from '../customers/records/clientes.ts';
import { demandTexts } from '../frame/demand-texts.ts';
import { hashPassword, passwordMatches } from '../frame/password.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { whatsappNumber } from '../settings/whatsapp.ts';
import { LoginAttempts } from '../shell/login-attempts.ts';
import type { Loja } from './loja.ts';
import { type CodigoDelivery, codigosDelivery, contasDelivery } from './records/contas-delivery.ts';

/**
 * Ten minutes, 600,000 milliseconds.
 */
const CODE_VALID_MS = 10 * 60 * 1000;

/**
 * Keeps sign-up and recovery codes apart: a code sent for one isn't found for the other.
 */
type Purpose = CodigoDelivery['finalidade'];

/** Passwords and codes can't be tried out. */
const attempts = new LoginAttempts();

/** The account opens once the code, which goes to the phone, comes back. */
export function beginSignUp(loja: Loja, form: { nome: string; telefone: string; senha: string }): string {
  demandTexts(form, { nome: 100, telefone: 30, senha: 200 });
  const telefone = phoneOf(form.telefone);
  if (!form.nome?.trim()) throw invalid('Informe seu nome.');
  // Hashed before anything is stored, since the hash waits in the code row until the phone is
  // confirmed.
  const senha = hashPassword(newPassword(form.senha));
  if (accountOf(loja.company, telefone)) {
    throw new Refusal(409, 'CONTA_EXISTENTE', 'Já existe uma conta delivery com este telefone.');
  }
  return sendCode(loja.company, 'cadastro', telefone, { nome: form.nome.trim(), senha });
}

/**
 * Needs only the phone, because name and password hash are carried over from the pending code row.
 * An expired row still serves here, as codeFor doesn't look at the time.
 */
export function repeatSignUpCode({ company }: Loja, typedPhone: string): string {
  const telefone = phoneOf(typedPhone);
  const begun = codeFor(company, 'cadastro', telefone);
  if (!begun) throw new Refusal(404, 'CADASTRO_NAO_ENCONTRADO', 'Preencha o cadastro de novo.');
  // begun.senha is a hash already and must not be hashed again.
  return sendCode(company, 'cadastro', telefone, begun);
}

/** The phone's owner may be a customer already: their addresses and credit are there at once. */
export function confirmSignUp(loja: Loja, { telefone, codigo }: { telefone: string; codigo: string }): Cliente {
  const { company } = loja;
  // The number comes back in its normalised form, so the search and the insert below don't depend
  // on how it was typed this time.
  const { nome, senha, telefone: number } = takeCode(company, 'cadastro', telefone, codigo);
  // With several customers on one phone the first gets the account. A known customer keeps the
  // name on record and the one typed at sign-up is dropped.
  const known = customersWith(company, number)[0];
  const cliente = known
    ? company.update(clientes, known.id, { cliente_delivery: true })
    : company.insert(clientes, newCliente({ nome, telefone: `+${number}`, cliente_delivery: true }));
  setPassword(company, cliente.id, senha);
  return cliente;
}

export function signIn({ company }: Loja, { telefone, senha }: { telefone: string; senha: string }): Cliente {
  const number = whatsappNumber(telefone);
  // The company is part of the key, so failures at one store don't lock the same phone out at
  // another.
  const key = `${company.companyId} ${number}`;
  attempts.demandRoom(key);
  const account = accountOf(company, number);
  // An unknown phone and a wrong password get the same answer and both count as failures, so the
  // answer doesn't tell which phones have an account.
  if (!account || !passwordMatches(String(senha ?? ''), account.senha)) {
    attempts.failed(key);
    throw new Refusal(401, 'LOGIN_INVALIDO', 'Telefone ou senha incorretos.');
  }
  attempts.succeeded(key);
  return account.cliente;
}

export function beginRecovery({ company }: Loja, typedPhone: string): string {
  const telefone = phoneOf(typedPhone);
  if (!accountOf(company, telefone)) {
    throw new Refusal(404, 'CONTA_NAO_ENCONTRADA', 'Não existe conta delivery com este telefone.');
  }
  // Name and password stay empty because the new password only comes with resetPassword.
  return sendCode(company, 'recuperacao', telefone, { nome: '', senha: '' });
}

export function resetPassword(
  { company }: Loja,
  form: { telefone: string; codigo: string; nova_senha: string },
): Cliente {
  // Checked before the code is taken: a password that is too short leaves the code usable for
  // another go.
  const senha = hashPassword(newPassword(form.nova_senha));
  const { telefone } = takeCode(company, 'recuperacao', form.telefone, form.codigo);
  // Looked up again, since the customer may have been removed after the code went out.
  const cliente = accountOf(company, telefone)?.cliente;
  if (!cliente) throw new Refusal(404, 'CONTA_NAO_ENCONTRADA', 'Não existe conta delivery com este telefone.');
  setPassword(company, cliente.id, senha);
  return cliente;
}

/** The phone is the login: whoever has it can take the account over, so none gets in without a code. */
export function demandOwnPhone(cliente: Cliente, typedPhone: string | undefined): void {
  // Passes when no phone is given or when it is the same number in another spelling. Only a real
  // change is refused.
  if (!typedPhone || whatsappNumber(typedPhone) === whatsappNumber(cliente.telefone)) return;
  throw new Refusal(409, 'TELEFONE_NAO_CONFIRMADO', 'O telefone da conta só muda com a confirmação por código.');
}

/**
 * Expects a hash, not the typed password. Creates the account at the first call and replaces the
 * hash later.
 */
export function setPassword(company: Records, cliente_id: string, senha: string): void {
  if (company.find(contasDelivery, cliente_id)) company.update(contasDelivery, cliente_id, { senha });
  else company.insert(contasDelivery, { id: cliente_id, senha });
}

/**
 * Several customers can share a phone, so this goes on to the first who has an account instead of
 * stopping at the first match.
 */
function accountOf(company: Records, telefone: string): { cliente: Cliente; senha: string } | undefined {
  for (const cliente of customersWith(company, telefone)) {
    const account = company.find(contasDelivery, cliente.id);
    if (account) return { cliente, senha: account.senha };
  }
  return undefined;
}

/** Registered customers with this phone, given as WhatsApp numbers it. */
export function customersWith(company: Records, telefone: string): Cliente[] {
  // Without this, an empty number would match customers whose own phone normalises to nothing.
  if (!telefone) return [];
  const registered = company.list(clientes, { where: { excluido: false } });
  // Stored phones may be written in different ways, so each is normalised here rather than matched
  // in the query.
  return registered.filter((cliente) => whatsappNumber(cliente.telefone) === telefone);
}

/** In the test mode no message goes out: the answer tells the code. */
function sendCode(
  company: Records,
  finalidade: Purpose,
  telefone: string,
  { nome, senha }: Pick<CodigoDelivery, 'nome' | 'senha'>,
): string {
  // The draw runs from 0 to 999999, and 42 is sent as '000042'.
  const codigo = String(randomInt(1_000_000)).padStart(6, '0');
  const expira_em = new Date(Date.now() + CODE_VALID_MS).toISOString();
  const known = codeFor(company, finalidade, telefone);
  // Keeps one code for each phone and purpose: a new one ends the one before it.
  if (known) company.remove(codigosDelivery, known.id);
  company.insert(codigosDelivery, { finalidade, telefone, codigo: hashPassword(codigo), expira_em, nome, senha });
  return `Enviamos um código pelo WhatsApp. Em modo de teste, o código é ${codigo}.`;
}

/** A code serves once. */
function takeCode(company: Records, finalidade: Purpose, typedPhone: string, codigo: string): CodigoDelivery {
  const telefone = phoneOf(typedPhone);
  // The purpose is in the key, so wrong recovery codes don't use up the tries for sign-up or
  // sign-in.
  const key = `${company.companyId} ${finalidade} ${telefone}`;
  attempts.demandRoom(key);
  const sent = codeFor(company, finalidade, telefone);
  // Both sides come from toISOString, whose fixed format sorts as text in order of time.
  const isValid = sent && sent.expira_em > new Date().toISOString();
  if (!isValid || !passwordMatches(String(codigo ?? ''), sent.codigo)) {
    attempts.failed(key);
    throw new Refusal(400, 'CODIGO_INVALIDO', 'Código inválido ou vencido.');
  }
  attempts.succeeded(key);
  // Removed only after the code matched, so a mistyped one can be tried again. The row's contents
  // live on in the returned value.
  company.remove(codigosDelivery, sent.id);
  return sent;
}

function codeFor(company: Records, finalidade: Purpose, telefone: string): CodigoDelivery | undefined {
  return company.first(codigosDelivery, { where: { telefone, finalidade } });
}

/**
 * Turns a typed phone into the form the lookups use and refuses one that yields no number.
 */
function phoneOf(typed: string): string {
  const telefone = whatsappNumber(typed);
  if (!telefone) throw invalid('Informe um telefone válido com DDD.');
  return telefone;
}

/**
 * Accepts 6 and 72 themselves. A missing password counts as an empty text and is refused.
 */
function newPassword(senha: unknown): string {
  const password = String(senha ?? '');
  if (password.length >= 6 && password.length <= 72) return password;
  throw invalid('A senha precisa ter de 6 a 72 caracteres.');
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
