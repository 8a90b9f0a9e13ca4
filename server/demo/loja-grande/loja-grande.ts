/*
 * Describes a supermarket with a year of trade in the same Business shape as the small ones. Its
 * shares build on each other and fillBusiness runs them in the order written, so moving one can
 * leave a later one without its records.
 */
import { fillOrcamentos, fillPedidos } from '../../quotes/demo/loja-grande.ts';
import { employ, gerente } from '../../staff/demo/colaboradores.ts';
import { payWeekly } from '../../staff/demo/loja-grande.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import type { Business } from '../business.ts';
import { demoEmpresa } from '../empresas.ts';
import { fillClientes } from './clientes.ts';
import { fillProdutos } from './produtos.ts';
import { fillVendas } from './vendas.ts';

/** As large as real ones grow, and there only when asked for: for seeing how fast everything still is. */
export const lojaGrandeBusiness: Business = {
  name: 'loja-grande',
  empresa: {
    nome: 'Supermercado Paineira Alta',
    cnpj: '91553048000182',
    faturamento_mensal_centavos: 21_000_000,
    segmento: 'mercado',
    telefone: '+551932520193',
    email: 'contato@paineiraalta.exemplo.com.br',
    rua: 'Avenida dos Jequitibás, 1500',
    numero: '1500',
    endereco: 'Avenida dos Jequitibás, 1500',
    bairro: 'Jardim Alvorada',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13070110',
    permitir_venda_estoque_zerado: true,
    juros_dia_percentual: 0.033,
    multa_percentual: 2,
    dias_carencia_atraso: 3,
  },
  shares: {
    gerente: ({ company }) => employ(company, gerente, () => true),
    produtos: ({ company }) => fillProdutos(company),
    clientes: ({ company }) => fillClientes(company),
    // Draws on the products and customers inserted above: without products the baskets would be
    // empty, without customers every sale nameless.
    vendas: ({ company }) => fillVendas(company),
    orcamentos: fillOrcamentos,
    pedidos: fillPedidos,
    // The manager's record is read when this share runs, not when the module loads.
    comissoes: ({ company, store }) => payWeekly(company, store.everything.get(colaboradores, gerente)),
  },
};

/**
 * The same id that fillBusiness derives from the name.
 */
export const lojaGrande = demoEmpresa(lojaGrandeBusiness.name);
