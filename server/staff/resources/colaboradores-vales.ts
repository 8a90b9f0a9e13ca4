/*
 * Records advances on pay, lists them and deletes those not yet deducted. An advance can be taken
 * in cash from the drawer; it then keeps the id of that movement, which deleting uses to undo the
 * withdrawal or to pay the money back in. Reading one's own advances is free, those of others need
 * colaboradores:listar, and changes need the owner.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { moveDrawer } from '../../sales/cash-register.ts';
import { movimentosCaixa } from '../../sales/records/movimentos-caixa.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { type Vale, vales } from '../records/vales.ts';
import { getStaffMember, staffFaces } from '../staff.ts';

/** Advances on what staff will be paid. */
export const colaboradoresValesResource: Resource = ({ routes, store }) => {
  routes.get('/colaboradores/vales', ({ caller, company, query }) => {
    const { colaborador_id, data_inicio: from, data_fim: to } = query;
    // Without a colaborador_id the list covers everyone, and the comparison fails, so the
    // permission is demanded then too.
    if (caller.account.id !== colaborador_id) caller.demandPermission('colaboradores:listar');
    const faceOf = staffFaces(store);
    return company
      .list(vales, { where: { colaborador_id, data_vale: { from, to } }, sort: '-data_vale' })
      .map((vale) => withFace(vale, faceOf(vale.colaborador_id)));
  });

  routes.withBody<ValeBody>().post('/colaboradores/vales', (call) => {
    const { caller, company, now, body } = call;
    caller.demandOwner();
    const member = getStaffMember(store, company, body.colaborador_id);
    // The body is in reais and the record in centavos: 1.2 becomes 120.
    const valor_centavos = toCentavos(Number(body.valor));
    // Written as a negation so that an amount that is not a number is refused along with zero and
    // negative ones.
    if (!(valor_centavos > 0)) throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
    // The drawer moves while the record is being put together, so the withdrawal exists before the
    // advance that refers to it. The amount is negative because the money leaves; without a
    // movement the id stays null.
    const vale = company.insert(vales, {
      colaborador_id: member.id,
      valor_centavos,
      data_vale: body.data_vale || todaySaoPaulo(new Date(now)),
      status: 'ativo',
      pagamento_id: null,
      observacoes: body.observacoes || null,
      usou_dinheiro_caixa: Boolean(body.usou_dinheiro_caixa),
      movimento_caixa_id: body.usou_dinheiro_caixa
        ? (moveDrawer(call, -valor_centavos, `Vale: ${member.nome}`)?.id ?? null)
        : null,
    });
    return withFace(vale, member);
  });

  routes.delete('/colaboradores/vales/:id', (call) => {
    const { caller, company, params } = call;
    caller.demandOwner();
    const vale = company.get(vales, params.id);
    // A payment was already reduced by this advance and its receipt shows it, so the record has to
    // stay.
    if (vale.status === 'descontado') {
      throw new Refusal(409, 'VALE_DESCONTADO', 'Este vale já foi descontado de um pagamento.');
    }
    company.remove(vales, params.id);
    if (vale.usou_dinheiro_caixa) putBackIntoDrawer(call, vale, staffFaces(store)(vale.colaborador_id).nome);
  });
};

/** What was counted without the advance stays as it was: the money comes into the shift that is open. */
function putBackIntoDrawer(call: LoggedInCall, { movimento_caixa_id, valor_centavos }: Vale, nome: string): void {
  const { company } = call;
  // Stays undefined if no movement was kept or it is gone, and the money then comes back as a new
  // movement.
  const withdrawal = movimento_caixa_id ? company.find(movimentosCaixa, movimento_caixa_id) : undefined;
  // The withdrawal counts as settled once a fechamento under the same colaborador_id follows it.
  // Testing for a missing withdrawal here also tells the compiler that it exists in the else
  // branch below.
  const isCounted =
    !withdrawal ||
    company
      .list(movimentosCaixa, { where: { criado_em: { from: withdrawal.criado_em } } })
      .some(({ tipo, colaborador_id }) => tipo === 'fechamento' && colaborador_id === withdrawal.colaborador_id);
  // For an advance of 50 reais, a closed shift gets 50 paid into the drawer now; in one still open
  // the withdrawal vanishes instead.
  if (isCounted) moveDrawer(call, valor_centavos, `Devolução de vale: ${nome}`);
  else company.remove(movimentosCaixa, withdrawal.id);
}

/**
 * Accepts a whole member but copies only the name and picture, so nothing else about them reaches
 * the answer.
 */
function withFace(vale: Vale, { nome, url_imagem_perfil }: Pick<Colaborador, 'nome' | 'url_imagem_perfil'>) {
  return { ...vale, colaborador_nome: nome, url_imagem_perfil };
}

interface ValeBody {
  colaborador_id: string;
  /** In reais. */
  valor: number;
  observacoes?: string;
  /**
   * Left out or empty, it becomes the current day in São Paulo.
   */
  data_vale?: string;
  usou_dinheiro_caixa: boolean;
}
