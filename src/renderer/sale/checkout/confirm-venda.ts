import { clientesKey } from '../../customers/clientes.ts';
import { apiErrorDetail } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { produtosKey } from '../../products/produtos.ts';
import { dashboardOverviewKey } from '../../reports/dashboard.ts';
import { contasReceberKey, pendingSalesKey } from '../../sales/contas-receber.ts';
import { criarVenda, saleDetailKey, salesSearchKey } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { isSavingSale } from '../current-sale.ts';
import type { NfceVendaCriada, VendaGravada } from '../venda-payload-record.ts';
import { type ConfirmVendaInput, vendaPayload } from './venda-payload.ts';

export interface SavedVenda {
  venda: VendaGravada;
  nfce: NfceVendaCriada | null;
}

/** Saves the sale and says how it went. Null when it was not saved, or while another try is under way. */
export async function confirmVenda(sale: ConfirmVendaInput): Promise<SavedVenda | null> {
  if (isSavingSale.get()) return null;
  isSavingSale.set(true);
  try {
    const answer = await criarVenda(vendaPayload(sale));
    const saved =
      'venda' in answer ? { venda: answer.venda, nfce: answer.nfce ?? null } : { venda: answer, nfce: null };
    announce(saved);
    for (const queryKey of changedBySale) void queryClient.invalidateQueries({ queryKey });
    return saved;
  } catch (error) {
    toast.error('Erro na Finalização', apiErrorDetail(error, 'Erro ao finalizar a venda'));
    return null;
  } finally {
    isSavingSale.set(false);
  }
}

function announce({ venda: { offline, numero_venda }, nfce }: SavedVenda): void {
  if (offline) {
    toast.success('Venda salva offline', `Venda ${numero_venda} registrada localmente e pendente de sincronizacao.`);
  } else {
    toast.success('Venda Finalizada', `Venda ${numero_venda} registrada com sucesso!`);
  }

  if (nfce?.status === 'autorizada') {
    toast.success('NFC-e Autorizada', nfce.chave ? `Chave: ...${nfce.chave.slice(-6)}` : undefined);
  } else if (nfce) {
    toast.info('NFC-e em processamento', 'A nota fiscal será emitida em breve.');
  }
}

const changedBySale = [
  produtosKey,
  clientesKey,
  salesSearchKey,
  saleDetailKey,
  pendingSalesKey,
  contasReceberKey,
  dashboardOverviewKey,
];
