/*
 * Turns stored quotes and their lines into answers. Each reader is made once for a caller,
 * prepares what many quotes share, and returns a function that is applied to one quote at a time.
 * Customers and products are remembered in that closure, so a reader suits one answer and not long
 * keeping: later changes to a remembered record wouldn't show. Customers, products and sales come
 * from the caller's company, while staff and the issuing company are read from the records of
 * everything.
 */
import { empresaEmitente } from '../../src/renderer/quotes/orcamento-record.ts';
import { lineTotalCentavos } from '../../src/renderer/quotes/pricing/saved-totals-rules.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Caller } from '../frame/caller.ts';
import type { Records } from '../frame/records.ts';
import { clockTimeInBrazil } from '../frame/sao-paulo-time.ts';
import { produtos } from '../products/records/produtos.ts';
import { unidadesMedida } from '../products/records/unidades-medida.ts';
import { vendas } from '../sales/records/vendas.ts';
import { empresas } from '../settings/records/empresas.ts';
import { formasPagamento } from '../settings/records/formas-pagamento.ts';
import { colaboradores } from '../staff/records/colaboradores.ts';
import { costOf } from './quote-form.ts';
import type { Orcamento } from './records/orcamentos.ts';

/** Reads quotes as they are answered: with what they print of customer, staff and company. */
export function quoteReader(everything: Records, caller: Caller) {
  const { company } = caller;
  const customerOf = foundOnce((id) => company.find(clientes, id));
  const emitente = empresaEmitente(everything.get(empresas, String(company.companyId)));
  // editado_em is taken out so that it doesn't get into the answer. The lines are taken out too
  // and have a reader of their own.
  return ({ itens, colaborador_ids, editado_em: _, ...quote }: Orcamento) => {
    const cliente = customerOf(quote.cliente_id);
    // One document number, the CPF before the CNPJ, is answered under two field names.
    const documento = cliente?.cpf ?? cliente?.cnpj ?? null;
    const form = formasPagamento.find(({ id }) => id === quote.forma_pagamento_id);
    // Staff who can't be found drop out here. With ids [a, b] and a gone, b becomes the first and
    // fills the single colaborador fields.
    const staff = colaborador_ids.flatMap((id) => everything.find(colaboradores, id) ?? []);
    const [first] = staff;
    // The issuer's fields are spread over the quote's, and the ones below over both. The number is
    // answered as a string, although it is stored as a number.
    return {
      ...quote,
      ...emitente,
      numero: String(quote.numero),
      criado_em: clockTimeInBrazil(quote.criado_em),
      atualizado_em: clockTimeInBrazil(quote.atualizado_em),
      cliente_cpf_cnpj: documento,
      cliente_cpf: documento,
      cliente_telefone: cliente?.telefone ?? null,
      cliente_email: cliente?.email ?? null,
      cliente_endereco: cliente?.endereco ?? null,
      cliente_numero_endereco: cliente?.numero_endereco ?? null,
      cliente_complemento_endereco: cliente?.complemento_endereco ?? null,
      cliente_bairro: cliente?.bairro ?? null,
      cliente_cidade: cliente?.cidade ?? null,
      cliente_estado: cliente?.estado ?? null,
      cliente_cep: cliente?.cep ?? null,
      cliente_prazo_vencimento: cliente?.prazo_vencimento ?? 0,
      colaborador_id: first?.id ?? null,
      colaborador_nome: first?.nome ?? null,
      colaborador_email: first?.email ?? null,
      colaboradores: staff.map(({ id, nome, email }) => ({ id, nome, email })),
      forma_pagamento_nome: form?.nome ?? null,
      forma_pagamento_codigo: form?.codigo ?? null,
      numero_venda: (quote.venda_id && company.find(vendas, quote.venda_id)?.numero_venda) || null,
    };
  };
}

/** Reads the lines of quotes. Costs are for those who may see them. */
export function quoteLineReader(caller: Caller) {
  const { company } = caller;
  // Asked once per reader, as the right doesn't depend on the line.
  const seesCosts = caller.may('produtos:ver_custo');
  const productOf = foundOnce((id) => company.find(produtos, id));
  // Lines don't store their quote's id or their place; both are added here, with places counted
  // from 1.
  return ({ id: orcamento_id, itens }: Orcamento) =>
    itens.map((item, index) => {
      const produto = productOf(item.produto_id);
      // The item is spread first so that the null for a hidden cost replaces the stored one; in
      // the other order the cost would leak into the answer. The two costs differ in time: the one
      // recorded on the line, and the product's cost now.
      return {
        ...item,
        orcamento_id,
        ordem: index + 1,
        total_centavos: lineTotalCentavos(item),
        unidade_medida_codigo: unidadesMedida.find(({ id }) => id === produto?.unidade_medida_id)?.codigo ?? null,
        codigo_interno: produto?.codigo ?? null,
        custo_unitario_centavos: seesCosts ? item.custo_unitario_centavos : null,
        custo_unitario_atual_centavos: seesCosts ? costOf(produto) : null,
      };
    });
}

/** Thousands of quotes name the same few customers and products. */
function foundOnce<Found>(find: (id: string) => Found | undefined) {
  // Lives as long as the reader that made it, and nothing is ever dropped from it.
  const known = new Map<string, Found | undefined>();
  return (id: string | null): Found | undefined => {
    // Tests with has and not with the value, so an id that finds nothing is remembered too and
    // isn't looked up again. A null id is never stored and gives undefined.
    if (id && !known.has(id)) known.set(id, find(id));
    return known.get(id ?? '');
  };
}
