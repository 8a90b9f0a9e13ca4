import { formatCentavos } from '../../../data/money.ts';
import { getCompanyId, getStoredUser } from '../../../data/session/session.ts';
import { criarVenda } from '../../../sales/vendas.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { PagamentoVenda } from '../../venda-payload-record.ts';

/**
 * Books a PIX that came in after its bill was settled elsewhere as a sale that names the bill ("a comanda #12"), and tells the
 * cashier what to do about it.
 */
export async function recordUnlinkedPix(bill: string, payment: PagamentoVenda, offline_id: string): Promise<void> {
  const { valor_centavos, cliente_id = null } = payment;
  const reais = valor_centavos / 100;
  const answer = await criarVenda({
    offline_id,
    total: reais,
    usuario_id: getStoredUser()?.id ?? null,
    empresa_id: getCompanyId() || null,
    cliente_id,
    items: [
      {
        produto_id: null,
        tipo: 'adicional',
        descricao: `PIX d${bill}, sem conta em aberto`,
        quantidade: 1,
        valor_unitario: reais,
        total: reais,
        valor_unitario_centavos: valor_centavos,
        total_centavos: valor_centavos,
        observacao: null,
        componentes: null,
      },
    ],
    pagamentos: [payment],
  });
  const { id, numero_venda } = 'venda' in answer ? answer.venda : answer;
  toast.lastingError(
    `unlinked:${id}`,
    'PIX recebido sem conta em aberto',
    `${formatCentavos(valor_centavos)} d${bill} ficaram na venda #${numero_venda}. Se o cliente pagou duas vezes, cancele essa venda e devolva o valor.`,
  );
}
