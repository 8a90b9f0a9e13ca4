/*
 * Lists, adds, changes and removes the staff of a company. A member is spread over three records:
 * the person, an access record with the password hash under the same id, and a link for each
 * company; adding writes them in that order and then begins the commission terms. Every write
 * demands the owner first and makes its checks before it changes a record, so a refusal leaves
 * nothing half done. Form input passes through staffFields, and name and e-mail through
 * demandLogin.
 */
import { randomUUID } from 'node:crypto';
import { ownersOfOpenRegisters } from '../../../src/renderer/data/caixa/open-registers.ts';
import { formFields } from '../../frame/form-fields.ts';
import { hashPassword } from '../../frame/password.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { movimentosCaixa } from '../../sales/records/movimentos-caixa.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { findAccountByLogin } from '../../shell/accounts.ts';
import { acessos } from '../../shell/records/acessos.ts';
import { beginTerms, changeTerms, endTerms } from '../commission-terms.ts';
import { type Colaborador, colaboradorEmpresas, colaboradores, newColaborador } from '../records/colaboradores.ts';
import { getStaffMember, staffOf } from '../staff.ts';

export const colaboradoresResource: Resource = ({ routes, store }) => {
  const { everything } = store;

  /** Everyone may choose a colleague, for an appointment or a quote; what concerns only the member is for who manages the staff. */
  routes.get('/colaboradores', ({ caller, company }) => {
    const staff = staffOf(store, company);
    return caller.may('colaboradores:listar') ? staff : staff.map(asColleague);
  });

  routes.withBody<ColaboradorBody>().post('/colaboradores', ({ caller, company, now, body }) => {
    caller.demandOwner();
    // The empty defaults let a missing name or e-mail reach demandLogin, which answers 400, where
    // undefined would fail on trim.
    const fields = { nome: '', email: '', ...staffFields(body) };
    demandLogin(fields);

    const { usuario_id } = everything.get(empresas, String(company.companyId));
    const colaborador = everything.insert(colaboradores, newColaborador({ ...fields, usuario_id }));
    // Without a password nobody can log in yet.
    const senha = hashPassword(body.senha || randomUUID());
    // It shares the member's id, which is how a later change of password finds it.
    everything.insert(acessos, { id: colaborador.id, senha, ultima_empresa_id: null });
    company.insert(colaboradorEmpresas, { colaborador_id: colaborador.id });
    beginTerms(company, colaborador, now);
    return colaborador;
  });

  routes.withBody<ColaboradorBody>().patch('/colaboradores/:id', ({ caller, company, now, params, body }) => {
    caller.demandOwner();
    const before = getStaffMember(store, company, params.id);
    const fields = staffFields(body);
    // A form may send a few fields only, so the check runs on the stored member with the changes
    // laid over it.
    demandLogin({ ...before, ...fields });
    // An empty or absent password keeps the present one.
    if (body.senha) everything.update(acessos, before.id, { senha: hashPassword(String(body.senha)) });
    const terms = { store, colaborador_id: before.id, now };
    return changeTerms(terms, () => everything.update(colaboradores, before.id, fields));
  });

  /** Sales go on naming their seller, what they earned by them stays owed, and the login is free for someone else. */
  routes.delete('/colaboradores/:id', ({ caller, company, now, params }) => {
    caller.demandOwner();
    const member = getStaffMember(store, company, params.id);
    const { id } = member;
    // The links of all companies count, not just the caller's. Each register is checked before the
    // first change, so one that is open stops the whole removal.
    const links = everything.list(colaboradorEmpresas, { where: { colaborador_id: id } });
    for (const { empresa_id } of links) demandClosedRegister(store.company(empresa_id), member);
    endTerms(store, member, now);
    for (const link of links) everything.remove(colaboradorEmpresas, link.id);
    // The record stays and keeps its name, as sales and receipts still refer to it; the emptied
    // e-mail no longer blocks a new account.
    everything.update(colaboradores, id, { excluido: true, ativo: false, email: '', nome_usuario: '', cpf: '' });
  });

  // Without an id, as for a new member, any account with this e-mail is a conflict. With one, the
  // member's own account is let through, so saving an unchanged e-mail works.
  function demandLogin({ id, nome, email }: Pick<Colaborador, 'nome' | 'email'> & { id?: string }): void {
    if (!nome.trim() || !email.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome e o e-mail.');
    const namesake = findAccountByLogin(everything, email);
    if (namesake && namesake.id !== id) {
      const wayOut = 'Para trabalhar em outra empresa, a pessoa precisa de outro e-mail.';
      throw new Refusal(409, 'EMAIL_EM_USO', `Este e-mail já é usado por outra conta. ${wayOut}`);
    }
  }
};

/** Nobody else could close it, and its money would be in no closing. */
function demandClosedRegister(company: Records, { id, nome }: Colaborador): void {
  if (!ownersOfOpenRegisters(company.list(movimentosCaixa)).includes(id)) return;
  const wayOut = 'com o login dessa pessoa. Se preciso, defina uma nova senha para ela.';
  throw new Refusal(409, 'CAIXA_ABERTO', `Feche antes o caixa de ${nome}, ${wayOut}`);
}

/**
 * Fields are named one by one, so one that is added to Colaborador stays hidden from colleagues
 * until it is listed here.
 */
function asColleague({
  id,
  nome,
  email,
  telefone,
  url_imagem_perfil,
  bloqueado,
  dia_pagamento_salario,
  criado_em,
}: Colaborador) {
  return { id, nome, email, telefone, url_imagem_perfil, bloqueado, dia_pagamento_salario, criado_em };
}

/** Whose staff it is and whether they are still there is no matter of a form. */
function staffFields(form: ColaboradorBody): Partial<Colaborador> {
  const blank = newColaborador({ usuario_id: '', nome: '', email: '' });
  const { usuario_id, ativo, ...fields } = formFields(blank, form);
  return fields;
}

type ColaboradorBody = Partial<Colaborador> & { senha?: string };
