import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { placeNames } from '../shell/records/lugares.ts';
import { type Empresa, empresas, newEmpresa } from './records/empresas.ts';

export function createCompany(everything: Records, usuario_id: string, form: Partial<Empresa>): Empresa {
  const { nome = '', ...fields } = companyChanges(everything, form);
  demandName(nome);
  return everything.insert(empresas, newEmpresa({ ...firstRules, ...fields, nome, usuario_id }));
}

/**
 * A new company can sell before it has counted its stock, charges delay as its settings show it, and sets up its fiscal
 * notes before it issues any.
 */
const firstRules: Partial<Empresa> = {
  permitir_venda_estoque_zerado: true,
  mostrar_sku_orcamento: true,
  juros_dia_percentual: 1,
  multa_percentual: 10,
  dias_carencia_atraso: 0,
  exige_certificado: true,
};

export function changeCompany(everything: Records, id: string, form: Partial<Empresa>): Empresa {
  const changes = companyChanges(everything, form, id);
  if (changes.nome !== undefined) demandName(changes.nome);
  return everything.update(empresas, id, changes);
}

/** A form holds ids of places, records also their names. Who owns a company is no matter of a form. */
function companyChanges(everything: Records, form: Partial<Empresa>, ownId?: string): Partial<Empresa> {
  const { id, usuario_id, horarios_funcionamento, ...fields } = form as Partial<Empresa> & Record<string, unknown>;
  const cnpj = digitsOf(fields.cnpj);
  const namesake = cnpj && everything.list(empresas).find((company) => digitsOf(company.cnpj) === cnpj);
  if (namesake && namesake.id !== ownId) {
    throw new Refusal(409, 'CNPJ_EM_USO', 'Já existe uma empresa cadastrada com este CNPJ.');
  }
  return { ...fields, ...placeNames(fields), ...(fields.rua !== undefined && streetFields(fields.rua)) };
}

/** The form takes street and number in one: Rua das Flores, 123. */
function streetFields(rua: string): Pick<Empresa, 'endereco' | 'numero'> {
  return { endereco: rua, numero: /,\s*(\d+)/.exec(rua)?.[1] ?? '' };
}

function demandName(nome: string): void {
  if (!nome.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome da empresa.');
}

function digitsOf(cnpj: string | undefined): string {
  return (cnpj ?? '').replace(/\D/g, '');
}
