import { matchesNumber, matchesSearch, searchKey } from '../../../src/renderer/data/search-text.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { formFields } from '../../frame/form-fields.ts';
import type { Records, Selection } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { clockTimeInBrazil, daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { countInShift } from '../cash-register.ts';
import { statusOf, type Venda, vendas } from '../records/vendas.ts';
import { saleDetails } from '../sale-details.ts';
import { saleReader } from '../sale-reader.ts';
import { sellAtCounter } from '../sale-recording.ts';
import { saleRows } from '../sale-rows.ts';
import type { VendaBody } from '../venda-bodies.ts';

export const vendasResource: Resource = ({ routes, store: { everything } }) => {
  routes.withBody<VendaBody>().post('/vendas', (call) => {
    countInShift(call);
    return { venda: newSaleAnswer(call.company, sellAtCounter(call, call.body)) };
  });

  routes.get('/vendas/search', ({ company, query }) => {
    const { q, startDate, endDate, minValue, maxValue, paymentMethod, clienteId, statusFilter } = query;
    const found = company.list(vendas, {
      where: {
        criado_em: daysInBrazil(startDate, endDate),
        total_centavos: { from: inCentavos(minValue), to: inCentavos(maxValue) },
        cliente_id: clienteId || undefined,
        responsavel_venda_id: query.responsavel_venda_id || query.responsavelVendaId || undefined,
      },
      anyOf: salesMatching(company, searchKey(q)),
      sort: '-criado_em',
    });
    return found
      .filter(({ pagamentos }) => !paymentMethod || pagamentos.some(({ metodo }) => metodo === paymentMethod))
      .filter((venda) => !statusFilter || latestPaymentStatus(venda) === statusFilter)
      .map(saleReader(everything, company));
  });

  routes.get('/vendas/:id', ({ company, params }) => saleDetails(everything, company, company.get(vendas, params.id)));

  routes.withBody<{ cliente_id: string }>().patch('/vendas/:id/cliente', ({ company, params, body }) => {
    const { id: cliente_id } = company.get(clientes, body.cliente_id);
    return saleDetails(everything, company, company.update(vendas, params.id, { cliente_id }));
  });

  routes.withBody<ConsumerBody>().patch('/vendas/:id/consumidor', ({ company, params, body }) => {
    const consumer = formFields({ cpf_consumidor: null, nome_consumidor: null, endereco_consumidor: null }, body);
    return saleDetails(everything, company, company.update(vendas, params.id, consumer));
  });

  routes.get('/vendas/ultima-venda-produto', ({ company, query: { produto_id, cliente_id } }) => {
    const where = { status: 'concluida', cliente_id: cliente_id || undefined };
    for (const venda of newestFirst(company, where)) {
      const item = venda.itens.find((sold) => sold.produto_id === produto_id && !sold.combo_item);
      if (!item) continue;
      return {
        numero_venda: venda.numero_venda,
        criado_em: clockTimeInBrazil(venda.criado_em),
        quantidade: item.quantidade,
        preco_unitario_centavos: item.valor_unitario_centavos,
      };
    }
    return null;
  });

  routes
    .withBody<OwnerConsent>()
    .post('/vendas/validar-senha-proprietario', ({ caller, body }) =>
      demandOwnerPassword(everything, caller, body.senha_proprietario),
    );
};

/** A sale that is paid in part is found by how its last payment stands. */
function latestPaymentStatus({ pagamentos }: Venda): string {
  const latest = pagamentos.at(-1);
  return (latest && statusOf(latest)) || 'aprovado';
}

/** A new sale, as counter, comandas and the station's local tables take it over. */
export function newSaleAnswer(company: Records, sale: Venda) {
  const { venda, itens, pagamentos } = saleRows(sale);
  const cliente = sale.cliente_id ? company.find(clientes, sale.cliente_id) : undefined;
  return {
    ...venda,
    cliente_nome: cliente?.nome ?? null,
    cliente_cpf: cliente?.cpf ?? cliente?.cnpj ?? null,
    itens,
    pagamentos,
  };
}

/** The numbers, customers and consumers that a text names. They are found far sooner than a year of sales is read. */
function salesMatching(company: Records, wanted: string): Selection<Venda>['anyOf'] {
  if (!wanted) return undefined;
  const customers = company
    .list(clientes)
    .filter(
      ({ nome, nome_fantasia, cpf, cnpj }) =>
        matchesSearch(wanted, nome, nome_fantasia) || matchesNumber(wanted, cpf, cnpj),
    );
  return {
    numero_venda: company.values(vendas, 'numero_venda').filter((numero) => String(numero).includes(wanted)),
    nome_consumidor: company.values(vendas, 'nome_consumidor').filter((nome) => matchesSearch(wanted, nome)),
    cliente_id: customers.map(({ id }) => id),
  };
}

/** Read page by page: what is looked for was mostly sold not long ago. */
function* newestFirst(company: Records, where: { status: string; cliente_id: string | undefined }): Generator<Venda> {
  for (let page = 1; ; page++) {
    const { data } = company.page(vendas, { where, sort: '-criado_em' }, { page: `${page}`, perPage: '200' });
    if (data.length === 0) return;
    yield* data;
  }
}

function inCentavos(reais: string | undefined): number | undefined {
  return reais ? Math.round(Number(reais) * 100) : undefined;
}

type ConsumerBody = Pick<VendaBody, 'cpf_consumidor' | 'nome_consumidor' | 'endereco_consumidor'>;
