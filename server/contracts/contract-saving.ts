import { contractTotalCentavos, keepsDeposit } from '../../src/renderer/contracts/amount-rules.ts';
import { rentalPaymentCode } from '../../src/renderer/contracts/contrato-record.ts';
import { clientes } from '../customers/records/clientes.ts';
import { demandLatestState } from '../frame/latest-state.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { noteMoves } from './contract-moves.ts';
import { contractItems, getContract } from './contract-reader.ts';
import { cancelContractSale, chargeDeposit } from './contract-sales.ts';
import { countHeldPieces, demandLongerRental, demandPieces, demandPiecesToTake } from './piece-availability.ts';
import {
  type Contrato,
  contratos,
  type ItemContrato,
  itensContrato,
  type PagamentoContrato,
  type TextoContrato,
  textosContrato,
} from './records/contratos.ts';
import { modelosContrato } from './records/modelos-contrato.ts';

type Amounts = 'valor_subtotal_centavos' | 'valor_desconto_centavos' | 'valor_caucao_centavos' | 'valor_total_centavos';

/** Its number and status are the server's. */
export type ContractBody = Pick<
  Contrato,
  'modelo_id' | 'cliente_id' | 'tipo' | 'data_inicio' | 'data_fim' | 'data_vencimento' | Amounts
> &
  Pick<TextoContrato, 'texto_snapshot' | 'observacoes' | 'configuracoes_json'> & {
    itens: ItemBody[];
    /** The contract's as the form has read it. */
    atualizado_em?: string;
  };

type ItemBody = Omit<ItemContrato, 'contrato_id' | 'retencao' | 'id' | 'criado_em' | 'atualizado_em'> & { id?: string };

export function createContract(call: LoggedInCall, body: ContractBody): Contrato {
  const { company } = call;
  const contrato = company.insert(contratos, {
    ...contractFields(call, body),
    numero: company.nextNumber(contratos, 'numero'),
    status: 'aberto',
    caucao_venda_id: null,
    caucao_numero_venda: null,
    venda_id: null,
    numero_venda: null,
  });
  company.insert(textosContrato, { id: contrato.id, ...textFields(body) });
  keepItems(call, contrato, body.itens);
  return company.update(contratos, contrato.id, chargeDeposit(call, contrato, body.configuracoes_json));
}

/**
 * The body replaces the contract, unless somebody else has changed it since it was read. Another deposit, or one received otherwise,
 * is charged anew.
 */
export function editContract(call: LoggedInCall, id: string, body: ContractBody): Contrato {
  const { company } = call;
  const before = getContract(company, id);
  demandLatestState(body.atualizado_em, before.atualizado_em);
  const paidBefore = company.get(textosContrato, id).configuracoes_json;
  if (before.status !== 'aberto') demandSameDeposit(before, body);
  if (before.venda_id) {
    demandSamePrice(before, body);
    demandSamePayment(paidBefore, body.configuracoes_json);
  }
  const isSameDeposit = keepsDeposit(body, { ...before, configuracoes_json: paidBefore });
  if (!isSameDeposit) {
    cancelContractSale(call, before.caucao_venda_id, `Caução do contrato #${before.numero} alterada.`);
  }
  const contrato = company.update(contratos, id, contractFields(call, body, before));
  company.update(textosContrato, id, textFields(body));
  keepItems(call, contrato, body.itens, before);
  if (isSameDeposit) return contrato;
  return company.update(contratos, id, chargeDeposit(call, contrato, body.configuracoes_json));
}

function contractFields({ company }: LoggedInCall, body: ContractBody, before?: Contrato) {
  demandAmounts(body);
  if (body.cliente_id) company.get(clientes, body.cliente_id);
  // Another type would free the pieces that the customer has.
  const tipo = before?.tipo ?? (body.tipo || 'locacao');
  if (tipo === 'locacao' && !body.itens?.length) {
    throw invalid('Contratos de locação precisam ter pelo menos um item vinculado.');
  }
  // A model may be gone while its contracts go on.
  const modelo = body.modelo_id ? company.find(modelosContrato, body.modelo_id) : undefined;
  return {
    modelo_id: body.modelo_id ?? null,
    modelo_nome: modelo?.nome ?? (body.modelo_id === before?.modelo_id ? before?.modelo_nome : null) ?? null,
    cliente_id: body.cliente_id ?? null,
    tipo,
    data_inicio: body.data_inicio || null,
    data_fim: body.data_fim || null,
    data_vencimento: body.data_vencimento || null,
    valor_subtotal_centavos: body.valor_subtotal_centavos,
    valor_desconto_centavos: body.valor_desconto_centavos,
    valor_caucao_centavos: body.valor_caucao_centavos,
    valor_total_centavos: body.valor_total_centavos,
  };
}

