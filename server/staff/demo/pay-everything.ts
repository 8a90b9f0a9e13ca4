import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import type { Records } from '../../frame/records.ts';
import { isService } from '../../sales/records/vendas.ts';
import { registerPayment } from '../commission-payments.ts';
import { commissionAccount } from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';

/** All lines that are open by then, less the fees and the open advances, which come off the first ones. */
export function payEverything(company: Records, member: Colaborador, until: Date): void {
  const calculado_em = until.toISOString();
  const { lines, vales, taxa_centavos } = commissionAccount(company, member, calculado_em);
  if (lines.length === 0) return;
  const advances = vales.filter(({ data_vale }) => data_vale <= saoPauloDay(calculado_em));
  let taken = advances.reduce((sum, { valor_centavos }) => sum + valor_centavos, taxa_centavos);
  const itens = lines.map(({ venda, item, vendido_centavos, valor_centavos }) => {
    const less = Math.min(taken, valor_centavos);
    taken -= less;
    return {
      venda_id: venda.id,
      itens_venda_id: item.id,
      tipo_item: isService(item) ? 'servico' : 'produto',
      valor_original_venda: vendido_centavos / 100,
      valor_comissao: valor_centavos / 100,
      valor_pago: (valor_centavos - less) / 100,
    } as const;
  });
  const vale_ids = advances.map(({ id }) => id);
  registerPayment(company.asOf(calculado_em), member, { calculado_em, itens, vale_ids, observacao: '' });
}
