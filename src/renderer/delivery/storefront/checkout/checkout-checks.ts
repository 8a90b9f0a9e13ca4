/*
 * Decides whether an order may go on to the review or be placed, and if not, what the customer
 * must be told or asked. Each check looks at one matter and returns undefined when it has no
 * objection; checkoutStop chains them and returns the first objection. A stop may name a sheet to
 * open, a message to show, or both, and the caller has to act on it, since nothing here changes
 * state. checkGuestData and checkChangeAmount can also be used on their own, before a sheet's
 * values are accepted.
 */
import { parseDateValue } from '../../../data/dates.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { parseReaisText } from '../../../data/money.ts';
import { isValidCpfCnpjOrEmpty } from '../../../data/valid-document.ts';
import type { StorefrontSheetName, StorefrontState } from '../page/storefront-state.ts';
import type { ChosenPayment } from '../payment/chosen-payment.ts';

/** What the customer asked for: to see the order once more, or to place it. */
export type CheckoutStep = 'revisar' | 'confirmar';

export interface OrderToCheck
  extends Pick<
    StorefrontState,
    'tipoEntrega' | 'dadosCliente' | 'confirmacaoEndereco' | 'agendamentoDataHora' | 'valorTroco' | 'trocoDefinido'
  > {
  payment: ChosenPayment;
  totalCentavos: number;
}

/** Why the checkout can't go on. */
export interface CheckoutStop {
  /** Where the missing value is entered. */
  sheet?: StorefrontSheetName;
  news?: readonly [title: string, description: string];
}

/** The first thing that keeps an order from the step. Wrong values come before missing ones, the question of change last. */
export function checkoutStop(step: CheckoutStep, order: OrderToCheck, now = new Date()): CheckoutStop | undefined {
  // With ?? the later checks don't run once one has returned a stop, so this order is the order of
  // priority. An order with a past time and no address reports the time.
  return (
    checkCustomerData(order) ??
    checkTypedDocument(order) ??
    checkOnlineDocument(order) ??
    checkSchedule(order, now) ??
    checkMissingFields(step, order) ??
    checkChangeAmount(order) ??
    askChangeFirst(order)
  );
}

/** What the guest typed, before their sheet closes. */
export function checkGuestData({ nome, telefone, cpf }: StorefrontState['dadosCliente']): CheckoutStop | undefined {
  // Names no sheet, unlike checkCustomerData, because the guest's own sheet is still open at this
  // point.
  if (!nome.trim()) return { news: ['Nome obrigatório', 'Informe seu nome para continuar.'] };
  if (!isWholePhone(telefone)) return { news: ['Telefone invalido', 'Informe um telefone valido para continuar.'] };
  return isValidCpfCnpjOrEmpty(cpf) ? undefined : invalidDocument;
}

export const invalidDocument: CheckoutStop = {
  news: ['CPF ou CNPJ inválido', 'Confira o documento informado para continuar.'],
};

export function checkChangeAmount({ payment, valorTroco, totalCentavos }: OrderToCheck): CheckoutStop | undefined {
  // Applies only to cash with an amount typed in; blank text passes. Both sides are centavos, and
  // paying the exact total is allowed: "50" gives 5000, enough for 5000, while "45" gives 4500 and
  // is refused.
  if (!payment.isCash || !valorTroco.trim() || parseReaisText(valorTroco) >= totalCentavos) return;
  return { news: ['Troco inválido', 'Informe um valor de troco maior ou igual ao total do pedido.'] };
}

function checkCustomerData({ dadosCliente: { nome, telefone } }: OrderToCheck): CheckoutStop | undefined {
  // Blank fields only open the sheet, without a message; a phone that was typed but is too short
  // gets one as well.
  if (!nome.trim() || !telefone.trim()) return { sheet: 'guest-data' };
  if (isWholePhone(telefone)) return;
  return { sheet: 'guest-data', news: ['Telefone inválido', 'Informe um telefone valido para continuar.'] };
}

function checkTypedDocument({ dadosCliente: { cpf } }: OrderToCheck): CheckoutStop | undefined {
  return isValidCpfCnpjOrEmpty(cpf) ? undefined : invalidDocument;
}

function checkOnlineDocument({ payment, dadosCliente: { cpf } }: OrderToCheck): CheckoutStop | undefined {
  // An empty document passes the check before this one, so an online payment has to ask for it
  // here. Counting digits means that punctuation alone is still empty.
  return payment.isOnline && !onlyDigits(cpf) ? { sheet: 'document' } : undefined;
}

function checkSchedule({ agendamentoDataHora }: OrderToCheck, now: Date): CheckoutStop | undefined {
  // No time chosen means as soon as possible, which is no obstacle.
  if (!agendamentoDataHora) return;
  const time = parseDateValue(agendamentoDataHora);
  // Text that can't be read as a date gets its own message; a time equal to now is already too
  // late.
  const wrong =
    (!time && 'Escolha uma data e horario validos.') ||
    (time && time <= now && 'Escolha um horario futuro para o pedido.');
  return wrong ? { sheet: 'time', news: ['Agendamento inválido', wrong] } : undefined;
}

function checkMissingFields(step: CheckoutStep, order: OrderToCheck): CheckoutStop | undefined {
  const { tipoEntrega, dadosCliente, confirmacaoEndereco } = order;
  const isDelivery = tipoEntrega === 'entrega';
  // For a pickup both entries are false and are filtered out below, so only the payment can be
  // missing.
  const address = [
    isDelivery && !dadosCliente.endereco.trim() && 'Endereço de entrega',
    isDelivery && !confirmacaoEndereco.numero.trim() && 'Número do endereço',
  ];
  const payment = !dadosCliente.formaPagamentoId && 'Forma de pagamento';
  // The step changes only the order of the names and the title, not which fields are required.
  const missing = (step === 'revisar' ? [...address, payment] : [payment, ...address]).filter(Boolean);
  if (missing.length === 0) return;
  const title = step === 'revisar' ? 'Campos faltando' : 'Campos obrigatórios faltando';
  return { news: [title, `Preencha ${missing.join(', ')}`] };
}

function askChangeFirst({ payment, trocoDefinido }: OrderToCheck): CheckoutStop | undefined {
  // Opens the question without a message, as nothing has been entered wrongly.
  return payment.isCash && !trocoDefinido ? { sheet: 'change' } : undefined;
}

function isWholePhone(phone: string): boolean {
  // Ten digits or more, whatever the punctuation; there is no upper limit. "(19) 998" has five and
  // fails.
  return onlyDigits(phone).length >= 10;
}
