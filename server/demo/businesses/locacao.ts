import { fillContratos } from '../../contracts/demo/locacao.ts';
import { fillModelos } from '../../contracts/demo/modelos.ts';
import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillProdutos } from '../../products/demo/locacao.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { connectWhatsapp } from '../../settings/demo/whatsapp.ts';
import type { Business } from '../business.ts';

/** Formal wear for rent, under contracts. */
export const locacaoBusiness: Business = {
  name: 'locacao',
  empresa: {
    nome: 'Cambraia Trajes a Rigor',
    cnpj: '90641827000177',
    faturamento_mensal_centavos: 2_900_000,
    segmento: 'locacao',
    telefone: '+551932520177',
    email: 'contato@cambraiatrajes.exemplo.com.br',
    rua: 'Rua das Rendeiras, 318',
    numero: '318',
    endereco: 'Rua das Rendeiras, 318',
    bairro: 'Centro',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13010050',
  },
  shares: {
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '09:00', fechamento: '19:00' }, { domingo: { fechado: true } }),
    whatsapp: connectWhatsapp,
    modelos: fillModelos,
    contratos: fillContratos,
  },
};
