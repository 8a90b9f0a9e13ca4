import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillProdutos } from '../../products/demo/assistencia.ts';
import { fillOrcamentos, fillPedidos } from '../../quotes/demo/assistencia.ts';
import { showLogo } from '../../settings/demo/logo.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { employTechnicians } from '../../staff/demo/technicians.ts';
import type { Business } from '../business.ts';

/** Devices that come in for repair: their quotes, service orders and the orders board. */
export const assistenciaBusiness: Business = {
  name: 'assistencia',
  empresa: {
    nome: 'Lamparina Assistência Técnica',
    cnpj: '90715238000196',
    faturamento_mensal_centavos: 3_100_000,
    segmento: 'assistencia_tecnica',
    telefone: '+551932520251',
    email: 'contato@lamparina.exemplo.com.br',
    rua: 'Rua dos Relojoeiros, 63',
    numero: '63',
    endereco: 'Rua dos Relojoeiros, 63',
    bairro: 'Centro',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13010141',
    mostrar_sku_orcamento: true,
  },
  shares: {
    equipe: employTechnicians,
    marca: showLogo('phone', '#0e7490'),
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '09:00', fechamento: '18:00' }, { domingo: { fechado: true } }),
    orcamentos: fillOrcamentos,
    pedidos: fillPedidos,
  },
};
