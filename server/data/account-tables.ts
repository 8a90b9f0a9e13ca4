/*
 * Builds the rows that a station stores about accounts: permissions, staff, the owner, and the
 * forms of payment. Person records go through pick, which copies only named fields, so a field
 * added to those records stays out of the tables until it is listed here. Some tables cover the
 * current company and others all companies of the caller, so the choice between company and
 * everything matters in each line.
 */
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { paymentFormsOf } from '../settings/resources/pagamentos.ts';
import { usuarios } from '../shell/records/usuarios.ts';
import { colaboradorEmpresas, colaboradores, colaboradorPermissoes } from '../staff/records/colaboradores.ts';
import { permissoes } from '../staff/records/permissoes.ts';

/** Who may do what where: the login without a connection goes by it. */
export function permissionTables({ caller, company }: LoggedInCall, everything: Records) {
  const owner = everything.get(usuarios, caller.ownerId);
  // The people linked to the current company; the filter below uses their ids to leave out
  // colleagues who work only elsewhere, unless they are deleted.
  const staff = company.list(colaboradorEmpresas).map(({ colaborador_id }) => colaborador_id);
  const companies = caller.companies.map(({ id }) => id);
  return {
    permissoes_global: permissoes,
    empresa_permissoes: permissoes.map(({ id }) => ({ empresa_id: company.companyId, permissao_id: id })),
    colaborador_permissoes: company.list(colaboradorPermissoes),
    colaborador_empresas: everything.list(colaboradorEmpresas, { where: { empresa_id: companies } }),
    usuarios: [pick(owner, ['id', 'nome', 'sobrenome', 'nome_usuario', 'email', 'papel', ...state])],
    // Also who has left: a station keeps the login of whom it isn't told of.
    colaboradores: everything
      .list(colaboradores, { where: { usuario_id: owner.id } })
      .filter(({ id, excluido }) => excluido || staff.includes(id))
      .map((person) => pick(person, ['id', 'usuario_id', 'nome', 'email', 'url_imagem_perfil', 'bloqueado', ...state])),
  };
}

/**
 * Shared by the owner's and the staff's rows, so both tell a station whether the account is still
 * active.
 */
const state = ['ativo', 'excluido', 'criado_em', 'atualizado_em'] as const;

/**
 * Splits one merged list into two tables: the form itself, and what the company set for it. The
 * second joins the company's id and the form's id into its key, because the form's id alone would
 * be the same in every company. The company's own ativo is in the second table; the first has true
 * throughout.
 */
export function paymentFormTables({ caller, company }: LoggedInCall) {
  const forms = paymentFormsOf(company);
  return {
    sistema_forma_pagamento: forms.map((form) => ({
      ...pick(form, ['id', 'codigo', 'nome', 'descricao', 'icon_classe', 'ordens', 'usa_gateway', 'online_disponivel']),
      ativo: true,
    })),
    sistema_forma_pagamento_usuario: forms.map((form) => ({
      ...pick(form, ['ativo', 'ativo_online', 'taxa_mensal', 'taxa_mensal_tipo']),
      id: `${company.companyId}:${form.id}`,
      forma_pagamento_id: form.id,
      usuario_id: caller.ownerId,
      empresa_id: company.companyId,
    })),
  };
}

function pick<T extends object, Field extends keyof T>(record: T, fields: readonly Field[]): Pick<T, Field> {
  return Object.fromEntries(fields.map((field) => [field, record[field]])) as Pick<T, Field>;
}
