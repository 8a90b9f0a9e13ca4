import { registrarHistoricoImpressao } from '../../printing/print-history.ts';
import { printComandaReceipt } from '../../printing/receipts/comanda-receipt.ts';
import type { ComandaReceiptData } from '../../printing/receipts/comanda-receipt-record.ts';
import { type NfceReceiptData, nfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import { buscarNfceDaVenda } from '../../sales/notas-fiscais.ts';
import type { VendaDaComanda } from '../comanda-fechamento-record.ts';
import type { Comanda } from '../comanda-record.ts';
import type { MesaWording } from '../use-mesa-wording.ts';

type ReceiptWording = Pick<MesaWording, 'MESA' | 'ATENDENTE'>;

/** A comanda and the sale that it became. */
export interface ClosedComanda {
  venda: VendaDaComanda;
  comanda?: Comanda;
  wording: ReceiptWording;
}

/** With the sale's NFC-e, where it has one and that can be read. */
export async function printReceiptOfSale(closed: ClosedComanda): Promise<void> {
  const { id, offline } = closed.venda;
  const stored = offline ? null : await buscarNfceDaVenda(id).catch(() => null);
  await printClosedComanda(closed, nfceReceiptData(stored?.nota));
}

export async function printClosedComanda({ venda, comanda, wording }: ClosedComanda, nfce?: NfceReceiptData) {
  if (!comanda) return;
  const nfceData = nfce?.chave ? nfce : undefined;
  const isPrinted = await printComandaReceipt({
    ...comandaReceiptOf(comanda, wording),
    cliente_nome: venda.nome_consumidor || comanda.cliente_nome,
    cliente_cpf: nfceData?.cpfConsumidor || venda.cpf_consumidor || null,
    data_fechamento: comanda.data_fechamento ?? new Date().toISOString(),
    total_centavos: comanda.total_centavos ?? venda.total_centavos ?? 0,
    nfceData,
  });
  logPrint(comanda, { isPrinted, isFiscal: Boolean(nfceData) });
}

export function comandaReceiptOf(comanda: Comanda, { MESA, ATENDENTE }: ReceiptWording): ComandaReceiptData {
  return { ...comanda, itens: comanda.itens ?? [], mesaLabel: MESA, responsavelLabel: ATENDENTE };
}

function logPrint(comanda: Comanda, { isPrinted, isFiscal }: { isPrinted: boolean; isFiscal: boolean }): void {
  const { id, numero, mesa_numero, cliente_nome, total_centavos } = comanda;
  registrarHistoricoImpressao({
    tipo_origem: 'comanda',
    tipo_documento: isFiscal ? 'cupom_fiscal_comanda' : 'recibo_comanda',
    origem_id: id,
    tipo_impressao: isFiscal ? 'reimpressao' : 'manual',
    quantidade_vias: 1,
    vias_impressas: isPrinted ? 1 : 0,
    status: isPrinted ? 'sucesso' : 'falha',
    payload_snapshot: {
      chave_grupo: id,
      comanda_id: id,
      numero,
      mesa_numero,
      cliente_nome,
      total_centavos,
      cupom_fiscal: isFiscal,
    },
  }).catch(() => undefined);
}
