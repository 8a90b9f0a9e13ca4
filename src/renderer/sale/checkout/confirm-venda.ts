import { isAxiosError } from 'axios';
import { apiErrorDetail, mayHaveBeenTaken } from '../../data/api-error.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { queryClient } from '../../data/query-client.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { criarVenda } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { isSavingSale } from '../current-sale.ts';
import type { NfceVendaCriada, VendaGravada } from '../venda-payload-record.ts';
import { differsFromSent, whatStands } from './earlier-try.ts';
import { type ConfirmVendaInput, vendaPayload } from './venda-payload.ts';

export interface SavedVenda {
  venda: VendaGravada;
  nfce: NfceVendaCriada | null;
  /** The server holds an earlier try, and this one differs from it. */
  isEarlierTry: boolean;
}

/** Saves the sale and says how it went. Without an answer the server may hold it all the same. */
export async function confirmVenda(
  sale: ConfirmVendaInput,
  { isRetry = false } = {},
): Promise<SavedVenda | 'refused' | 'unanswered'> {
  isSavingSale.set(true);
  try {
    const payload = vendaPayload(sale);
    const answer = await criarVenda(payload);
    const { venda, nfce = null } = 'venda' in answer ? answer : { venda: answer };
    const saved = { venda, nfce, isEarlierTry: isRetry && differsFromSent(venda, payload) };
    toast.dismiss(SHORT_OF_STOCK);
    toast.dismiss(NOT_SAVED);
    announce(saved);
    refreshAfterSale();
    return saved;
  } catch (error) {
    const reason = apiErrorDetail(error, 'Erro ao finalizar a venda');
    if (isShortOfStock(error)) toast.lastingError(SHORT_OF_STOCK, 'Venda não registrada', `${reason} ${IF_PAID}`);
    else toast.recurringError('Erro na Finalização', reason, NOT_SAVED);
    return mayHaveBeenTaken(error) ? 'unanswered' : 'refused';
  } finally {
    isSavingSale.set(false);
  }
}

const NOT_SAVED = 'sale-not-saved';
const SHORT_OF_STOCK = 'short-of-stock';
const IF_PAID = 'Se o cliente já pagou, acerte o estoque do produto e finalize de novo, ou devolva o valor.';

/** The payment begins only with enough in stock: another till has sold it while the customer was paying, perhaps by card. */
function isShortOfStock(error: unknown): boolean {
  return isAxiosError<{ erro?: string }>(error) && error.response?.data?.erro === 'ESTOQUE_INSUFICIENTE';
}

function announce({ venda, nfce, isEarlierTry }: SavedVenda): void {
  const { offline, numero_venda } = venda;
  if (isEarlierTry) {
    warnOfEarlierTry(venda);
  } else if (offline) {
    const description = `Venda ${numero_venda} registrada localmente e pendente de sincronizacao.`;
    toast.success('Venda salva offline', description, undefined, savedNews(venda));
  } else {
    toast.success('Venda Finalizada', `Venda ${numero_venda} registrada com sucesso!`, undefined, savedNews(venda));
  }

  if (nfce?.status === 'autorizada') {
    toast.success('NFC-e Autorizada', nfce.chave ? `Chave: ...${nfce.chave.slice(-6)}` : undefined);
  } else if (nfce) {
    toast.info('NFC-e em processamento', 'A nota fiscal será emitida em breve.');
  }
}

/** The id of the toast that says that a sale is saved. */
export const savedNews = ({ id }: VendaGravada) => `saved:${id}`;

export function warnOfEarlierTry(venda: VendaGravada): void {
  const methods = queryClient.getQueryData(formasPagamentoQuery().queryKey) ?? [];
  toast.lastingError(
    `earlier-try:${venda.id}`,
    'Venda já registrada na tentativa anterior',
    `${whatStands(venda, methods)} O que mudou depois não entrou nela.`,
  );
}
