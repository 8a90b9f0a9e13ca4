import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillProdutos } from '../../products/demo/oficina.ts';
import { fillOrcamentos, fillVeiculos } from '../../quotes/demo/oficina.ts';
import { fillNotas } from '../../reports/demo/oficina.ts';
import { fillVendasComNotas } from '../../sales/demo/oficina.ts';
import { acceptFinancing } from '../../settings/demo/financing.ts';
import { showLogo } from '../../settings/demo/logo.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { employTechnicians } from '../../staff/demo/technicians.ts';
import type { Business } from '../business.ts';

/** Parts and services, and quotes for vehicles; fiscal notes under Simples Nacional. */
export const oficinaBusiness: Business = {
  name: 'oficina',
  empresa: {
    nome: 'Oficina Biela de Ouro',
    cnpj: '90639415000100',
    inscricao_estadual: '244639415110',
    regime_tributario: 'simples_nacional',
    tipo_cupom: 'nfce_nfe',
    emite_nfse_venda_mista: true,
    faturamento_mensal_centavos: 4_800_000,
    segmento: 'oficina_mecanica',
    telefone: '+551932520215',
    email: 'contato@bieladeouro.exemplo.com.br',
    rua: 'Avenida dos Tropeiros, 1340',
    numero: '1340',
    endereco: 'Avenida dos Tropeiros, 1340',
    bairro: 'Vila Industrial',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13035270',
  },
  shares: {
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '08:00', fechamento: '18:00' }, { domingo: { fechado: true } }),
    notas: fillNotas,
    vendas: fillVendasComNotas,
    equipe: employTechnicians,
    marca: showLogo('rod', '#b45309'),
    financiamento: acceptFinancing,
    veiculos: fillVeiculos,
    orcamentos: fillOrcamentos,
  },
};
