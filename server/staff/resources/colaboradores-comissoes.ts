/*
 * Answers what members have earned by selling and lets the owner pay it out. What is open is
 * worked out by commissionAccount at the time of each call, while receipts are read from the
 * stored payments, their lines and the advances taken off. Paying takes several requests: the
 * first line opens a payment, further lines carry its id, and the advances are then settled
 * against it. Members may read their own figures, and reading those of others needs
 * colaboradores:listar; whatever changes a payment needs the owner.
 */
import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import type { PagamentoComissaoItem } from '../../../src/renderer/staff/comissao-record.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { isService, vendas } from '../../sales/records/vendas.ts';
import { shareOfSale } from '../../sales/share-of-sale.ts';
import { cancelPayment, registerPayment } from '../commission-payments.ts';
import { lineViews, paidLineViews, takenOffView } from '../commission-views.ts';
import { type CommissionAccount, commissionAccount } from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { comissoesPagas, pagamentosComissao } from '../records/comissoes-pagas.ts';
import { vales } from '../records/vales.ts';
import { settleAdvances } from '../salary-advances.ts';
import { formerStaffOf, getPaidMember, staffFaces, staffOf } from '../staff.ts';

/** What staff earn by selling, and how they are paid for it. */
export const colaboradoresComissoesResource: Resource = ({ routes, store }) => {
  // The permission is checked while the arguments are evaluated, so a caller without it is refused
  // before the member is looked up.
  const accountOf = (call: MemberCall) =>
    commissionAccount(call.company, getPaidMember(store, call.company, readableId(call)), call.now);

  routes.get('/colaboradores/:id/resumo-vendas', (call) => {
    const { company, query } = call;
    const id = readableId(call);
    const criado_em = daysInBrazil(query.data_inicio, query.data_fim);
    // Only completed sales count. shareOfSale gives nothing for a sale in which the member has no
    // part, and the empty list then drops it from both total and count.
    const sold = company
      .list(vendas, { where: { status: 'concluida', criado_em } })
      .flatMap((venda) => shareOfSale(venda, id) ?? []);
    return { total: sold.reduce((sum, { total_centavos }) => sum + total_centavos, 0) / 100, count: sold.length };
  });

  /** Zero while fees and advances take it all: nothing can be paid then, and the member's terms would stay locked. */
  routes.get('/colaboradores/:id/total-comissoes', (call) => {
    // The net decides whether anything shows, but the gross is returned: 300 centavos with
    // advances of 120 answer 3, and with advances of 300 answer 0.
    const { bruta_centavos, liquida_centavos } = accountOf(call);
    return { total_comissoes: liquida_centavos > 0 ? bruta_centavos / 100 : 0 };
  });

  routes.get('/colaboradores/:id/comissao-faturamento-total', (call) => {
    // Taken out only to keep the sales themselves from the answer.
    const { sales, ...revenue } = accountOf(call).revenue;
    return revenue;
  });

  // This list and produtos-venda split the open lines by the same test, so a line appears in
  // exactly one of them.
  routes.get('/colaboradores/:id/servicos-venda', (call) =>
    lineViews(
      call.company,
      accountOf(call).lines.filter(({ item }) => isService(item)),
    ),
  );

  routes.get('/colaboradores/:id/produtos-venda', (call) =>
    lineViews(
      call.company,
      accountOf(call).lines.filter(({ item }) => !isService(item)),
    ),
  );

  // Commission for work on a quote that was billed. The id is that of the quote, but the date is
  // that of the sale.
  routes.get('/colaboradores/:id/comissoes-extras', (call) =>
    accountOf(call).extras.map(({ venda, orcamento, percentual, valor_centavos }) => ({
      id: orcamento.id,
      venda_id: venda.id,
      descricao: `Orçamento #${orcamento.numero}`,
      data: venda.criado_em,
      percentual,
      valor: valor_centavos / 100,
    })),
  );

  /** With those who have left until they have received everything. */
  routes.get('/colaboradores/comissoes-a-pagar', ({ caller, company, now }) => {
    // No exception for the caller's own account, since the list covers the whole staff.
    caller.demandPermission('colaboradores:listar');
    const withAccount = (member: Colaborador) => ({ member, account: commissionAccount(company, member, now) });
    // Current staff stay listed while their gross is above zero, even if advances take it all.
    // With 300 earned and 300 advanced, a current member is shown with a net of 0 and a former one
    // is not.
    return [
      ...staffOf(store, company).map(withAccount),
      // Advances that exceed the rest leave nothing to pay to someone who earns no more.
      ...formerStaffOf(store, company)
        .map(withAccount)
        .filter(({ account }) => account.liquida_centavos > 0),
    ]
      .filter(({ account }) => account.bruta_centavos > 0)
      .map(({ member, account }) => ({
        colaborador_id: member.id,
        nome: member.nome,
        url_imagem_perfil: member.url_imagem_perfil,
        modo_comissao: modeToPay(member, account),
        total_comissao_bruta_centavos: account.bruta_centavos,
        total_taxa_repasse_centavos: account.taxa_centavos,
        total_vales_centavos: account.vales_centavos,
        total_comissao_centavos: account.liquida_centavos,
        total_comissao_reais: account.liquida_centavos / 100,
      }));
  });

  // Books one line per request and answers with the id of its payment, which the next lines must
  // carry to end up on the same receipt.
  routes
    .withBody<PagamentoComissaoItem>()
    .post('/colaboradores/registrar-pagamento-comissao', ({ caller, company, now, body }) => {
      caller.demandOwner();
      // Finds former members too, who can still be owed something.
      const member = getPaidMember(store, company, body.colaborador_id);
      return { pagamento_id: registerPayment(company, member, { line: body, now }) };
    });

  // Needs an existing payment, so it comes after at least one line has been registered.
  routes
    .withBody<{ vale_ids: string[]; pagamento_id: string }>()
    .post('/colaboradores/:id/vales/aplicar-desconto', ({ caller, company, body }) => {
      caller.demandOwner();
      settleAdvances(company, company.get(pagamentosComissao, body.pagamento_id), body.vale_ids);
    });

  routes.get('/colaboradores/comissoes-pagas', ({ caller, company }) => {
    caller.demandPermission('colaboradores:listar');
    const faceOf = staffFaces(store);
    // Newest first, so the first row is the latest payment.
    return company.list(pagamentosComissao, { sort: '-criado_em' }).map((payment) => ({
      id: payment.id,
      comissao_id: payment.id,
      colaborador_id: payment.colaborador_id,
      ...faceOf(payment.colaborador_id),
      data_pagamento: saoPauloDay(payment.criado_em),
      ultimo_pagamento: saoPauloDay(payment.criado_em),
      total_pago: payment.pago_centavos / 100,
      quantidade_itens: payment.quantidade_itens,
    }));
  });

  /** Also of a member who has left: the receipt is asked for years later. */
  routes.get('/colaboradores/:id/detalhes-pagamentos', (call) => {
    const { company, query } = call;
    const colaborador_id = readableId(call);
    // A comissao_id selects the lines of one payment. Without it the São Paulo day of
    // data_pagamento decides, of which only the first ten characters count, so a full timestamp
    // works too. With neither, nothing matches.
    const lines = company
      .list(comissoesPagas, { where: { colaborador_id, pagamento_id: query.comissao_id } })
      .filter(({ criado_em }) => query.comissao_id || saoPauloDay(criado_em) === query.data_pagamento?.slice(0, 10));
    // A day can hold several payments, each with many lines; every payment is wanted once, to find
    // the advances taken off it.
    const payments = [...new Set(lines.map(({ pagamento_id }) => pagamento_id))];
    const advances = company.list(vales, { where: { colaborador_id, pagamento_id: payments } });
    return [
      ...paidLineViews(company, lines),
      ...advances.map((vale) => takenOffView(vale, String(lines[0]?.criado_em))),
    ];
  });

  // Puts the payment's lines and its advances back into the open account, ready to be paid again.
  routes
    .withBody<{ comissao_id: string }>()
    .patch('/colaboradores/:id/cancelar-pagamentos', ({ caller, company, params, body }) => {
      caller.demandOwner();
      cancelPayment(company, params.id, String(body.comissao_id));
    });
};

type MemberCall = LoggedInCall & { params: { id: string }; query: Record<string, string | undefined> };

/** Members see what is theirs, managers what is anyone's. */
function readableId({ caller, params }: MemberCall): string {
  // Routes take the id from this function's result and not from params, which ties reading to the
  // check.
  if (caller.account.id !== params.id) caller.demandPermission('colaboradores:listar');
  return params.id;
}

/** Who changed modes can be owed under both: what they sold themselves is paid first. */
function modeToPay(
  { modo_comissao }: Colaborador,
  { lines, revenue }: CommissionAccount,
): Colaborador['modo_comissao'] {
  // Revenue is named only when no line is open. With 7.50 on lines and 1.50 on revenue the mode is
  // one by line, and after that payment it becomes faturamento_total.
  if (lines.length === 0 && revenue.valor_comissao_centavos > 0) return 'faturamento_total';
  // Open lines can't be paid as revenue, so a member now in that mode is shown as fixo; the other
  // modes already pay by line.
  return modo_comissao === 'faturamento_total' ? 'fixo' : modo_comissao;
}
