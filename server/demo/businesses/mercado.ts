import { fillClientes } from '../../customers/demo/clientes.ts';
import { fillFreguesia } from '../../customers/demo/mercado.ts';
import { fillContas } from '../../payables/demo/mercado.ts';
import { fillBalcao, fillProdutos, fillVitrine } from '../../products/demo/mercado.ts';
import { fillOrcamentos } from '../../quotes/demo/mercado.ts';
import { fillHistorico } from '../../reports/demo/mercado.ts';
import { fillVendas } from '../../sales/demo/mercado.ts';
import { fillDividas } from '../../sales/demo/mercado-debts.ts';
import { fillVendasDesfeitas } from '../../sales/demo/mercado-undone.ts';
import { switchOnChargeNotice } from '../../settings/demo/charge-notice.ts';
import { fillCarteira, setCardFees } from '../../settings/demo/mercado.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { connectWhatsapp } from '../../settings/demo/whatsapp.ts';
import { fillLembretes } from '../../shell/demo/mercado.ts';
import { employCashier, employManager } from '../../staff/demo/colaboradores.ts';
import { fillEquipe } from '../../staff/demo/mercado.ts';
import { fillPagamentos } from '../../staff/demo/mercado-pagamentos.ts';
import { fillBens, fillCompras } from '../../stock/demo/mercado.ts';
import type { Business } from '../business.ts';

/** The counter, customers and their debts, stock and staff; no fiscal notes. */
export const mercadoBusiness: Business = {
  name: 'mercado',
  empresa: {
    nome: 'Mercado Três Ipês',
    cnpj: '90410827000166',
    inscricao_estadual: '110042490114',
    faturamento_mensal_centavos: 8_500_000,
    segmento: 'mercado',
    telefone: '+551932520141',
    email: 'contato@tresipes.exemplo.com.br',
    rua: 'Rua das Paineiras, 214',
    numero: '214',
    endereco: 'Rua das Paineiras, 214',
    bairro: 'Jardim Alvorada',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13070110',
    exibir_produtos_promocionais_home: true,
    juros_dia_percentual: 0.033,
    multa_percentual: 2,
    dias_carencia_atraso: 3,
  },
  shares: {
    gerente: employManager,
    caixa: employCashier,
    equipe: fillEquipe,
    produtos: fillProdutos,
    clientes: fillClientes,
    horarios: openingHours({ abertura: '07:00', fechamento: '20:00' }, { domingo: { fechamento: '13:00' } }),
    carteira: fillCarteira,
    taxas: setCardFees,
    vendas: fillVendas,
    orcamentos: fillOrcamentos,
    lembretes: fillLembretes,
    balcao: fillBalcao,
    vitrine: fillVitrine,
    vendasDesfeitas: fillVendasDesfeitas,
    dividas: fillDividas,
    freguesia: fillFreguesia,
    whatsapp: connectWhatsapp,
    cobranca: switchOnChargeNotice,
    compras: fillCompras,
    bens: fillBens,
    pagamentos: fillPagamentos,
    contas: fillContas,
    historico: fillHistorico,
  },
};
