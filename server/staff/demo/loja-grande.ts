import type { Records } from '../../frame/records.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { settleUntil } from '../commission-payments.ts';
import { type CommissionLine, unpaidLines } from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { comissoesPagas, pagamentosComissao } from '../records/comissoes-pagas.ts';

/** A year of commissions, each week paid a week later: the last one is still open. */
export function payWeekly(company: Records, member: Colaborador): void {
  const weeks = new Map<number, CommissionLine[]>();
  for (const line of unpaidLines(company, member)) {
    const weeksAgo = Math.floor((Date.now() - Date.parse(line.venda.criado_em)) / WEEK);
    const lines = weeks.get(weeksAgo) ?? [];
    weeks.set(weeksAgo, lines);
    lines.push(line);
  }
  for (const [weeksAgo, lines] of [...weeks].sort(([one], [other]) => other - one)) {
    const paidAt = new Date(Date.now() - (weeksAgo - 0.5) * WEEK).toISOString();
    if (weeksAgo === 0) settleUntil(company, member.id, String(lines.at(-1)?.venda.criado_em));
    else payWeek(company, paidAt, member, lines);
  }
}

function payWeek(
  records: Records,
  ultimo_em: string,
  { id: colaborador_id }: Colaborador,
  lines: readonly CommissionLine[],
): void {
  const company = records.asOf(ultimo_em);
  const { id: pagamento_id } = company.insert(pagamentosComissao, {
    colaborador_id,
    pago_centavos: lines.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0),
    quantidade_itens: lines.length,
    ultimo_em,
  });
  for (const { venda, item, valor_centavos } of lines) {
    company.insert(comissoesPagas, {
      pagamento_id,
      colaborador_id,
      empresa_id: String(company.companyId),
      usuario_id: demoOwner,
      venda_id: venda.id,
      itens_venda_id: item.id,
      tipo_item: 'produto',
      valor_original_venda: item.total_centavos / 100,
      valor_comissao: valor_centavos / 100,
      valor_pago: valor_centavos / 100,
      status: 'pago',
      observacao: '',
    });
  }
}

const WEEK = 7 * 24 * 60 * 60 * 1000;
