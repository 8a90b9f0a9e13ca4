import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { vales } from '../records/vales.ts';
import { getStaffMember, staffOf } from '../staff.ts';

/** Advances on what staff will be paid. */
export const colaboradoresValesResource: Resource = ({ routes, store }) => {
  routes.get('/colaboradores/vales', ({ caller, company, query }) => {
    const { colaborador_id, data_inicio: from, data_fim: to } = query;
    if (caller.account.id !== colaborador_id) caller.demandPermission('colaboradores:listar');
    const staff = new Map(staffOf(store, company).map((member) => [member.id, member]));
    return company
      .list(vales, { where: { colaborador_id, data_vale: { from, to } }, sort: '-data_vale' })
      .map((vale) => ({ ...vale, ...nameOf(staff.get(vale.colaborador_id)) }));
  });

  routes.withBody<ValeBody>().post('/colaboradores/vales', ({ caller, company, now, body }) => {
    caller.demandPermission('colaboradores:listar');
    const member = getStaffMember(store, company, body.colaborador_id);
    const valor_centavos = toCentavos(Number(body.valor));
    if (!(valor_centavos > 0)) throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
    const vale = company.insert(vales, {
      colaborador_id: member.id,
      valor_centavos,
      data_vale: body.data_vale || todaySaoPaulo(new Date(now)),
      status: 'ativo',
      pagamento_id: null,
      observacoes: body.observacoes || null,
      usou_dinheiro_caixa: Boolean(body.usou_dinheiro_caixa),
    });
    return { ...vale, ...nameOf(member) };
  });

  routes.delete('/colaboradores/vales/:id', ({ caller, company, params }) => {
    caller.demandPermission('colaboradores:listar');
    if (company.get(vales, params.id).status === 'descontado') {
      throw new Refusal(409, 'VALE_DESCONTADO', 'Este vale já foi descontado de um pagamento.');
    }
    company.remove(vales, params.id);
  });

  routes
    .withBody<DeductionBody>()
    .post('/colaboradores/:id/vales/aplicar-desconto', ({ caller, company, params, body }) => {
      caller.demandPermission('colaboradores:listar');
      const where = { id: body.vale_ids, colaborador_id: params.id, status: 'ativo' } as const;
      for (const { id } of company.list(vales, { where })) {
        company.update(vales, id, { status: 'descontado', pagamento_id: body.pagamento_id ?? null });
      }
    });
};

function nameOf(member: Colaborador | undefined) {
  return {
    colaborador_nome: member?.nome ?? 'Colaborador excluído',
    url_imagem_perfil: member?.url_imagem_perfil ?? null,
  };
}

interface ValeBody {
  colaborador_id: string;
  /** In reais. */
  valor: number;
  observacoes?: string;
  data_vale?: string;
  usou_dinheiro_caixa: boolean;
}

interface DeductionBody {
  valor_centavos: number;
  vale_ids: string[];
  pagamento_id: string;
}
