import { randomUUID } from 'node:crypto';
import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { Records } from '../../frame/records.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { type Venda, vendas } from '../../sales/records/vendas.ts';
import { formasPagamento } from '../../settings/records/formas-pagamento.ts';
import {
  type CommissionLine,
  commissionBalance,
  extraCommissions,
  revenueCommission,
  unpaidLines,
} from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { type ComissaoPaga, comissoesPagas } from '../records/comissoes-pagas.ts';
import { vales } from '../records/vales.ts';
import { getStaffMember, staffOf } from '../staff.ts';

/** What staff earn by selling, and how they are paid for it. */
export const colaboradoresComissoesResource: Resource = ({ routes, store }) => {
  /** Members see what is theirs, managers what is anyone's. */
  function memberOf({ caller, company, params }: LoggedInCall & { params: { id: string } }): Colaborador {
    if (caller.account.id !== params.id) caller.demandPermission('colaboradores:listar');
    return getStaffMember(store, company, params.id);
  }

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
    unpaidLines(call.company, memberOf(call))
      .filter(({ item }) => item.servico_id)
      .map((line) => ({ ...lineView(call.company, line), servico_id: line.item.servico_id })),
  );

  routes.get('/colaboradores/:id/produtos-venda', (call) =>
    unpaidLines(call.company, memberOf(call))
      .filter(({ item }) => !item.servico_id)
      .map((line) => lineView(call.company, line)),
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
    const { id: colaborador_id } = getStaffMember(store, company, body.colaborador_id);
    const pagamento_id = body.pagamento_id || randomUUID();
    company.insert(comissoesPagas, { ...body, id: undefined, colaborador_id, pagamento_id });
    return { pagamento_id };
  });

  routes.get('/colaboradores/comissoes-pagas', ({ caller, company }) => {
    caller.demandPermission('colaboradores:listar');
    const paid = company.list(comissoesPagas, { sort: '-criado_em' });
    const staff = new Map(staffOf(store, company).map((member) => [member.id, member]));
    return [...new Set(paid.map(({ pagamento_id }) => pagamento_id))].map((id) => {
      const lines = paid.filter(({ pagamento_id }) => pagamento_id === id);
      const member = staff.get(String(lines[0]?.colaborador_id));
      const paidCentavos = lines.reduce((sum, { valor_pago }) => sum + toCentavos(valor_pago), 0);
      return {
        id,
        comissao_id: id,
        colaborador_id: lines[0]?.colaborador_id,
        nome: member?.nome ?? 'Colaborador excluído',
        url_imagem_perfil: member?.url_imagem_perfil ?? null,
        data_pagamento: saoPauloDay(lines.at(-1)?.criado_em),
        ultimo_pagamento: saoPauloDay(lines[0]?.criado_em),
        total_pago: paidCentavos / 100,
        quantidade_itens: lines.length,
      };
    });
  });

  routes.get('/colaboradores/:id/detalhes-pagamentos', (call) => {
    const { company, query } = call;
    const { id: colaborador_id } = memberOf(call);
    const lines = company
      .list(comissoesPagas, { where: { colaborador_id, pagamento_id: query.comissao_id } })
      .filter(({ criado_em }) => query.comissao_id || saoPauloDay(criado_em) === query.data_pagamento?.slice(0, 10));
    const payments = [...new Set(lines.map(({ pagamento_id }) => pagamento_id))];
    const advances = company.list(vales, { where: { colaborador_id, pagamento_id: payments } });
    return [
      ...lines.map((line) => paidLineView(company, line)),
      ...advances.map(({ id, observacoes, atualizado_em, valor_centavos }) => ({
        id,
        tipo_item: 'vale',
        item_nome: observacoes,
        cliente_nome: null,
        criado_em: atualizado_em,
        forma_pagamento: null,
        total_item_centavos: null,
        valor_pago: valor_centavos / 100,
      })),
    ];
  });

  /** What was paid, and what was taken off it, is open again. */
  routes
    .withBody<{ comissao_id: string }>()
    .patch('/colaboradores/:id/cancelar-pagamentos', ({ caller, company, params, body }) => {
      caller.demandPermission('colaboradores:listar');
      const where = { colaborador_id: params.id, pagamento_id: String(body.comissao_id) };
      for (const { id } of company.list(comissoesPagas, { where })) company.remove(comissoesPagas, id);
      for (const { id } of company.list(vales, { where })) {
        company.update(vales, id, { status: 'ativo', pagamento_id: null });
      }
    });
};

function lineView(company: Records, { venda, item, percentual, valor_centavos }: CommissionLine) {
  return {
    id: item.id,
    venda_id: venda.id,
    nome: item.descricao,
    descricao: item.descricao,
    percentual,
    cliente_nome: customerName(company, venda),
    data: venda.criado_em,
    pagamento: paymentName(venda),
    valor: valor_centavos / 100,
    total_centavos: item.total_centavos,
  };
}

function paidLineView(company: Records, line: ComissaoPaga) {
  const venda = line.venda_id ? company.find(vendas, line.venda_id) : undefined;
  const item = venda?.itens.find(({ id }) => id === line.itens_venda_id);
  return {
    id: line.id,
    tipo_item: line.tipo_item,
    item_nome: item?.descricao ?? null,
    cliente_nome: venda ? customerName(company, venda) : null,
    criado_em: line.criado_em,
    forma_pagamento: venda ? paymentName(venda) : null,
    total_item_centavos: item?.total_centavos ?? toCentavos(line.valor_original_venda),
    valor_pago: line.valor_pago,
  };
}

function customerName(company: Records, { cliente_id, nome_consumidor }: Venda): string | null {
  return (cliente_id && company.find(clientes, cliente_id)?.nome) || nome_consumidor;
}

function paymentName({ pagamentos }: Venda): string | null {
  const codes = new Set(pagamentos.map(({ metodo }) => metodo));
  const code = codes.size > 1 ? 'pagamento_misto' : [...codes][0];
  return formasPagamento.find(({ codigo }) => codigo === code)?.nome ?? code ?? null;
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
