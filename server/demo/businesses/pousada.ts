import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillHospedes, fillQuartos } from '../../lodging/demo/pousada.ts';
import { fillProdutos } from '../../products/demo/pousada.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import type { Business } from '../business.ts';

/** Rooms, reservations and stays. */
export const pousadaBusiness: Business = {
  name: 'pousada',
  empresa: {
    nome: 'Pousada Serra Mansa',
    cnpj: '90733418000109',
    faturamento_mensal_centavos: 3_800_000,
    segmento: 'hospedagem',
    telefone: '+551938240061',
    email: 'reservas@serramansa.exemplo.com.br',
    rua: 'Estrada do Mirante, 410',
    numero: '410',
    endereco: 'Estrada do Mirante, 410',
    bairro: 'Serra',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13105800',
  },
  shares: {
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '07:00', fechamento: '22:00' }),
    quartos: fillQuartos,
    hospedes: fillHospedes,
  },
};
