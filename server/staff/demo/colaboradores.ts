import { demoId } from '../../demo/demo-id.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { colaboradorEmpresas, colaboradores, colaboradorPermissoes, newColaborador } from '../records/colaboradores.ts';
import { permissoes } from '../records/permissoes.ts';

export const gerente = demoId('colaborador', 'gerente');
export const caixa = demoId('colaborador', 'caixa');

const cashierPermissions = [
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
      comissiona_produtos: true,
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
    }),
  );

  const isManagement = (chave: string) => chave.startsWith('empresa:') || chave === 'configuracoes:empresa';
  employ(store, gerente, mercado, (chave) => !isManagement(chave));
  employ(store, gerente, bar, (chave) => !isManagement(chave));
  employ(store, caixa, mercado, (chave) => cashierPermissions.includes(chave));
}

function employ(store: Store, colaborador_id: string, companyId: string, may: (chave: string) => boolean): void {
  const company = store.company(companyId);
  company.insert(colaboradorEmpresas, { colaborador_id });
  for (const { id } of permissoes.filter(({ chave }) => may(chave))) {
    company.insert(colaboradorPermissoes, { colaborador_id, permissao_id: id });
  }
}
