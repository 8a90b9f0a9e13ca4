/*
 * Stocks a workshop with parts and oil, then with services grouped in categories of their own.
 * Parts go through the shared shelf helpers, which compute category ids from names; a service
 * category is inserted without an id and hands the one it received on to its services.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { categorias } from '../records/categorias.ts';
import { addService, supply } from './catalogo.ts';
import { illustrate } from './pictures.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, parts);
  addProducts(company, parts, 4000);
  supply(company, 'Autopeças Rota Firme', 'Rota Firme', 'Prateleira A', 'Peças');
  illustrate(company, 'Óleo de Motor 5W30 1 L', 'bottle', ['#c98a12']);

  for (const [descricao, offered] of Object.entries(services)) {
    const { id: categoria_id } = company.insert(categorias, {
      descricao,
      tipo: 'servico',
      url_imagem: null,
      ordem_delivery: null,
    });
    for (const [nome, preco, minutes, codigo_tributacao_nacional] of offered) {
      addService(company, nome, preco, minutes, { categoria_id, codigo_tributacao_nacional });
    }
  }
}

/** The maker has paid the ICMS of lubricants in advance. */
const taxWithheld = {
  cfop: '5405',
  csosn: '500',
  icms_st_base_retida: 42,
  icms_st_aliquota: 18,
  icms_substituto: 4.68,
  icms_st_retido: 2.88,
};

/**
 * The oil's tax figures belong together: 18 % of the base 42 is 7.56, of which 4.68 is 18 % of the
 * cost 26 and 2.88 the rest. A new cost for the oil calls for new figures.
 */
const parts: Shelves = {
  Peças: [
    ['Filtro de Óleo', 16, 34.9, 24, { ncm: '84212300', estoque_minimo: 6 }],
    ['Pastilha de Freio Dianteira', 72, 139.9, 10, { ncm: '87083019', estoque_minimo: 4 }],
    ['Vela de Ignição', 14, 29.9, 32, { ncm: '85111000' }],
    ['Correia Dentada', 58, 119, 3, { ncm: '40103500', estoque_minimo: 4 }],
  ],
  Lubrificantes: [['Óleo de Motor 5W30 1 L', 26, 46.9, 48, { ncm: '27101932', ...taxWithheld }]],
};

/**
 * Each key becomes a category of tipo 'servico', and nationalCode ends up in
 * codigo_tributacao_nacional.
 */
const services: Record<string, [nome: string, preco: number, minutes: number, nationalCode: string][]> = {
  Mecânica: [
    ['Troca de óleo', 60, 30, '140101'],
    ['Revisão dos freios', 180, 90, '140101'],
    ['Retífica de cabeçote', 950, 480, '140301'],
  ],
  'Rodas e Pneus': [['Alinhamento e balanceamento', 140, 60, '140101']],
};
