/*
 * Serves the bills a company has to pay: listing, adding, editing, changing the status and
 * deleting. Listing also does upkeep, as it makes the recurring bills that have come due and ages
 * the statuses before it reads. Bodies pass through `checkedBill` and `checkedStatus` before
 * anything is written, so a refused request changes nothing. A paid salary bill may have settled
 * advances, whose sum is part of its discount; whenever such a bill stops being paid, changes its
 * employee or is deleted, those advances are released.
 */
import { saoPauloDay, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { searchKey } from '../../../src/renderer/data/search-text.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { fornecedores } from '../../products/records/cadastros.ts';
import { categorias } from '../../products/records/categorias.ts';
import { advancesOfBills, releaseAdvances, settleAdvances } from '../../staff/salary-advances.ts';
import { ageBills, newBill, statusByDate, statusChange } from '../bill-status.ts';
import { type ContaPagar, contasPagar, type StatusConta } from '../records/contas-pagar.ts';
import { makeRecurringBills } from '../recurring-bills.ts';

export const contasPagarResource: Resource = ({ routes }) => {
  routes.get('/contas-pagar', (call) => {
    call.caller.demandPermission(permission);
    // This and the ageing write records, so both must come before the list is read; otherwise the
    // answer would lack the new bills or show yesterday's statuses.
    makeRecurringBills(call);
    ageBills(call);
    const wanted = searchKey(call.query.search);
    const names = namesIn(call.company);
    const advances = advancesOfBills(call.company);
    // `status_em` is bookkeeping for the ageing and stays out of the answer.
    const contas = call.company
      .list(contasPagar, { sort: 'vencimento' })
      .map(({ status_em: _, ...conta }) => ({ ...conta, ...names(conta), vale_ids: advances(conta.id) }));
    if (!wanted) return contas;
    return contas.filter((conta) =>
      [conta.descricao, conta.fornecedor_nome, conta.categoria_nome].some((text) => searchKey(text).includes(wanted)),
    );
  });

  routes.withBody<BillBody>().post('/contas-pagar', ({ caller, company, now, body }) => {
    caller.demandPermission(permission);
    const today = todaySaoPaulo(new Date(now));
    return company.insert(contasPagar, newBill({ ...checkedBill(body), tipo: 'manual' }, today));
  });

  routes
    .withBody<BillBody & ChargesBody & { status: StatusConta; vale_ids?: string[] }>()
    .put('/contas-pagar/:id', ({ caller, company, now, params, body }) => {
      caller.demandPermission(permission);
      const before = company.get(contasPagar, params.id);
      const bill = checkedBill(body);
      // A status that differs from the stored one was chosen by the user and wins, even if the due
      // day moved too. With an unchanged status, a new due day works it out afresh: a "pendente"
      // bill moved on 10 March from the 20th to the 12th becomes "vencendo". A paid bill stays
      // paid whatever its day.
      const wasSetByHand = body.status !== before.status;
      const isLeftToTheDate = !wasSetByHand && body.status !== 'pago' && bill.vencimento !== before.vencimento;
      const status = isLeftToTheDate
        ? statusByDate(bill.vencimento, todaySaoPaulo(new Date(now)))
        : checkedStatus(body.status);
      // A charge left out of the body becomes 0; the stored value isn't kept.
      const { juros = 0, multa = 0, desconto: given = 0, outros_encargos = 0, vale_ids = [] } = body;
      const keepsAdvances = status === 'pago' && bill.colaborador_id === before.colaborador_id;
      // Releasing must come before the settling below. When a paid bill changes its employee, the
      // old advances are opened first and then the chosen ones are settled; the other way round,
      // the new ones would be opened again at once.
      const desconto = keepsAdvances ? given : withoutAdvances(company, { id: params.id, desconto: given });
      const charges = { juros, multa, desconto, outros_encargos };
      if (status === 'pago') settleAdvances(company, { ...bill, id: params.id }, vale_ids);
      return company.update(contasPagar, params.id, { ...bill, ...charges, ...statusChange(before, status, now) });
    });

  routes
    .withBody<{ status: StatusConta }>()
    .patch('/contas-pagar/:id/status', ({ caller, company, now, params, body }) => {
      caller.demandPermission(permission);
      const before = company.get(contasPagar, params.id);
      // An unknown status is refused here, before `withoutAdvances` can release anything.
      const change = statusChange(before, checkedStatus(body.status), now);
      const desconto = change.status === 'pago' ? before.desconto : withoutAdvances(company, before);
      return company.update(contasPagar, params.id, { ...change, desconto });
    });

  routes.delete('/contas-pagar/:id', ({ caller, company, params }) => {
    caller.demandPermission(permission);
    company.remove(contasPagar, params.id);
    // The amount returned isn't needed, since the discount has gone with the bill.
    releaseAdvances(company, params.id);
  });
};

/** The discount of a salary that isn't paid any more: its advances are open again. */
function withoutAdvances(company: Records, { id, desconto }: Pick<ContaPagar, 'id' | 'desconto'>): number {
  // `releaseAdvances` both opens the advances and returns their sum in centavos, so the
  // subtraction is done in whole centavos: a discount of 150 with 100 of advances gives 15000 -
  // 10000 = 5000, thus 50. If the discount had been lowered below the advances, it ends at 0 and
  // not below.
  return Math.max(0, toCentavos(desconto) - releaseAdvances(company, id)) / 100;
}

/**
 * The routes of the recurring rules demand this one too, and it covers reading as well as writing.
 */
export const permission = 'contas_pagar:listar';

/**
 * What a client may set on any bill. `tipo` and `status_em` are missing because the server decides
 * them.
 */
export type BillBody = Pick<
  ContaPagar,
  | 'descricao'
  | 'valor'
  | 'vencimento'
  | 'tipo_conta'
  | 'categoria_id'
  | 'fornecedor_id'
  | 'colaborador_id'
  | 'observacoes'
>;

type ChargesBody = Partial<Pick<ContaPagar, 'juros' | 'multa' | 'desconto' | 'outros_encargos'>>;

/** Who is paid, and what for. */
export function namesIn(company: Records) {
  // Both maps are built once for a whole list, so each bill costs two lookups and no further
  // reading of records. An id that isn't found gives null.
  const suppliers = new Map(company.list(fornecedores).map(({ id, nome }) => [id, nome]));
  const categories = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  return ({ fornecedor_id, categoria_id }: Pick<ContaPagar, 'fornecedor_id' | 'categoria_id'>) => ({
    fornecedor_nome: suppliers.get(fornecedor_id ?? '') ?? null,
    categoria_nome: categories.get(categoria_id ?? '') ?? null,
  });
}

export function checkedBill(body: BillBody): BillBody {
  // Naming the fields one by one keeps any other key of the body out of the record.
  const { descricao, valor, vencimento, tipo_conta, categoria_id, fornecedor_id, colaborador_id, observacoes } = body;
  // `!(valor >= 0)` also refuses NaN, which `valor < 0` would let through. Zero is accepted.
  if (!descricao || !vencimento || typeof valor !== 'number' || !(valor >= 0)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a descrição, o valor e o vencimento.');
  }
  const links = { categoria_id, fornecedor_id, colaborador_id };
  return { descricao, valor, tipo_conta, observacoes, ...links, vencimento: saoPauloDay(vencimento) };
}

/**
 * The parameter's type says nothing about what a request really carries, so the value is compared
 * at run time.
 */
function checkedStatus(status: StatusConta): StatusConta {
  if (['pendente', 'vencendo', 'vencida', 'pago'].includes(status)) return status;
  throw new Refusal(400, 'DADOS_INVALIDOS', 'Este status não existe.');
}
