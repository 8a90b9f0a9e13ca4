import { COMANDA_LOCKED_MESSAGE } from '../../src/renderer/comandas/comanda-lock-rules.ts';
import { goodsTaken } from '../../src/renderer/comandas/goods-taken-rules.ts';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { finiteNumber } from '../../src/renderer/data/numbers.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import type { PrintBody } from '../printing/records/impressoes-documentos.ts';
import type { CompanyCall } from '../settings/own-company.ts';
import { demandStock } from '../stock/stock-check.ts';
import type { LineToOrder } from './comanda-bodies.ts';
import { type Comanda, comandas } from './records/comandas.ts';
import { comandaSettings } from './records/comandas-configuracoes.ts';
import { type ItemComanda, itensComanda } from './records/itens-comanda.ts';

/** Of a waiter, or of a guest at the table. */
export type OrderingCall = CompanyCall & { caller: { ownerId: string; author: { nome: string } }; now: string };

/** What was ordered without a connection was served long ago, so nothing stands against it. */
export function orderItem(
  call: OrderingCall,
  comanda: Comanda,
  line: LineToOrder,
  { madeOffline = false } = {},
): ItemComanda {
  const { caller, company } = call;
  const { produto_id = null, quantidade = 1, valor_unitario_centavos = 0, peso_kg = null } = line;
  if (!(quantidade > 0)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe uma quantidade maior que zero.');
  if (!madeOffline) demandUnlocked(comanda);
  if (!madeOffline && !line.brinde) demandGoods(call, { produto_id, quantidade, peso_kg });
  return company.insert(itensComanda, {
    id: line.id || line.offline_id,
    offline_id: line.offline_id ?? null,
    comanda_id: comanda.id,
    produto_id,
    descricao: line.descricao || 'Item avulso',
    quantidade,
    valor_unitario_centavos,
    total_centavos: roundCentavos(quantidade * valor_unitario_centavos),
    peso_kg,
    status: line.status ?? 'pendente',
    observacoes: line.observacoes ?? null,
    brinde: line.brinde ?? false,
    componentes: line.componentes ?? [],
    lote_pedido_id: line.lote_pedido_id ?? null,
    usuario_id: caller.ownerId,
    lancado_por_nome: caller.author.nome,
    cancelado_por_nome: null,
    motivo_cancelamento: null,
  });
}

/** Refuses what the stock doesn't cover beside all that is on the open comandas and not paid yet. Gifts don't count. */
export function demandGoods(
  call: CompanyCall,
  { produto_id, ...line }: Pick<ItemComanda, 'produto_id' | 'quantidade' | 'peso_kg'>,
): void {
  const { company } = call;
  demandStock(call, [{ produto_id, quantidade: goodsTaken(line) }], (id) => {
    const comanda_id = company.list(comandas, { where: { status: 'aberta' } }).map((comanda) => comanda.id);
    return company
      .list(itensComanda, { where: { comanda_id, produto_id: id } })
      .filter(({ status, brinde }) => status !== 'cancelado' && !brinde)
      .reduce((sum, item) => sum + goodsTaken(item), 0);
  });
}

export function demandUnlocked({ travada_em }: Comanda): void {
  if (travada_em) throw new Refusal(409, 'COMANDA_TRAVADA', COMANDA_LOCKED_MESSAGE);
}

/**
 * The guests pay the cover that they read on their account. Once it is printed, some companies let nothing more be ordered until
 * the owner says so. Answers the open comanda.
 */
export function lockPrintedComanda({ caller, company, now }: LoggedInCall, print: PrintBody): Comanda | undefined {
  const { tipo_documento, status, origem_id, payload_snapshot } = print;
  if (tipo_documento !== 'recibo_comanda' || status !== 'sucesso' || !origem_id) return;
  const comanda = company.find(comandas, origem_id);
  if (comanda?.status !== 'aberta') return;
  const { adicionais_definidos, couvert_quantidade_pessoas: before } = comanda;
  const printed = finiteNumber(payload_snapshot?.couvert_quantidade_pessoas, before);
  const isLocked = comandaSettings(company).travar_mesa_ao_imprimir;
  return company.update(comandas, comanda.id, {
    couvert_quantidade_pessoas: adicionais_definidos ? before : printed,
    ...(isLocked && { travada_em: now, travada_por_nome: caller.author.nome }),
  });
}
