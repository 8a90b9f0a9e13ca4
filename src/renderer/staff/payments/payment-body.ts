import { getCompanyId, getSessionIdentity } from '../../data/session/session.ts';
import type { PagamentoComissao } from '../comissao-record.ts';
import { type CommissionAccount, type CommissionPayment, shareOut } from './commission-payment.ts';

/** The payment as it is sent. What earns nothing stays out of it. */
export function paymentBody(
  colaborador_id: string,
  { calculado_em }: Pick<CommissionAccount, 'calculado_em'>,
  { lines, liquido, valeIds }: CommissionPayment,
  observacao: string,
): PagamentoComissao {
  const shares = shareOut(
    lines.map(({ comissao }) => comissao),
    liquido,
  );
  const itens = lines
    .map(({ comissao, ...line }, place) => {
      return { ...line, valor_comissao: comissao / 100, valor_pago: (shares[place] ?? 0) / 100 };
    })
    .filter(({ valor_comissao }) => valor_comissao > 0);
  const shop = { empresa_id: getCompanyId(), usuario_id: getSessionIdentity().usuarioId };
  return { ...shop, colaborador_id, calculado_em, itens, vale_ids: valeIds, observacao };
}
