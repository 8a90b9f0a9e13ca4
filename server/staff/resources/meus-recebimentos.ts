/*
 * Shows the logged-in member what is still owed to them and what they have received, and the
 * details of one payment. Pending commission comes from a single commissionAccount, which is split
 * into services, products and deductions; salaries come from pendingSalaries and receivedSalaries.
 * Some rows are not stored but made for the answer, such as the revenue share and the payment fee.
 * Amounts are reckoned in centavos and divided by 100 only on the way out.
 */
import { saoPauloDay, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { isService } from '../../sales/records/vendas.ts';
import { customerNames, paidLineViews, takenOffView } from '../commission-views.ts';
import { type CommissionAccount, commissionAccount } from '../commissions.ts';
import { comissoesPagas, pagamentosComissao } from '../records/comissoes-pagas.ts';
import { vales } from '../records/vales.ts';
import { pendingSalaries, receivedSalaries } from '../salaries.ts';
import { getStaffMember } from '../staff.ts';

/** A member's own pay. The amounts are those that the owner sees, so the fee that the member bears stands with the advances. */
export const meusRecebimentosResource: Resource = ({ routes, store }) => {
  // The member is taken from the login and not from the request, so nobody can ask for another
  // person's pay by changing an id.
  const self = ({ caller, company }: LoggedInCall) => getStaffMember(store, company, caller.account.id);

  routes.get('/meus-recebimentos', (call) => {
    const { company, now } = call;
    const member = self(call);
    const where = { colaborador_id: member.id };
    const account = commissionAccount(company, member, now);
    const customerOf = customerNames(company);
    // Called once with true and once with false, so each line of the account lands in exactly one
    // of the two lists.
    const commissionOf = (ofServices: boolean) =>
      account.lines
        .filter(({ item }) => isService(item) === ofServices)
        .map(({ venda, item, valor_centavos }) => ({
          id: item.id,
          item_nome: item.descricao,
          cliente_nome: customerOf(venda),
          data_referencia: saoPauloDay(venda.criado_em),
          valor: valor_centavos / 100,
        }));
    // Days are yyyy-mm-dd text, which sorts by date, so a plain comparison finds what is overdue;
    // a salary due today is still 'Pendente'. Commission on quotes joins the services, and the
    // share of total revenue joins the products.
    return {
      pendentes: {
        salarios: pendingSalaries(company, member, todaySaoPaulo(new Date(now))).map(
          ({ id, vencimento, valor_centavos }) => ({
            id,
            descricao: 'Salário',
            vencimento,
            status: vencimento < todaySaoPaulo(new Date(now)) ? 'Vencido' : 'Pendente',
            valor: valor_centavos / 100,
          }),
        ),
        comissoes_servicos: [...commissionOf(true), ...extrasOf(company, account)],
        comissoes_produtos: [...commissionOf(false), ...revenueShareOf(account, now)],
        vales: [
          ...account.vales.map((vale) => ({
            id: vale.id,
            observacoes: vale.observacoes,
            data_vale: vale.data_vale,
            status: vale.status,
            valor: vale.valor_centavos / 100,
          })),
          ...feeRow(account, now),
        ],
      },
      recebidos: {
        salarios: receivedSalaries(company, member).map(({ id, valor_centavos, data_pagamento, vencimento }) => ({
          id,
          valor: valor_centavos / 100,
          data_pagamento,
          vencimento,
        })),
        comissoes: company.list(pagamentosComissao, { where }).map(({ id, pago_centavos, criado_em }) => ({
          id,
          total_pago: pago_centavos / 100,
          data_pagamento: saoPauloDay(criado_em),
        })),
      },
    };
  });

  routes.get('/meus-recebimentos/pagamentos/:id', (call) => {
    const { company, params, query, now } = call;
    const member = self(call);
    // With the member's id in the filter, someone else's payment is answered as not found.
    const where = { colaborador_id: member.id, id: params.id };
    if (query.tipo === 'salario') {
      const paid = receivedSalaries(company, member).find(({ id }) => id === params.id);
      // A pending salary has no record of its own: its id is the instalment's id and the due day
      // joined by a hyphen. It is found only while that day is pending; once paid by a bill, the
      // salary goes by the bill's id.
      const pending = pendingSalaries(company, member, todaySaoPaulo(new Date(now))).find(({ id }) => id === params.id);
      const salary = paid ?? pending;
      if (!salary) throw notFound();
      const { valor_centavos, vencimento } = salary;
      const pagamento = { valor: valor_centavos / 100, vencimento, observacoes: paid?.observacoes ?? null };
      return { tipo: 'salario', pagamento };
    }

    const payment = company.first(pagamentosComissao, { where });
    if (!payment) throw notFound();
    const { nome, url_imagem_perfil } = member;
    return {
      tipo: 'comissao',
      pagamento: { data_pagamento: saoPauloDay(payment.criado_em), total_pago: payment.pago_centavos / 100 },
      colaborador: { nome, url_imagem_perfil },
      itens: paidItems(company, payment),
    };
  });
};

function extrasOf(company: Records, { extras }: CommissionAccount) {
  const customerOf = customerNames(company);
  return extras.map(({ venda, orcamento, valor_centavos }) => ({
    id: orcamento.id,
    item_nome: `Orçamento #${orcamento.numero}`,
    cliente_nome: customerOf(venda),
    data_referencia: saoPauloDay(venda.criado_em),
    valor: valor_centavos / 100,
  }));
}

function revenueShareOf({ revenue: { valor_comissao_centavos } }: CommissionAccount, now: string) {
  if (valor_comissao_centavos === 0) return [];
  // There is at most one such row, so a fixed id will do. It covers many sales and therefore names
  // no customer, and it bears today's date.
  const row = { id: 'faturamento', item_nome: 'Comissão sobre faturamento total', cliente_nome: null };
  return [{ ...row, data_referencia: saoPauloDay(now), valor: valor_comissao_centavos / 100 }];
}

/**
 * The fee takes the form of an active advance, so that gross commission less the sum of the vales
 * gives the net amount.
 */
function feeRow({ taxa_centavos }: CommissionAccount, now: string) {
  if (taxa_centavos === 0) return [];
  const row = { id: 'taxa', observacoes: FEE, data_vale: saoPauloDay(now), status: 'ativo' };
  return [{ ...row, valor: taxa_centavos / 100 }];
}

function paidItems(
  company: Records,
  { id, pago_centavos, colaborador_id }: { id: string; pago_centavos: number; colaborador_id: string },
) {
  const where = { colaborador_id, pagamento_id: id };
  const lines = company.list(comissoesPagas, { where });
  const advances = company.list(vales, { where });
  const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
  // Lines hold reais, so each is rounded to whole centavos before adding: 0.29 * 100 gives
  // 28.999999999999996 and has to count as 29.
  const gross = sum(lines.map(({ valor_comissao }) => Math.round(valor_comissao * 100)));
  // The fee is what remains unexplained between gross and payment. With 10000 gross, 3000 in
  // advances and 6800 paid, it is 200, shown as 2.00; at zero or below, no row appears.
  const fee = gross - sum(advances.map(({ valor_centavos }) => valor_centavos)) - pago_centavos;
  return [
    ...paidLineViews(company, lines),
    ...advances.map((vale) => ({
      ...takenOffView(vale, ''),
      item_nome: 'Vale',
      venda_id: null,
      observacao: vale.observacoes,
    })),
    ...(fee > 0
      ? [
          {
            id: 'taxa',
            tipo_item: 'vale',
            item_nome: FEE,
            cliente_nome: null,
            valor_pago: fee / 100,
            venda_id: null,
            observacao: null,
          },
        ]
      : []),
  ];
}

const notFound = () => new Refusal(404, 'NAO_ENCONTRADO', 'Recebimento não encontrado.');

/**
 * Used for the pending row and for the receipt, so that the member meets the same wording in both.
 */
const FEE = 'Repasse de taxa de pagamento';
