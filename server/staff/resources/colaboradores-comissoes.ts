import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { isService, vendas } from '../../sales/records/vendas.ts';
import { cancelPayment, payLine } from '../commission-payments.ts';
import { lineViews, paidLineViews, takenOffView } from '../commission-views.ts';
import { commissionBalance, extraCommissions, revenueCommission, unpaidLines } from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { comissoesPagas, pagamentosComissao } from '../records/comissoes-pagas.ts';
import { vales } from '../records/vales.ts';
import { getStaffMember, staffFaces, staffOf } from '../staff.ts';

/** What staff earn by selling, and how they are paid for it. */
export const colaboradoresComissoesResource: Resource = ({ routes, store }) => {
  const memberOf = (call: MemberCall): Colaborador => getStaffMember(store, call.company, readableId(call));

  routes.get('/colaboradores/:id/resumo-vendas', (call) => {
    const { company, query } = call;
    const criado_em = daysInBrazil(query.data_inicio, query.data_fim);
    const where = { responsavel_venda_id: memberOf(call).id, status: 'concluida', criado_em } as const;
    const sold = company.list(vendas, { where });
    return { total: sold.reduce((sum, { total_centavos }) => sum + total_centavos, 0) / 100, count: sold.length };
  });

  routes.get('/colaboradores/:id/total-comissoes', (call) => ({
    total_comissoes: commissionBalance(call.company, memberOf(call)).bruta_centavos / 100,
  }));

  routes.get('/colaboradores/:id/comissao-faturamento-total', (call) =>
    revenueCommission(call.company, memberOf(call)),
  );

  routes.get('/colaboradores/:id/servicos-venda', (call) =>
    lineViews(
      call.company,
      unpaidLines(call.company, memberOf(call)).filter(({ item }) => isService(item)),
    ),
  );

  routes.get('/colaboradores/:id/produtos-venda', (call) =>
    lineViews(
      call.company,
      unpaidLines(call.company, memberOf(call)).filter(({ item }) => !isService(item)),
    ),
  );

  routes.get('/colaboradores/:id/comissoes-extras', (call) =>
    extraCommissions(call.company, memberOf(call)).map(({ venda, orcamento, percentual, valor_centavos }) => ({
      id: orcamento.id,
      venda_id: venda.id,
      descricao: `Orçamento #${orcamento.numero}`,
      data: venda.criado_em,
      percentual,
      valor: valor_centavos / 100,
    })),
  );

  routes.get('/colaboradores/comissoes-a-pagar', ({ caller, company }) => {
    caller.demandPermission('colaboradores:listar');
    return staffOf(store, company)
      .map((member) => ({ member, balance: commissionBalance(company, member) }))
      .filter(({ balance }) => balance.bruta_centavos > 0)
      .map(({ member, balance }) => ({
        colaborador_id: member.id,
        nome: member.nome,
        url_imagem_perfil: member.url_imagem_perfil,
        modo_comissao: member.modo_comissao,
        total_comissao_bruta_centavos: balance.bruta_centavos,
        total_taxa_repasse_centavos: balance.taxa_centavos,
        total_vales_centavos: balance.vales_centavos,
        total_comissao_centavos: balance.liquida_centavos,
        total_comissao_reais: balance.liquida_centavos / 100,
      }));
  });

  routes.withBody<PaidLineBody>().post('/colaboradores/registrar-pagamento-comissao', ({ caller, company, body }) => {
    caller.demandPermission('colaboradores:listar');
    return { pagamento_id: payLine(company, getStaffMember(store, company, body.colaborador_id), body) };
  });

  routes.get('/colaboradores/comissoes-pagas', ({ caller, company }) => {
    caller.demandPermission('colaboradores:listar');
    const faceOf = staffFaces(store);
    return company.list(pagamentosComissao, { sort: '-criado_em' }).map((payment) => ({
      id: payment.id,
      comissao_id: payment.id,
      colaborador_id: payment.colaborador_id,
      ...faceOf(payment.colaborador_id),
      data_pagamento: saoPauloDay(payment.criado_em),
      ultimo_pagamento: saoPauloDay(payment.ultimo_em),
      total_pago: payment.pago_centavos / 100,
      quantidade_itens: payment.quantidade_itens,
    }));
  });

  /** Also of a member who has left: the receipt is asked for years later. */
  routes.get('/colaboradores/:id/detalhes-pagamentos', (call) => {
    const { company, query } = call;
    const colaborador_id = readableId(call);
    const lines = company
      .list(comissoesPagas, { where: { colaborador_id, pagamento_id: query.comissao_id } })
      .filter(({ criado_em }) => query.comissao_id || saoPauloDay(criado_em) === query.data_pagamento?.slice(0, 10));
    const payments = [...new Set(lines.map(({ pagamento_id }) => pagamento_id))];
    const advances = company.list(vales, { where: { colaborador_id, pagamento_id: payments } });
    return [
      ...paidLineViews(company, lines),
      ...advances.map((vale) => takenOffView(vale, String(lines[0]?.criado_em))),
    ];
  });

  routes
    .withBody<{ comissao_id: string }>()
    .patch('/colaboradores/:id/cancelar-pagamentos', ({ caller, company, params, body }) => {
      caller.demandPermission('colaboradores:listar');
      cancelPayment(company, params.id, String(body.comissao_id));
    });
};

type MemberCall = LoggedInCall & { params: { id: string } };

/** Members see what is theirs, managers what is anyone's. */
function readableId({ caller, params }: MemberCall): string {
  if (caller.account.id !== params.id) caller.demandPermission('colaboradores:listar');
  return params.id;
}

/** Amounts in reais. */
interface PaidLineBody {
  colaborador_id: string;
  empresa_id: string;
  usuario_id: string;
  /** Absent in a payment's first line, whose answer names it. */
  pagamento_id?: string;
  venda_id?: string;
  itens_venda_id?: string;
  tipo_item: 'servico' | 'produto' | 'comissao_extra' | 'faturamento_total';
  valor_original_venda: number;
  valor_comissao: number;
  valor_pago: number;
  status: 'pago';
  observacao: string;
}
