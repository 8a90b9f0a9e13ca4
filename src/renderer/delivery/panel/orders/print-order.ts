import type { PrintLogEntry } from '../../../comandas/preparo-record.ts';
import { truncateErrorMessage } from '../../../printing/automatic/auto-print-reservation.ts';
import { registrarHistoricoImpressao } from '../../../printing/print-history.ts';
import { printDeliveryOrder } from '../../../printing/tickets/delivery-ticket-printing.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';

/** Prints an order that someone asked for, as often as they do, and logs how that went. */
export async function printOrderByHand(pedido: DeliveryOrder): Promise<void> {
  const { numero_pedido } = pedido;
  toast.info('Enviando para impressora', `Preparando o pedido #${numero_pedido} para impressao.`);
  try {
    const isPrinted = await printDeliveryOrder({ pedido });
    await log(pedido, isPrinted ? printed : notPrinted);
    if (isPrinted) toast.success('Impressao enviada', `Pedido #${numero_pedido} enviado para a impressora.`);
  } catch (error) {
    await log(pedido, { ...notPrinted, mensagem_erro: truncateErrorMessage(error) });
  }
}

type Outcome = Pick<PrintLogEntry, 'status' | 'vias_impressas' | 'mensagem_erro'>;

const printed: Outcome = { status: 'sucesso', vias_impressas: 1, mensagem_erro: null };
const notPrinted: Outcome = {
  status: 'falha',
  vias_impressas: 0,
  mensagem_erro: 'Não foi possível preparar a impressão do pedido.',
};

/** Paper that is out stays out, whether or not the log hears of it. */
async function log(pedido: DeliveryOrder, outcome: Outcome): Promise<void> {
  const { id, numero_pedido, canal_origem, status, valor_total_centavos } = pedido;
  const entry: PrintLogEntry = {
    tipo_origem: 'delivery',
    tipo_documento: 'pedido_delivery',
    origem_id: id,
    tipo_impressao: 'manual',
    quantidade_vias: 1,
    ...outcome,
    payload_snapshot: {
      chave_grupo: id,
      pedido_id: id,
      numero_pedido,
      origem: canal_origem || null,
      status,
      total_centavos: valor_total_centavos ?? null,
    },
  };
  await registrarHistoricoImpressao(entry).catch(() => undefined);
}
