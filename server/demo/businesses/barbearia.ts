import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillProdutos } from '../../products/demo/barbearia.ts';
import { fillAgenda, fillConfiguracoesAgenda } from '../../scheduling/demo/barbearia.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { acceptPixOnline } from '../../settings/demo/pix-online.ts';
import { fillBarbeiros } from '../../staff/demo/barbearia.ts';
import type { Business } from '../business.ts';

/** The agenda, its comandas and the public booking pages. */
export const barbeariaBusiness: Business = {
  name: 'barbearia',
  empresa: {
    nome: 'Barbearia Figueira Torta',
    cnpj: '90661287000193',
    faturamento_mensal_centavos: 2_600_000,
    segmento: 'barbearia',
    telefone: '+551932520233',
    email: 'contato@figueiratorta.exemplo.com.br',
    rua: 'Rua da Figueira, 27',
    numero: '27',
    endereco: 'Rua da Figueira, 27',
    bairro: 'Cambuí',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13025120',
  },
  shares: {
    equipe: fillBarbeiros,
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '09:00', fechamento: '20:00' }),
    pixOnline: acceptPixOnline,
    configuracoesAgenda: fillConfiguracoesAgenda,
    agenda: fillAgenda,
  },
};
