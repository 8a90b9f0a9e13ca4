/*
 * Holds the fixed list of permissions that staff can be granted. It is written as compact rows,
 * which are checked against the Row type and then turned into objects with named fields. The check
 * ensures that each code is a known PermissionCode, but not that each PermissionCode has a row,
 * nor that ids and codes are unique. The array is built once, when the module loads, and is shared
 * by whoever imports it.
 */
import type { PermissionCode } from '../../../src/renderer/data/session/permission-code.ts';

/**
 * What can be granted, with the texts to show for it. The menu can't be worked out from the code:
 * 'home:ver_resumo_vendas' belongs to Vendas and 'relatorios:analise_operacional' to Dashboard.
 */
export interface Permissao {
  /**
   * Digits, but a string, so compare it as text. A new permission goes where its code sorts and
   * takes an id that was never used, so the ids needn't stay in step with the order.
   */
  id: string;
  /**
   * An area and an action with a colon between them. Callers that grant permissions, such as the
   * demo staff, choose by this code, while the stored grants hold the id.
   */
  chave: PermissionCode;
  /** The menu that comes with it. */
  menu: string;
  /**
   * Portuguese text for people to read, with its accents, which the menu names go without: 'Ver
   * orçamentos' stands under 'Orcamentos'.
   */
  descricao: string;
}

/**
 * The position decides the meaning. A code in the wrong place fails to compile, but menu and
 * description are both plain strings, so swapping them goes unnoticed. Without this type on the
 * rows, they would be inferred as arrays of strings, and `chave` would no longer fit
 * PermissionCode.
 */
type Row = [id: string, chave: PermissionCode, menu: string, descricao: string];

/** Every permission there is, ordered by its code. Ids are given once and never change: the staff's grants name them. */
export const permissoes: Permissao[] = (
  [
    ['101', 'agendamentos:excluir_comanda', 'Agendamentos', 'Excluir comanda do agendamento'],
    ['102', 'agendamentos:faturar', 'Agendamentos', 'Faturar agendamentos'],
    ['103', 'agendamentos:listar', 'Agendamentos', 'Ver agendamentos'],
    ['104', 'agendamentos:resumo_gaveta', 'Agendamentos', 'Ver resumo da gaveta'],
    ['105', 'agendamentos:visualizar_comandas_outros', 'Agendamentos', 'Ver comandas de outros colaboradores'],
    ['106', 'caixa:abertura', 'Caixa', 'Abrir o caixa'],
    ['107', 'caixa:fechamento', 'Caixa', 'Fechar o caixa'],
    ['108', 'catalogo:listar', 'Catalogo', 'Ver o catálogo'],
    ['109', 'clientes:listar', 'Clientes', 'Ver clientes'],
    ['110', 'colaboradores:listar', 'Colaboradores', 'Ver colaboradores'],
    ['111', 'comandas:criar', 'Comandas', 'Abrir comandas'],
    ['112', 'comandas:fechar', 'Comandas', 'Fechar comandas'],
    ['113', 'comandas:trocar_mesa', 'Comandas', 'Trocar comandas de mesa'],
    ['114', 'comandas_itens:adicionar', 'Comandas', 'Lançar itens em comandas'],
    ['115', 'comandas_mesas:atualizar', 'Comandas', 'Editar mesas'],
    ['116', 'comandas_mesas:criar', 'Comandas', 'Criar mesas'],
    ['117', 'comandas_mesas:excluir', 'Comandas', 'Excluir mesas'],
    ['118', 'configuracoes:empresa', 'Empresa', 'Abrir as configurações da empresa'],
    ['119', 'contas_pagar:listar', 'Contas a Pagar', 'Ver contas a pagar'],
    ['120', 'contratos:listar', 'Contratos', 'Ver contratos'],
    ['121', 'dashboard:overview', 'Dashboard', 'Ver os indicadores'],
    ['122', 'delivery:listar', 'Delivery', 'Ver pedidos de delivery'],
    ['123', 'empresa:config_carteira', 'Empresa', 'Configurar a carteira'],
    ['124', 'empresa:config_funcionamento', 'Empresa', 'Configurar horários de funcionamento'],
    ['125', 'empresa:config_geral', 'Empresa', 'Configurar dados gerais'],
    ['126', 'empresa:config_integracoes', 'Empresa', 'Configurar integrações'],
    ['127', 'empresa:config_nfe', 'Empresa', 'Configurar notas fiscais'],
    ['128', 'empresa:config_pagamentos', 'Empresa', 'Configurar pagamentos'],
    ['129', 'empresa:config_regras_vendas', 'Empresa', 'Configurar regras de vendas'],
    ['130', 'empresa:configurar_impressao', 'Empresa', 'Configurar a impressão'],
    ['131', 'home:ver_resumo_vendas', 'Vendas', 'Ver o resumo de vendas no início'],
    ['132', 'hospedagem:atualizar', 'Hospedagem', 'Editar estadias'],
    ['133', 'hospedagem:cancelar', 'Hospedagem', 'Cancelar reservas e estadias'],
    ['134', 'hospedagem:checkin', 'Hospedagem', 'Fazer check-in'],
    ['135', 'hospedagem:criar', 'Hospedagem', 'Criar reservas'],
    ['136', 'hospedagem:fechar', 'Hospedagem', 'Fechar estadias'],
    ['137', 'hospedagem:itens_adicionar', 'Hospedagem', 'Lançar itens na estadia'],
    ['138', 'hospedagem:itens_remover', 'Hospedagem', 'Remover itens da estadia'],
    ['139', 'hospedagem:quartos_gerenciar', 'Hospedagem', 'Gerenciar quartos'],
    ['140', 'itens_preparo:criar', 'Preparo', 'Enviar itens para preparo'],
    ['141', 'itens_preparo:listar', 'Preparo', 'Ver itens em preparo'],
    ['142', 'lembretes:listar', 'Lembretes', 'Ver lembretes'],
    ['143', 'orcamentos:criar', 'Orcamentos', 'Criar orçamentos'],
    ['144', 'orcamentos:editar_valor', 'Orcamentos', 'Editar valores do orçamento'],
    ['145', 'orcamentos:listar', 'Orcamentos', 'Ver orçamentos'],
    ['146', 'ordens_servico:criar', 'Ordens de Servico', 'Criar ordens de serviço'],
    ['147', 'ordens_servico:listar', 'Ordens de Servico', 'Ver ordens de serviço'],
    ['148', 'patrimonio:listar', 'Patrimonio', 'Ver o patrimônio'],
    ['149', 'pedidos:listar', 'Pedidos', 'Ver pedidos'],
    ['150', 'produtos:listar', 'Produtos', 'Ver produtos'],
    ['151', 'produtos:ver_custo', 'Produtos', 'Ver o custo dos produtos'],
    ['152', 'relatorios:analise_operacional', 'Dashboard', 'Ver a análise operacional'],
    ['153', 'relatorios:todos_responsaveis', 'Dashboard', 'Ver relatórios de todos os responsáveis'],
    ['154', 'servicos:listar', 'Servicos', 'Ver serviços'],
    ['155', 'vendas:criar', 'Vendas', 'Vender'],
    ['156', 'vendas:editar_preco_livre', 'Vendas', 'Alterar preços na venda'],
    ['157', 'vendas:estornar', 'Vendas', 'Estornar vendas'],
  ] satisfies Row[]
).map(([id, chave, menu, descricao]) => ({ id, chave, menu, descricao }));
