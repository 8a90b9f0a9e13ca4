import { fillProdutos } from '../../products/demo/loja.ts';
import { openingHours } from '../../settings/demo/opening-hours.ts';
import { publishCatalogo } from '../../stock/demo/loja-catalogo.ts';
import type { Business } from '../business.ts';

/** Sizes, colours and shoes; NFC-e outside Simples Nacional. */
export const lojaBusiness: Business = {
  name: 'loja',
  empresa: {
    nome: 'Varal de Linho Modas',
    cnpj: '90518264000124',
    inscricao_estadual: '244518264110',
    regime_tributario: 'lucro_presumido',
    tipo_cupom: 'nfce',
    faturamento_mensal_centavos: 5_400_000,
    segmento: 'loja',
    telefone: '+551932520192',
    email: 'contato@varaldelinho.exemplo.com.br',
    rua: 'Rua dos Tecelões, 57',
    numero: '57',
    endereco: 'Rua dos Tecelões, 57',
    bairro: 'Centro',
    cidade: 'Campinas',
    cidade_id: '3509502',
    estado: 'SP',
    estado_id: '35',
    cep: '13010050',
  },
  shares: {
    produtos: fillProdutos,
    catalogo: publishCatalogo,
    horarios: openingHours({ abertura: '09:00', fechamento: '18:00' }, { domingo: { fechado: true } }),
  },
};
