import { buscarClientePorId } from '../../../customers/clientes.ts';
import { apiErrorDetail, refusalMessage, toastApiError } from '../../../data/api-error.ts';
import { filledFields } from '../../../data/filled-fields.ts';
import { isValidCpfCnpjOrEmpty } from '../../../data/valid-document.ts';
import type { NfceReceiptData } from '../../../printing/receipts/nfce-receipt-data.ts';
import { type Emission, emitNfceNote, running, withNoteFoot } from '../../../sale/fiscal/emission.ts';
import { type ReceiptCustomer, receiptCustomerOf } from '../../../sale/receipt-customer-record.ts';
import { emitirNfeAgora } from '../../../sales/notas-fiscais.ts';
import { refreshAfterSale } from '../../../sales/refresh-after-sale.ts';
import { atualizarConsumidorVenda, vincularClienteVenda } from '../../../sales/vendas.ts';
import { createStore } from '../../../shell/store.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { type ClosedComanda, printClosedComanda, printReceiptOfSale } from '../closed-comanda-receipt.ts';
import { forgetClosing } from './unfollowed-closings.ts';
import { type FollowUpHabits, issuesNotesItself } from './use-follow-up-habits.ts';

interface FollowUpState extends ClosedComanda {
  /** Null while a request decides what comes next. */
  dialog:
    | { name: 'consumer' | 'correction' | 'success' | 'recipient' }
    | { name: 'nfce'; nfce: Emission<NfceReceiptData> }
    | null;
}

export type ClosingFollowUp = ReturnType<typeof startClosingFollowUp>;

const PAUSE_BEFORE_QUESTION = 150;
const PAUSE_BEFORE_FISCAL_RECEIPT = 800;

/** What one closed comanda still needs: its consumer, its fiscal note, its receipt. A late answer never lands on another sale. */
export function startClosingFollowUp(closed: ClosedComanda, habits: FollowUpHabits, onEnd: () => void) {
  const vendaId = closed.venda.id;
  const state = createStore<FollowUpState>({ ...closed, dialog: null });
  const show = (dialog: FollowUpState['dialog']) => state.set({ ...state.get(), dialog });
  const showSuccess = () => show({ name: 'success' });
  const printReceipt = () => printReceiptOfSale(state.get());
  const printNfce = async (nfce: NfceReceiptData) => printClosedComanda(state.get(), await withNoteFoot(vendaId, nfce));

  function changeSale(changes: Partial<VendaDaComanda>) {
    state.set({ ...state.get(), venda: { ...state.get().venda, ...changes } });
  }

  async function findConsumer() {
    if (closed.venda.cpf_consumidor) return goOn();
    const { cliente_id } = closed.venda;
    const known = cliente_id
      ? await buscarClientePorId(cliente_id)
          .then(receiptCustomerOf)
          .catch(() => null)
      : null;
    if (!known?.document && !known?.name) {
      setTimeout(() => show({ name: 'consumer' }), PAUSE_BEFORE_QUESTION);
      return;
    }
    changeSale({ cpf_consumidor: known.document || null, nome_consumidor: known.name || null });
    await atualizarConsumidorVenda(vendaId, consumidorOf(known)).catch(() => undefined);
    goOn();
  }

  async function nameConsumer(typed: ReceiptCustomer) {
    show(null);
    try {
      if (typed.name || typed.document || typed.address) await atualizarConsumidorVenda(vendaId, consumidorOf(typed));
      changeSale(filledFields({ cpf_consumidor: typed.document, nome_consumidor: typed.name }));
    } catch {
      toast.error('Erro', 'Não foi possível salvar os dados do cliente na venda.');
    }
    goOn();
  }

  function end() {
    forgetClosing(vendaId);
    onEnd();
  }

  function goOn(): void {
    forgetClosing(vendaId);
    if (issuesNotesItself(habits) && !closed.venda.offline) void emitNfce();
    else showSuccess();
    if (habits.automaticMode === 'nao_fiscal') void printReceipt();
  }

  async function emitNfce() {
    const { cpf_consumidor, nome_consumidor, cliente_id } = state.get().venda;
    if (!cliente_id && !isValidCpfCnpjOrEmpty(cpf_consumidor ?? '')) return show({ name: 'correction' });
    show({ name: 'nfce', nfce: running });
    const nfce = await emitNfceNote(vendaId, cpf_consumidor, nome_consumidor);
    show({ name: 'nfce', nfce });
    refreshAfterSale();
    if (nfce.status !== 'sucesso') return;
    setTimeout(() => printNfce(nfce.note), PAUSE_BEFORE_FISCAL_RECEIPT);
  }

  function emitNfceFor({ document, name }: ReceiptCustomer) {
    changeSale({ cpf_consumidor: document || null, nome_consumidor: name || null });
    void emitNfce();
  }

  /** An NF-e needs a registered customer: a sale without one asks for its recipient first. */
  async function emitNfe() {
    const { venda, comanda } = state.get();
    const clienteId = venda.cliente_id ?? comanda?.cliente_id;
    if (!clienteId) return show({ name: 'recipient' });

    show(null);
    try {
      await emitirNfeAgora(vendaId, clienteId);
      toast.success('NF-e autorizada', 'A nota fiscal da venda foi emitida com sucesso.');
      end();
    } catch (error) {
      toast.error(
        'Erro ao emitir NF-e',
        refusalMessage(error, apiErrorDetail(error, 'Não foi possível emitir a NF-e.')),
      );
      showSuccess();
    }
    refreshAfterSale();
  }

  async function emitNfeTo(cliente_id: string) {
    try {
      await vincularClienteVenda(vendaId, cliente_id);
    } catch (error) {
      return toastApiError(toast.error, error, 'Não foi possível vincular o cliente');
    }
    changeSale({ cliente_id });
    await emitNfe();
  }

  void findConsumer();
  return {
    vendaId,
    state,
    habits,
    nameConsumer,
    goOn,
    showSuccess,
    printReceipt,
    printNfce,
    emitNfce,
    emitNfceFor,
    emitNfe,
    emitNfeTo,
    end,
  };
}

function consumidorOf({ document, name, address }: ReceiptCustomer) {
  return filledFields({ cpf_consumidor: document, nome_consumidor: name, endereco_consumidor: address });
}
