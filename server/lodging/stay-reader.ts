import { roundCentavos } from '../../src/renderer/data/money.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type Estadia, type ItemEstadia, itensEstadia } from './records/estadias.ts';
import { quartos } from './records/quartos.ts';

export function stayLines(company: Records, { id }: Estadia): ItemEstadia[] {
  return company.list(itensEstadia, { where: { estadia_id: id } });
}

export function lineCentavos({ quantidade, valor_unitario_centavos }: ItemEstadia): number {
  return roundCentavos(quantidade * valor_unitario_centavos);
}

/** What is still to be received for an open stay, and what the deposit pays of it, whoever stays. */
export function stayAccount(company: Records, estadia: Estadia) {
  const gross = stayLines(company, estadia).reduce((sum, line) => sum + lineCentavos(line), 0);
  const { sinal_centavos, sinal_cliente_id } = estadia;
  const payer = sinal_cliente_id ? company.find(clientes, sinal_cliente_id) : null;
  const credit = Math.max(0, payer?.saldo_credito_centavos ?? 0);
  const depositCentavos = Math.min(sinal_centavos, credit, gross);
  return { grossCentavos: gross, depositCentavos, openCentavos: gross - depositCentavos };
}

export function stayReader(company: Records) {
  return (estadia: Estadia) => {
    const { id, status, tipo, cliente_id, checkin_previsto, checkout_previsto, observacoes, data_fechamento } = estadia;
    const account = stayAccount(company, estadia);
    const venda = estadia.venda_id && company.find(vendas, estadia.venda_id);
    return {
      ...{ id, status, tipo, cliente_id, checkin_previsto, checkout_previsto, observacoes },
      ...roomOf(company, estadia.quarto_id),
      ...guestOf(company, estadia),
      total_centavos: status === 'aberta' ? account.openCentavos : account.grossCentavos,
      ...(venda && { numero_venda: venda.numero_venda, venda_status: venda.status }),
      ...(data_fechamento && { data_fechamento }),
    };
  };
}

export function lineReader(line: ItemEstadia) {
  const { id, produto_id, descricao, quantidade, valor_unitario_centavos } = line;
  return {
    id,
    ...(produto_id && { produto_id }),
    ...{ descricao, quantidade, valor_unitario_centavos },
    total_centavos: lineCentavos(line),
  };
}

/** Also of a room that was deleted since. */
export function roomOf(company: Records, quarto_id: string) {
  const quarto = company.find(quartos, quarto_id);
  return { quarto_id, quarto_numero: quarto?.numero ?? '', quarto_nome: quarto?.nome ?? null };
}

export function guestOf(company: Records, guest: Partial<Pick<Estadia, 'cliente_id' | 'cliente_nome'>>) {
  const cliente = guest.cliente_id ? company.find(clientes, guest.cliente_id) : undefined;
  return { cliente_nome: cliente?.nome ?? guest.cliente_nome ?? null, cliente_telefone: cliente?.telefone ?? null };
}
