import { fillComandas, fillMesas } from '../../comandas/demo/bar.ts';
import { fillClientes } from '../../customers/demo/clientes.ts';
import { openDelivery } from '../../delivery/demo/bar.ts';
import { fillPedidosDelivery } from '../../delivery/demo/evening.ts';
import { fillProdutos } from '../../products/demo/bar.ts';
import { linkIfood } from '../../settings/demo/ifood.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { acceptPixOnline } from '../../settings/demo/pix-online.ts';
import { fillLembretes } from '../../shell/demo/bar.ts';
import { employManager } from '../../staff/demo/colaboradores.ts';
import type { Business } from '../business.ts';

/** Comandas, tables, the kitchen and delivery. */
export const barBusiness: Business = {
  name: 'bar',
  empresa: {
    nome: 'Tamarindo Bar e Cozinha',
    cnpj: '90773341000192',
    faturamento_mensal_centavos: 6_200_000,
    segmento: 'restaurante',
    telefone: '+551932520178',
    email: 'contato@tamarindo.exemplo.com.br',
    rua: 'Avenida do Mirante, 88',
    numero: '88',
    endereco: 'Avenida do Mirante, 88',
    bairro: 'Vila Aurora',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13024200',
    permitir_venda_estoque_zerado: true,
  },
  shares: {
    gerente: employManager,
    produtos: fillProdutos,
    clientes: fillClientes,
    mesas: fillMesas,
    horarios: openingHours({ abertura: '06:00', fechamento: '05:59' }),
    comandas: fillComandas,
    lembretes: fillLembretes,
    pixOnline: acceptPixOnline,
    ifood: linkIfood,
    entregas: openDelivery,
    pedidosDelivery: fillPedidosDelivery,
  },
};
