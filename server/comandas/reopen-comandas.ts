import { todayAfterNight } from '../../src/renderer/data/days.ts';
import type { Channels } from '../frame/channels.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type Venda, vendas } from '../sales/records/vendas.ts';
import { itemsOf, noExtras } from './comanda-bill.ts';
import { refreshOccupancy } from './comanda-opening.ts';
import { tellComanda } from './live-messages.ts';
import { type Comanda, comandas } from './records/comandas.ts';
import { itensComanda } from './records/itens-comanda.ts';

/**
 * The guests whose comandas were charged by mistake still sit there: what a cancelled sale billed in the same night is open
 * again. Kitchen, phones and stations go on with the record that they know, and its sale keeps a copy as it was charged.
 */
export function reopenComandas(
  channels: Channels,
  { company, now }: LoggedInCall,
  { id: venda_id, comanda_id }: Venda,
): Comanda[] {
  const nightOf = (time: string | null) => todayAfterNight(new Date(String(time)));
  return company
    .list(comandas, { where: { venda_id }, sort: 'numero_ordem' })
    .filter(({ data_fechamento }) => nightOf(data_fechamento) === nightOf(now))
    .map((closed) => {
      // What was given back before counts once, on the open one.
      const { id, offline_id, pagamentos_devolvidos, ...charged } = closed;
      const copy = company.insert(comandas, charged);
      for (const { id: _, offline_id: __, ...item } of itemsOf(company, closed)) {
        company.insert(itensComanda, { ...item, comanda_id: copy.id });
      }
      if (comanda_id === id) company.update(vendas, venda_id, { comanda_id: copy.id });

      const { cartao_comanda_id, mesa_id } = closed;
      const isCardTaken = company.count(comandas, { where: { status: 'aberta', cartao_comanda_id } }) > 0;
      const open = company.update(comandas, id, {
        status: 'aberta',
        venda_id: null,
        data_fechamento: null,
        travada_em: null,
        travada_por_nome: null,
        pagamentos_parciais: [],
        cartao_comanda_id: isCardTaken ? null : cartao_comanda_id,
        ...noExtras,
      });
      refreshOccupancy(company, mesa_id);
      for (const comanda of [copy, open]) tellComanda(channels, company, comanda);
      return open;
    });
}

/** What is left to do with them. */
export function reopenedNotice(reopened: readonly Comanda[]): string | false {
  const numbers = new Intl.ListFormat('pt-BR').format(reopened.map(({ numero }) => numero));
  if (reopened.length > 1) return `As comandas ${numbers} estão abertas de novo: cobre ou cancele.`;
  return reopened.length === 1 && `A comanda ${numbers} está aberta de novo: cobre ou cancele.`;
}
