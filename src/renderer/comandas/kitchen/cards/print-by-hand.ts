import { kitchenDocument, registrarHistoricoImpressaoPreparo } from '../../../printing/automatic/auto-print-calls.ts';
import { printPreparationTicketForOrigin } from '../../../printing/automatic/auto-print-preparation-item.ts';
import { truncateErrorMessage } from '../../../printing/automatic/auto-print-reservation.ts';
import { type PrintLogEntry, type PrintSnapshot, preparationAutoPrintKey } from '../../preparo-record.ts';
import { type KitchenGroup, ticketForm } from '../preparation-groups.ts';

/** Prints a card's ticket at its station, whether or not it came out before, and logs how that went. */
export async function printByHand(group: KitchenGroup): Promise<void> {
  try {
    const isPrinted = await printPreparationTicketForOrigin(ticketForm(group), { ignorarConfigAutomatica: true });
    if (!isPrinted) throw new Error('Origem de impressão não suportada.');
  } catch (error) {
    await log(group, { vias_impressas: 0, status: 'falha', mensagem_erro: truncateErrorMessage(error) });
    throw error;
  }
  await log(group, { vias_impressas: 1, status: 'sucesso' });
}

/** "comanda #12", "pedido #2041" */
export function printLabel({ origem, numero_pedido, comanda_numero }: KitchenGroup): string {
  const [kind, number] = origem === 'delivery' ? ['pedido', numero_pedido] : ['comanda', comanda_numero];
  return number ? `${kind} #${number}` : kind;
}

async function log(group: KitchenGroup, outcome: Pick<PrintLogEntry, 'vias_impressas' | 'status' | 'mensagem_erro'>) {
  await registrarHistoricoImpressaoPreparo({
    ...kitchenDocument,
    ...outcome,
    origem_id: group.id,
    tipo_impressao: 'manual',
    quantidade_vias: 1,
    payload_snapshot: manualPrintSnapshot(group),
  }).catch(() => undefined);
}

function manualPrintSnapshot(group: KitchenGroup): PrintSnapshot {
  return {
    chave_grupo: preparationAutoPrintKey(group),
    item_ids: group.ids,
    origem_item_id: group.id,
    origem: group.origem,
    destino: group.destino,
    descricao: group.descricao,
    quantidade: group.quantidade,
    numero_pedido: group.numero_pedido ?? null,
    comanda_numero: group.comanda_numero ?? null,
    cliente_nome_snapshot: group.cliente_nome_snapshot ?? null,
    mesa_numero_snapshot: group.mesa_numero_snapshot ?? null,
    observacoes: group.observacoes ?? null,
  };
}
