import { toCentavos } from '../../src/renderer/data/money.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { linesEverSold, type Venda, vendas } from '../sales/records/vendas.ts';
import { formasPagamento } from '../settings/records/formas-pagamento.ts';
import type { CommissionLine } from './commissions.ts';
import type { ComissaoPaga } from './records/comissoes-pagas.ts';
import type { Vale } from './records/vales.ts';

export function lineViews(company: Records, lines: readonly CommissionLine[]) {
  const customerOf = customerNames(company);
  return lines.map(({ venda, item, vendido_centavos, percentual, valor_centavos }) => ({
    id: item.id,
    venda_id: venda.id,
    servico_id: item.servico_id,
    nome: item.descricao,
    descricao: item.descricao,
    percentual,
    cliente_nome: customerOf(venda),
    data: venda.criado_em,
    pagamento: paymentName(venda),
    valor: valor_centavos / 100,
    total_centavos: vendido_centavos,
  }));
}

/** `valor_pago` is the line's whole commission: what was taken off the payment stands in lines of its own. */
export function paidLineViews(company: Records, lines: readonly ComissaoPaga[]) {
  const customerOf = customerNames(company);
  const saleIds = [...new Set(lines.flatMap(({ venda_id }) => venda_id ?? []))];
  const sales = new Map(company.list(vendas, { where: { id: saleIds } }).map((venda) => [venda.id, venda]));
  return lines.map((line) => {
    const venda = sales.get(line.venda_id ?? '');
    const item = venda && linesEverSold(venda).find(({ id }) => id === line.itens_venda_id);
    return {
      id: line.id,
      venda_id: line.venda_id ?? null,
      tipo_item: line.tipo_item,
      item_nome: item?.descricao ?? nameWithoutItem(company, line),
      cliente_nome: venda ? customerOf(venda) : null,
      criado_em: line.criado_em,
      forma_pagamento: venda ? paymentName(venda) : null,
      total_item_centavos: line.vendido_centavos ?? toCentavos(line.valor_original_venda),
      valor_pago: line.valor_comissao,
      observacao: line.observacao,
    };
  });
}

/** An advance among the lines of the payment that it was taken off. */
export function takenOffView({ id, observacoes, valor_centavos }: Vale, criado_em: string) {
  return {
    id,
    tipo_item: 'vale',
    item_nome: observacoes,
    cliente_nome: null,
    criado_em,
    forma_pagamento: null,
    total_item_centavos: null,
    valor_pago: valor_centavos / 100,
  };
}

/** Who bought, each customer looked up once. */
export function customerNames(company: Records): (venda: Venda) => string | null {
  const names = new Map<string, string | undefined>();
  return ({ cliente_id, nome_consumidor }) => {
    if (!cliente_id) return nome_consumidor;
    if (!names.has(cliente_id)) names.set(cliente_id, company.find(clientes, cliente_id)?.nome);
    return names.get(cliente_id) || nome_consumidor;
  };
}

function nameWithoutItem(company: Records, { tipo_item, venda_id }: ComissaoPaga): string | null {
  if (tipo_item === 'faturamento_total') return 'Comissão sobre faturamento total';
  const quote = venda_id && company.first(orcamentos, { where: { venda_id } });
  return quote ? `Orçamento #${quote.numero}` : null;
}

function paymentName({ pagamentos }: Venda): string | null {
  const codes = new Set(pagamentos.map(({ metodo }) => metodo));
  const code = codes.size > 1 ? 'pagamento_misto' : [...codes][0];
  return formasPagamento.find(({ codigo }) => codigo === code)?.nome ?? code ?? null;
}
