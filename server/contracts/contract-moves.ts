import { contractRestCentavos } from '../../src/renderer/contracts/amount-rules.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { quantityByProduct } from '../stock/stock-check.ts';
import { moveStock, noteStockMove } from '../stock/stock-moves.ts';
import { contractItems } from './contract-reader.ts';
import { cancelContractSale, chargeRest, chargeUnbilled, unbilledCentavos } from './contract-sales.ts';
import { countHeldPieces, demandPiecesToDeliver } from './piece-availability.ts';
import { type Contrato, contratos, type ItemContrato, itensContrato, textosContrato } from './records/contratos.ts';

export interface MoveBody {
  status: string;
  /** What the user was told that it bills. */
  valor_centavos?: number;
}

/**
 * Hands the pieces over, or takes them back. A status that the contract has already moves none, and bills what is open again
 * when the body names that amount.
 */
export function moveContract(call: LoggedInCall, contrato: Contrato, { status, valor_centavos }: MoveBody): Contrato {
  const { company } = call;
  const payment = company.get(textosContrato, contrato.id).configuracoes_json;
  if (status === contrato.status) {
    const unbilled = unbilledCentavos(contrato);
    if (!valor_centavos || unbilled === 0) return contrato;
    demandSame(valor_centavos, unbilled);
    return company.update(contratos, contrato.id, chargeUnbilled(call, contrato, payment));
  }
  const move = `${contrato.status} ${status}`;
  if (contrato.tipo !== 'locacao' || !['aberto entregue', 'entregue finalizado'].includes(move)) {
    throw new Refusal(409, 'STATUS_INVALIDO', 'O contrato não pode passar para este status.');
  }
  if (status === 'finalizado') {
    release(call, contrato);
    return company.update(contratos, contrato.id, { status });
  }
  demandSame(valor_centavos, contractRestCentavos(contrato));
  const itens = contractItems(company, contrato.id);
  demandPiecesToDeliver(call, contrato, itens);
  hold(call.company, contrato, 'alocado');
  noteMoves(call, contrato, [], itens);
  const sale = chargeRest(call, contrato, payment);
  return company.update(contratos, contrato.id, { status: 'entregue', ...sale });
}

export interface RemovalBody {
  senha_proprietario?: string;
  devolver_estoque?: boolean;
  excluir_vendas_relacionadas?: boolean;
}

/** Pieces that a customer has, and that don't come back, leave the stock. Sales are undone with the owner's password. */
export function removeContract(
  call: LoggedInCall,
  contrato: Contrato,
  body: RemovalBody,
  demandOwner: () => void,
): void {
  const { caller, company } = call;
  const reason = `Contrato #${contrato.numero} excluído.`;
  const sales = [contrato.caucao_venda_id, contrato.venda_id].filter((id) => id !== null);
  if (body.excluir_vendas_relacionadas && sales.length > 0) {
    demandOwner();
    for (const venda_id of sales) cancelContractSale(call, venda_id, reason);
  }
  if (contrato.status === 'entregue' && !body.devolver_estoque && !body.excluir_vendas_relacionadas) {
    for (const [produto_id, quantidade] of quantityByProduct(contractItems(company, contrato.id))) {
      moveStock(company, caller, { produto_id, tipo: 'saida', quantidade, motivo: reason });
    }
    hold(call.company, contrato, null);
  } else release(call, contrato);
  company.update(contratos, contrato.id, { excluido: true });
}

/** Refuses to bill another amount than the user was told. A caller may leave it out. */
function demandSame(seen: number | undefined, stored: number): void {
  if (seen === undefined || seen === stored) return;
  throw new Refusal(
    409,
    'CONTRATO_ALTERADO',
    'Este contrato mudou enquanto isso. Confira como ele está e tente de novo.',
  );
}

function release(call: LoggedInCall, contrato: Contrato): void {
  if (contrato.status === 'entregue') noteMoves(call, contrato, contractItems(call.company, contrato.id), []);
  hold(call.company, contrato, null);
}

export function hold(company: Records, { id }: Contrato, retencao: ItemContrato['retencao']): void {
  const itens = contractItems(company, id);
  for (const item of itens) {
    if (item.produto_id) company.update(itensContrato, item.id, { retencao });
  }
  countHeldPieces(company, itens);
}

/** What goes out and what comes back when the customer has `after` in place of `before`. The stock itself stays the same. */
export function noteMoves(
  { company, caller }: LoggedInCall,
  { numero }: Contrato,
  before: readonly Piece[],
  after: readonly Piece[],
): void {
  const returned = before.map((item) => ({ ...item, quantidade: -item.quantidade }));
  for (const [produto_id, change] of quantityByProduct([...returned, ...after])) {
    if (change === 0) continue;
    noteStockMove(company, caller, {
      produto_id,
      tipo: change > 0 ? 'alocacao_contrato' : 'liberacao_contrato',
      quantidade: Math.abs(change),
      motivo: `Contrato #${numero}`,
    });
  }
}

type Piece = Pick<ItemContrato, 'produto_id' | 'quantidade'>;
