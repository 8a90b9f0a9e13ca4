import { toCentavos } from '../../src/renderer/data/money.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { type Venda, vendas } from '../sales/records/vendas.ts';
import { formasPagamento } from '../settings/records/formas-pagamento.ts';
import type { CommissionLine } from './commissions.ts';
import type { ComissaoPaga } from './records/comissoes-pagas.ts';
import type { Vale } from './records/vales.ts';

export function lineView(company: Records, { venda, item, percentual, valor_centavos }: CommissionLine) {
  return {
    id: item.id,
    venda_id: venda.id,
    nome: item.descricao,
    descricao: item.descricao,
    percentual,
    cliente_nome: customerName(company, venda),
    data: venda.criado_em,
    pagamento: paymentName(venda),
    valor: valor_centavos / 100,
    total_centavos: item.total_centavos,
  };
}

/** `valor_pago` is the line's whole commission: what was taken off the payment stands in lines of its own. */
export function paidLineView(company: Records, line: ComissaoPaga) {
  const venda = line.venda_id ? company.find(vendas, line.venda_id) : undefined;
  const item = venda?.itens.find(({ id }) => id === line.itens_venda_id);
  return {
    id: line.id,
    tipo_item: line.tipo_item,
    item_nome: item?.descricao ?? nameWithoutItem(company, line),
    cliente_nome: venda ? customerName(company, venda) : null,
    criado_em: line.criado_em,
    forma_pagamento: venda ? paymentName(venda) : null,
    total_item_centavos: item?.total_centavos ?? toCentavos(line.valor_original_venda),
    valor_pago: line.valor_comissao,
  };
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

export function customerName(company: Records, { cliente_id, nome_consumidor }: Venda): string | null {
  return (cliente_id && company.find(clientes, cliente_id)?.nome) || nome_consumidor;
}

function nameWithoutItem(company: Records, { tipo_item, venda_id }: ComissaoPaga): string | null {
  if (tipo_item === 'faturamento_total') return 'Comissão sobre faturamento total';
  const quote = company.list(orcamentos).find((orcamento) => orcamento.venda_id === venda_id);
  return quote ? `Orçamento #${quote.numero}` : null;
}

function paymentName({ pagamentos }: Venda): string | null {
  const codes = new Set(pagamentos.map(({ metodo }) => metodo));
  const code = codes.size > 1 ? 'pagamento_misto' : [...codes][0];
  return formasPagamento.find(({ codigo }) => codigo === code)?.nome ?? code ?? null;
}
