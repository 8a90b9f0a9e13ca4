/*
 * Offers helpers with which the demo businesses add combos, services, option groups and supplier
 * details to their catalogue. Products are named by their text and turned into ids by
 * `demoProduto`, so the callers never handle product ids. Helpers that take `special` apply it
 * after the defaults, so a caller can override any of them.
 */
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import { fornecedores, localizacoes, marcas } from '../records/cadastros.ts';
import { type Combo, combos } from '../records/combos.ts';
import { type GrupoComponentes, gruposComponentes, vinculosComponentes } from '../records/grupos-componentes.ts';
import { produtos } from '../records/produtos.ts';
import { type Servico, servicos } from '../records/servicos.ts';
import { demoCategoria, demoProduto } from './shelves.ts';

/** Gives all products of a category a supplier, a brand and a place. */
export function supply(company: Records, nome: string, marca: string, place: string, categoria: string): void {
  const supplier = { email: '', telefone: '+551932520160', cnpj: '', vendedor: '', endereco: '', observacoes: '' };
  // One supplier, brand and place are created per call, and all products of the category share
  // their ids.
  const supplied = {
    fornecedor_id: company.insert(fornecedores, { ...supplier, nome }).id,
    marca_id: company.insert(marcas, { descricao: marca }).id,
    localizacao_id: company.insert(localizacoes, { nome: place, descricao: null }).id,
  };
  const where = { categoria_id: demoCategoria(company, categoria) };
  // Just the products present at this moment are changed, so the category has to be filled before
  // the call.
  for (const { id } of company.list(produtos, { where })) company.update(produtos, id, supplied);
}

export function addCombo(
  company: Records,
  nome: string,
  preco: number,
  products: string[],
  special: Partial<Combo> = {},
): void {
  // An item's id depends on the product alone, so a product listed twice in one combo would give
  // two items with the same id.
  const itens = products.map((produto) => {
    const produto_id = demoProduto(company, produto);
    return { id: demoId('item do combo', produto_id), produto_id, quantidade: 1 };
  });
  company.insert(combos, {
    nome,
    descricao: null,
    preco,
    ativo: true,
    delivery: false,
    url_imagem: null,
    itens,
    ...special,
  });
}

export function addService(
  company: Records,
  nome: string,
  preco: number,
  tempo_estimado_minutos: number,
  special: Partial<Servico> = {},
): void {
  const service = { descricao: null, categoria_id: null, codigo_tributacao_nacional: null, ativo: true };
  // `special` may also bring a fixed `id`, as the barber shop does to make its services findable.
  company.insert(servicos, { ...service, nome, preco, tempo_estimado_minutos, ...special });
}

/** A group of options for these products: with a minimum, just so many are chosen. */
export function offer(
  company: Records,
  products: string[],
  group: Pick<GrupoComponentes, 'nome' | 'tipo_calculo'>,
  minimo_escolhas: number,
  options: [nome: string, preco_adicional_centavos: number][],
): void {
  const componentes = options.map(([nome, preco_adicional_centavos], ordem) => {
    // Group and option name together form the id, so an option's name may occur once in its group.
    // `ordem` is the position in the list, starting at 0.
    const id = demoId('componente', `${group.nome} ${nome}`);
    return { id, nome, descricao: null, preco_adicional_centavos, ativo: true, ordem };
  });
  const { id: grupo_id } = company.insert(gruposComponentes, { ...group, descricao: null, ativo: true, componentes });
  // With a minimum of 2 the maximum is 2 as well. With 0 it becomes the number of options, so
  // three options allow up to three choices.
  const maximo_escolhas = minimo_escolhas || options.length;
  for (const produto of products) {
    const produto_id = demoProduto(company, produto);
    // Counts the groups the product already has, so the first one gets 0, the next 1, and groups
    // appear in the order of the calls.
    const ordem = company.list(vinculosComponentes, { where: { produto_id } }).length;
    const link = { grupo_id, obrigatorio: minimo_escolhas > 0, minimo_escolhas, maximo_escolhas, ordem, ativo: true };
    company.insert(vinculosComponentes, { ...link, produto_id });
  }
}