function textFields({ texto_snapshot, observacoes, configuracoes_json }: ContractBody) {
  return { texto_snapshot: texto_snapshot ?? '', observacoes: observacoes || null, configuracoes_json };
}

/**
 * A stored line keeps its id, by which people who edit one contract tell their lines apart. For an edit, `earlier` is the contract
 * as it was stored.
 */
function keepItems(
  call: LoggedInCall,
  contrato: Contrato,
  itens: readonly ItemBody[],
  earlier: Contrato = contrato,
): void {
  const { company } = call;
  const holding = { aberto: 'reservado', entregue: 'alocado', finalizado: null, cancelado: null } as const;
  const retencao = contrato.tipo === 'locacao' ? holding[contrato.status] : null;
  const before = contractItems(company, contrato.id);
  const hasSameDays = contrato.data_inicio === earlier.data_inicio && contrato.data_fim === earlier.data_fim;
  if (retencao === 'reservado') demandPieces(call, contrato, itens, hasSameDays ? before : []);
  if (retencao === 'alocado') {
    demandLongerRental(call, contrato, itens, earlier.data_fim);
    demandPiecesToTake(call, contrato, itens, before);
    noteMoves(call, contrato, before, itens);
  }
  for (const { id } of before) company.remove(itensContrato, id);
  for (const item of itens) {
    company.insert(itensContrato, {
      ...(before.some(({ id }) => id === item.id) && { id: item.id }),
      contrato_id: contrato.id,
      produto_id: item.produto_id ?? null,
      produto_nome: item.produto_nome ?? null,
      descricao: item.descricao,
      quantidade: item.quantidade,
      valor_unitario_centavos: item.valor_unitario_centavos,
      valor_total_centavos: item.valor_total_centavos,
      cor: item.cor ?? null,
      tamanho: item.tamanho ?? null,
      observacoes: item.observacoes ?? null,
      retencao: item.produto_id ? retencao : null,
    });
  }
  countHeldPieces(company, [...before, ...itens]);
}

function demandAmounts(body: ContractBody): void {
  const { valor_subtotal_centavos: subtotal, valor_desconto_centavos: discount } = body;
  const { valor_total_centavos: total, valor_caucao_centavos: deposit } = body;
  const areCentavos = [subtotal, discount, total, deposit].every((value) => Number.isInteger(value) && value >= 0);
  const fits = discount <= subtotal && total === contractTotalCentavos(subtotal, discount) && deposit <= total;
  if (!areCentavos || !fits) throw invalid('Os valores do contrato não conferem.');
  if (body.itens?.some(({ quantidade }) => !(quantidade >= 1))) {
    throw invalid('Informe a quantidade de cada item.');
  }
}

/** It was paid before the delivery. */
function demandSameDeposit(before: Contrato, { valor_caucao_centavos }: ContractBody): void {
  if (valor_caucao_centavos === before.valor_caucao_centavos) return;
  throw new Refusal(409, 'CONTRATO_ENTREGUE', 'A caução não pode mudar depois da entrega.');
}

/** The rental's sale goes by it, until that is undone. */
function demandSamePrice(before: Contrato, body: ContractBody): void {
  const amounts = ['valor_subtotal_centavos', 'valor_desconto_centavos'] as const;
  if (amounts.every((field) => body[field] === before[field])) return;
  throw new Refusal(409, 'CONTRATO_ENTREGUE', 'Os valores não podem mudar depois da entrega.');
}

/** Old contracts may lack one of them. */
function demandSamePayment(before: PagamentoContrato, after: PagamentoContrato): void {
  const isSame =
    [undefined, rentalPaymentCode(after)].includes(rentalPaymentCode(before)) &&
    [undefined, null, after.parcelas].includes(before.parcelas);
  if (isSame) return;
  const mensagem = 'A forma de pagamento da locação e as parcelas não podem mudar depois da entrega.';
  throw new Refusal(409, 'CONTRATO_ENTREGUE', mensagem);
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
