import type { PermissionCode } from '../../../src/renderer/data/session/permission-code.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import type { Store } from '../../frame/store.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { colaboradorEmpresas, colaboradores, colaboradorPermissoes, newColaborador } from '../records/colaboradores.ts';
import { permissoes } from '../records/permissoes.ts';

export const gerente = demoId('colaborador', 'gerente');
export const caixa = demoId('colaborador', 'caixa');

const cashierPermissions: PermissionCode[] = [
  'caixa:abertura',
  'caixa:fechamento',
  'clientes:listar',
  'comandas:criar',
  'comandas:fechar',
  'comandas_itens:adicionar',
  'itens_preparo:criar',
  'itens_preparo:listar',
  'produtos:listar',
  'vendas:criar',
];

export function fillColaboradores(store: Store): void {
  const shared = { usuario_id: demoOwner, cidade: 'Campinas', estado: 'SP', dia_pagamento_salario: 5 };
  store.everything.insert(
    colaboradores,
    newColaborador({
      ...shared,
      id: gerente,
      nome: 'Rafael Nogueira',
      nome_usuario: 'gerente',
      email: 'rafael@exemplo.com.br',
      cpf: '90010040323',
      telefone: '+5519991200345',
      salario: 3800,
      comissao: 2,
    }),
  );
  store.everything.insert(
    colaboradores,
    newColaborador({
      ...shared,
      id: caixa,
      nome: 'Bianca Moura',
      nome_usuario: 'caixa',
      email: 'bianca@exemplo.com.br',
      cpf: '90010050477',
      telefone: '+5519991200762',
      salario: 2100,
      pagamento_periodicidade: 'quinzenal',
      liberar_carteira: false,
    }),
  );
}

/** The manager may do everything but set up the company. */
export function employManager({ company }: DemoCompany): void {
  employ(company, gerente, (chave) => !chave.startsWith('empresa:') && chave !== 'configuracoes:empresa');
}

export function employCashier({ company }: DemoCompany): void {
  employ(company, caixa, (chave) => cashierPermissions.includes(chave));
}

export function employ(company: Records, colaborador_id: string, may: (chave: PermissionCode) => boolean): void {
  company.insert(colaboradorEmpresas, { colaborador_id });
  for (const { id } of permissoes.filter(({ chave }) => may(chave))) {
    company.insert(colaboradorPermissoes, { colaborador_id, permissao_id: id });
  }
}
