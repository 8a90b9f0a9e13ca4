import { listarFormasPagamento } from '../../data/company/formas-pagamento.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { queryClient } from '../../data/query-client.ts';
import { truncateErrorMessage } from '../../printing/automatic/auto-print-reservation.ts';
import { registrarHistoricoImpressao } from '../../printing/print-history.ts';
import { printComandaReceipt } from '../../printing/receipts/comanda-receipt.ts';
import { toast } from '../../shell/ui/toast.ts';
import { comandaReceiptOf } from '../closing/closed-comanda-receipt.ts';
import { listarPagamentosParciais } from '../comanda-fechamento.ts';
import type { Comanda } from '../comanda-record.ts';
import { buscarComanda } from '../comandas.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import type { MesaWording } from '../use-mesa-wording.ts';
import { accountAmounts, type OpenBill } from './account.ts';

/**
 * With the cover of so many guests. Answers whether it was printed; a failure has been told by then. From the log the server
 * knows how many they are, and that the comanda is to be locked.
 */
export async function printAccount(shown: Comanda, wording: MesaWording, persons: number): Promise<boolean> {
  try {
    const comanda = await withLatestLines(shown);
    const bill = comanda.status === 'aberta' ? { ...(await readOpenBill(comanda.id)), persons } : null;
    const account = {
      ...comandaReceiptOf(comanda, wording),
      ...accountAmounts(comanda, bill),
      cliente_cpf: null,
    };
    if (!(await printComandaReceipt(account))) {
      await logPrint(comanda, {});
      return false;
    }
    const { mesa_numero = null, cliente_nome = null, total_centavos, couvert_quantidade_pessoas, status } = account;
    const printed = { mesa_numero, cliente_nome, total_centavos, couvert_quantidade_pessoas, status };
    await logPrint(comanda, { printed });
    refreshComandas();
    return true;
  } catch (error) {
    toast.error('Erro ao imprimir', 'Não foi possível preparar a impressão da comanda.');
    await logPrint(shown, { error });
    return false;
  }
}

/** A comanda taken from a list has no lines, and would print as an account of nothing. */
async function withLatestLines(shown: Comanda): Promise<Comanda> {
  const comanda = (await buscarComanda(shown.id).catch(() => null)) ?? shown;
  if (!comanda.itens) throw new Error('Não foi possível ler os itens da comanda.');
  return comanda;
}

/** Only the server knows the parts that were paid, and a dead line swallows the question. */
async function readOpenBill(id: string): Promise<Omit<OpenBill, 'persons'>> {
  const [settings, summary, formas] = await Promise.all([
    queryClient.ensureQueryData(comandasConfiguracoesQuery()),
    isOfflineMode() ? null : listarPagamentosParciais(id).catch(() => null),
    listarFormasPagamento().catch(() => []),
  ]);
  return { settings, summary, formas };
}

async function logPrint({ id, numero }: Comanda, { printed, error }: { printed?: object; error?: unknown }) {
  const logged = registrarHistoricoImpressao({
    tipo_origem: 'comanda',
    tipo_documento: 'recibo_comanda',
    origem_id: id,
    tipo_impressao: 'manual',
    quantidade_vias: 1,
    vias_impressas: printed ? 1 : 0,
    status: printed ? 'sucesso' : 'falha',
    mensagem_erro: truncateErrorMessage(error) ?? undefined,
    payload_snapshot: { chave_grupo: id, comanda_id: id, numero, ...printed },
  }).catch(() => undefined);
  if (!isOfflineMode()) await logged;
}
