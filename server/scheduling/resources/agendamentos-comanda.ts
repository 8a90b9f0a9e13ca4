/*
 * Serves the lines of an appointment's comanda: reading, adding, changing and removing them,
 * billing them, and deleting the comanda. Requests reach the appointment through getComanda; those
 * that touch single lines go through getOpenComanda, which stops them once there is a sale. New
 * amounts pass amountsOf and then demandGoods before anything is written. Sums are made in
 * centavos and divided by 100 for the answer.
 */
import { goodsTaken } from '../../../src/renderer/comandas/goods-taken-rules.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { vendas } from '../../sales/records/vendas.ts';
import { staffNames } from '../../staff/staff-names.ts';
import { demandStock } from '../../stock/stock-check.ts';
import { getComanda } from '../appointment-access.ts';
import {
  billComanda,
  type ComandaPayment,
  cancelComandaSale,
  lineCentavos,
  linesOf,
  removeComandaLines,
  totalCentavosOf,
} from '../comanda-billing.ts';
import { type Agendamento, agendamentos } from '../records/agendamentos.ts';
import { type ItemAgendamento, itensAgendamento } from '../records/itens-agendamento.ts';

/** What an appointment's customer is billed for. */
export const agendamentosComandaResource: Resource = ({ routes, store: { everything } }) => {
  /** An exchange changes what a billed one comes to. */
  routes.get('/agendamentos/:id/itens', (call) => {
    const agendamento = getComanda(call, call.params.id);
    const lines = linesOf(call.company, agendamento);
    // Once billed, the sale's total counts instead of the sum of the lines: 12990 centavos are
    // answered as 129.9.
    const venda = agendamento.venda_id ? call.company.find(vendas, agendamento.venda_id) : undefined;
    return {
      data: lines.map(lineReader()),
      total: (venda?.total_centavos ?? totalCentavosOf(lines)) / 100,
    };
  });

  routes.withBody<ItemBody & { somente_se_vazia?: boolean }>().post('/agendamentos/:id/itens', (call) => {
    const agendamento = getOpenComanda(call, call.params.id);
    const [first] = linesOf(call.company, agendamento);
    // Lets a caller ask for a first line without risking a second: if the comanda has one already,
    // that line is answered and nothing is added.
    if (call.body.somente_se_vazia && first) return { data: lineReader()(first) };
    const { tipo_item, referencia_id = null, descricao_snapshot, ordem, peso_kg, colaborador_id = null } = call.body;
    if (!descricao_snapshot?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a descrição do item.');
    // Fields are picked by name, so the body cannot choose the comanda or other fields of the
    // record.
    const what = { tipo_item, referencia_id, descricao_snapshot, ordem, peso_kg, colaborador_id };
    const line = { agendamento_id: agendamento.id, ...what, ...amountsOf(call.body) };
    // Before the insert, or the new line would be counted among what the comanda already holds.
    demandGoods(call, agendamento, line, line.quantidade);
    const item = call.company.insert(itensAgendamento, line);
    return { data: lineReader()(item) };
  });

  routes
    .withBody<Partial<Pick<ItemBody, 'quantidade' | 'valor_unitario'>>>()
    .patch('/agendamentos/:id/itens/:itemId', (call) => {
      const agendamento = getOpenComanda(call, call.params.id);
      const item = getLine(call, agendamento, call.params.itemId);
      // An amount left out of the body keeps its present value, and only the two amounts are
      // passed to the update.
      const amounts = amountsOf({ ...item, ...call.body });
      // Only the increase needs stock: going from 2 to 5 asks for 3, and going down gives a
      // negative number, which demandGoods lets pass.
      demandGoods(call, agendamento, item, amounts.quantidade - item.quantidade);
      return { data: lineReader()(call.company.update(itensAgendamento, item.id, amounts)) };
    });

  routes.delete('/agendamentos/:id/itens/:itemId', (call) => {
    // The comanda is checked before the line is looked up, so a billed one is refused whatever the
    // line.
    const item = getLine(call, getOpenComanda(call, call.params.id), call.params.itemId);
    call.company.remove(itensAgendamento, item.id);
  });

  routes.withBody<{ pagamentos?: ComandaPayment[] }>().post('/agendamentos/:id/converter', (call) => {
    call.caller.demandPermission('agendamentos:faturar');
    const { id, numero_venda } = billComanda(call, getComanda(call, call.params.id), call.body.pagamentos ?? []);
    return { venda_id: id, numero_venda };
  });

  /** A comanda that was opened without an appointment is gone with its lines. */
  routes.delete('/agendamentos/:id/comanda', (call) => {
    const { caller, company, params, query } = call;
    caller.demandPermission('agendamentos:excluir_comanda');
    const agendamento = getComanda(call, params.id);
    // Deleting a billed comanda also cancels its sale, so the caller has to say so in the query,
    // with the text "true".
    if (agendamento.venda_id && query.cancelar_venda !== 'true') {
      throw new Refusal(409, 'COMANDA_FATURADA', 'Esta comanda já gerou uma venda, que precisa ser cancelada também.');
    }
    // The sale goes first, then the lines, and last the record they point to. An appointment that
    // was booked stays, without its lines.
    cancelComandaSale(call, agendamento);
    removeComandaLines(company, agendamento);
    if (agendamento.avulso) company.remove(agendamentos, agendamento.id);
  });

  // Called once per answer, so that its lines share one name lookup. It leaves agendamento_id out
  // of what is sent but puts it back for lineCentavos, which takes a whole line.
  function lineReader() {
    const nameOf = staffNames(everything);
    return ({ agendamento_id, ...line }: ItemAgendamento) => ({
      ...line,
      valor_total: lineCentavos({ agendamento_id, ...line }) / 100,
      colaborador_nome: nameOf(line.colaborador_id),
    });
  }
};

/**
 * For changes to lines: after billing they would no longer agree with the sale.
 */
function getOpenComanda(call: LoggedInCall, id: string): Agendamento {
  const agendamento = getComanda(call, id);
  if (agendamento.venda_id) throw new Refusal(409, 'COMANDA_FATURADA', 'Esta comanda já foi faturada.');
  return agendamento;
}

/**
 * The id alone could name a line of another of the company's comandas, hence the comparison with
 * this one.
 */
function getLine({ company }: LoggedInCall, { id }: Agendamento, itemId: string): ItemAgendamento {
  const item = company.get(itensAgendamento, itemId);
  if (item.agendamento_id !== id) throw new Refusal(404, 'NAO_ENCONTRADO', 'Este item não está na comanda.');
  return item;
}

/** The stock must have what is added to what this comanda holds already. */
function demandGoods(
  call: LoggedInCall,
  agendamento: Agendamento,
  { tipo_item, referencia_id, peso_kg }: Pick<ItemAgendamento, 'tipo_item' | 'referencia_id' | 'peso_kg'>,
  added: number,
): void {
  // Services and packages are not checked against the stock, nor is a change that adds nothing.
  if (tipo_item !== 'produto' || added <= 0) return;
  // The same product may stand on several lines, so they are added up. With lines of 2 and 1
  // units, adding 1 asks for 1 on top of 3 held.
  const held = linesOf(call.company, agendamento).filter((line) => line.referencia_id === referencia_id);
  const heldQuantity = held.reduce((sum, line) => sum + goodsTaken(line), 0);
  const quantidade = goodsTaken({ quantidade: added, peso_kg });
  // The callback can ignore which product is meant, because just one is asked about.
  demandStock(call, [{ produto_id: referencia_id, quantidade }], () => heldQuantity);
}

/**
 * Quantities are whole and at least 1, so 0 and 1.5 are refused. A price of 0 is allowed; the
 * negated comparison also refuses a missing price or NaN, which "< 0" would let through.
 */
function amountsOf({ quantidade, valor_unitario }: Pick<ItemBody, 'quantidade' | 'valor_unitario'>) {
  if (!Number.isInteger(quantidade) || quantidade < 1 || !(valor_unitario >= 0)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a quantidade e o valor do item.');
  }
  return { quantidade, valor_unitario };
}

type ItemBody = Omit<ItemAgendamento, 'id' | 'agendamento_id' | 'criado_em' | 'atualizado_em'>;
