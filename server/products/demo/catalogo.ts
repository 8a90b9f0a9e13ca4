import { demoId } from '../../demo/demo-id.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Records } from '../../frame/records.ts';
import type { Store } from '../../frame/store.ts';
import { fornecedores, localizacoes, marcas } from '../records/cadastros.ts';
import { combos } from '../records/combos.ts';
import { type GrupoComponentes, gruposComponentes, vinculosComponentes } from '../records/grupos-componentes.ts';
import { produtos } from '../records/produtos.ts';
import { servicos } from '../records/servicos.ts';
import { demoCategoria } from './categorias.ts';
import { fillProdutosDoBalcao } from './produtos.ts';

/** What the products come from and go with: suppliers, places, combos, services and options to choose. */
export function fillCatalogo(store: Store): void {
  const market = store.company(mercado);
  supply(market, 'Laticínios Campo Ameno', 'Campo Ameno', 'Geladeira', 'Frios e Laticínios');
  supply(market, 'Distribuidora Quatro Veredas', 'Quatro Veredas', 'Corredor 2', 'Mercearia');
  addCombo(market, 'Café da Manhã', 27.9, ['Café Torrado e Moído 500 g', 'Pão de Forma 500 g']);
  addService(market, 'Entrega no bairro', 8, 30);
  addService(market, 'Embrulho para presente', 5, 5);

  const kitchen = store.company(bar);
  addCombo(kitchen, 'Espeto com Chope', 21, ['Espeto de Carne', 'Chope 300 ml']);
  offer(kitchen, ['Caipirinha de Limão'], { nome: 'Adoçar com', tipo_calculo: 'maior' }, 1, [
    ['Açúcar', 0],
    ['Mel', 200],
    ['Sem açúcar', 0],
  ]);
  offer(kitchen, ['Picadinho da Casa', 'Moqueca de Banana'], { nome: 'Acompanhamentos', tipo_calculo: 'soma' }, 0, [
    ['Arroz', 500],
    ['Farofa', 400],
    ['Ovo frito', 350],
  ]);
}

/** With these the market has an article of every kind that a counter rings up. */
export function fillBalcao(store: Store): void {
  fillProdutosDoBalcao(store);
  const market = store.company(mercado);
  offer(market, ['Misto Quente'], { nome: 'Pão', tipo_calculo: 'soma' }, 1, [
    ['Pão francês', 0],
    ['Pão integral', 150],
  ]);
  offer(market, ['Misto Quente'], { nome: 'Adicionais', tipo_calculo: 'soma' }, 0, [
    ['Ovo', 250],
    ['Bacon', 400],
    ['Tomate', 100],
  ]);
  offer(market, ['Pizza Brotinho'], { nome: 'Dois sabores', tipo_calculo: 'media' }, 2, [
    ['Muçarela', 1800],
    ['Calabresa', 2000],
    ['Marguerita', 2000],
    ['Milho', 1900],
    ['Portuguesa', 2300],
    ['Frango com requeijão', 2400],
    ['Atum', 2500],
    ['Brócolis', 2200],
  ]);
  offer(market, ['Açaí no Copo'], { nome: 'Coberturas', tipo_calculo: 'soma' }, 0, [
    ['Granola', 200],
    ['Leite em pó', 250],
  ]);
}

function supply(company: Records, nome: string, marca: string, place: string, categoria: string): void {
  const supplier = { email: '', telefone: '+551932520160', cnpj: '', vendedor: '', endereco: '', observacoes: '' };
  const supplied = {
    fornecedor_id: company.insert(fornecedores, { ...supplier, nome }).id,
    marca_id: company.insert(marcas, { descricao: marca }).id,
    localizacao_id: company.insert(localizacoes, { nome: place, descricao: null }).id,
  };
  const where = { categoria_id: demoCategoria(mercado, categoria) };
  for (const { id } of company.list(produtos, { where })) company.update(produtos, id, supplied);
}

function addCombo(company: Records, nome: string, preco: number, products: string[]): void {
  const itens = products.map((produto) => {
    const produto_id = demoProduto(company, produto);
    return { id: demoId('item do combo', produto_id), produto_id, quantidade: 1 };
  });
  company.insert(combos, { nome, descricao: null, preco, ativo: true, delivery: false, url_imagem: null, itens });
}

function addService(company: Records, nome: string, preco: number, tempo_estimado_minutos: number): void {
  const service = { descricao: null, categoria_id: null, codigo_tributacao_nacional: null, ativo: true };
  company.insert(servicos, { ...service, nome, preco, tempo_estimado_minutos });
}

function offer(
  company: Records,
  products: string[],
  group: Pick<GrupoComponentes, 'nome' | 'tipo_calculo'>,
  minimo_escolhas: number,
  options: [nome: string, preco_adicional_centavos: number][],
): void {
  const componentes = options.map(([nome, preco_adicional_centavos], ordem) => {
    const id = demoId('componente', `${group.nome} ${nome}`);
    return { id, nome, descricao: null, preco_adicional_centavos, ativo: true, ordem };
  });
  const { id: grupo_id } = company.insert(gruposComponentes, { ...group, descricao: null, ativo: true, componentes });
  const maximo_escolhas = minimo_escolhas || options.length;
  for (const produto of products) {
    const produto_id = demoProduto(company, produto);
    const ordem = company.list(vinculosComponentes, { where: { produto_id } }).length;
    const link = { grupo_id, obrigatorio: minimo_escolhas > 0, minimo_escolhas, maximo_escolhas, ordem, ativo: true };
    company.insert(vinculosComponentes, { ...link, produto_id });
  }
}

function demoProduto({ companyId }: Records, nome: string): string {
  return demoId('produto', `${companyId} ${nome}`);
}
