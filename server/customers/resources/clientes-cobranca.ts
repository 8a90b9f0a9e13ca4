/*
 * Prepares and records reminders of a customer's debts. The GET collects the open installments,
 * oldest first, and builds a suggested message from them. The POST checks the message that was
 * finally written, records the charge and answers with the number to use; the handler itself sends
 * nothing. Both read the time of the last charge from the same records, which is how a repetition
 * within a day is noticed.
 */
import type { CobrancaWhatsapp, VendaCobrada } from '../../../src/renderer/customers/cliente-record.ts';
import { formatDateBR } from '../../../src/renderer/data/dates.ts';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { formatCentavos } from '../../../src/renderer/data/money.ts';
import { oldestFirst } from '../../../src/renderer/data/time-order.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { openInstallments, openSalesOf } from '../../sales/debts.ts';
import type { Venda } from '../../sales/records/vendas.ts';
import { ownCompany } from '../../settings/own-company.ts';
import { demandWhatsapp, isWhatsappConnected, whatsappNumber } from '../../settings/whatsapp.ts';
import { cobrancasWhatsapp } from '../records/cobrancas-whatsapp.ts';
import { getCustomer } from './clientes.ts';

/** Reminding a customer of their debts over the company's WhatsApp. */
export const clientesCobrancaResource: Resource = ({ routes }) => {
  routes.get('/clientes/:id/cobranca-whatsapp', (call): CobrancaWhatsapp => {
    const { company, params, now } = call;
    const { id, nome, telefone } = getCustomer(company, params.id);
    const shop = ownCompany(call);
    const open = openSalesOf(company, id).flatMap((venda) => chargedInstallments(venda, new Date(now)));
    // The order also decides what the message shows, since it lists only the first lines.
    const owed = oldestFirst(open, ({ prazo }) => prazo);
    return {
      cliente_nome: nome,
      telefone: telefone || null,
      telefone_whatsapp: whatsappNumber(telefone),
      whatsapp_conectado: isWhatsappConnected(company),
      total_centavos: totalOf(owed),
      vendas: owed,
      ultima_cobranca_em: lastChargeTime(company, id),
      mensagem_sugerida: suggestedMessage(nome, shop.nome_fantasia || shop.nome, owed),
    };
  });

  // The record is inserted last, after every check, so a refused charge does not count as the last
  // one.
  routes.withBody<CobrancaBody>().post('/clientes/:id/cobranca-whatsapp', ({ company, params, body, now }) => {
    const cliente = getCustomer(company, params.id);
    const mensagem = String(body.mensagem ?? '').trim();
    // Measured after trimming; exactly 3000 characters still pass.
    if (!mensagem || mensagem.length > 3000) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Escreva uma mensagem de até 3000 caracteres.');
    }
    const numero = demandWhatsapp(company, cliente.telefone);
    const last = lastChargeTime(company, cliente.id);
    // A charge from 23 hours ago needs a confirmation, one from exactly 24 hours ago does not.
    // Only a literal `true` confirms.
    if (last && Date.parse(now) - Date.parse(last) < DAY && body.confirmar_repeticao !== true) {
      const codigo = 'COBRANCA_RECENTE';
      throw new Refusal(409, codigo, 'Este cliente já foi cobrado nas últimas 24 horas.', { codigo });
    }
    company.insert(cobrancasWhatsapp, { cliente_id: cliente.id });
    return { numero };
  });
};

/**
 * Turns the open installments of one sale into the lines of a charge, with the updated amounts.
 */
function chargedInstallments(venda: Venda, now: Date): VendaCobrada[] {
  return openInstallments(venda, now).map(({ prazo, totalAtualizadoCentavos }) => {
    // Counts calendar days in São Paulo: both sides are cut to plain dates, so the hour plays no
    // part. Due on the 8th with today the 10th gives -2, due today gives 0, and no due date gives
    // null.
    const dias = prazo ? (Date.parse(prazo.slice(0, 10)) - Date.parse(todaySaoPaulo(now))) / DAY : null;
    return { numero_venda: venda.numero_venda, prazo, dias, valor_centavos: totalAtualizadoCentavos };
  });
}

function totalOf(owed: readonly VendaCobrada[]): number {
  return owed.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}

/**
 * Takes the newest record; null means the customer was never charged.
 */
function lastChargeTime(company: Records, cliente_id: string): string | null {
  return company.first(cobrancasWhatsapp, { where: { cliente_id }, sort: '-criado_em' })?.criado_em ?? null;
}

/**
 * Parts are joined by blank lines. With nothing owed the suggestion is empty.
 */
function suggestedMessage(customer: string, shop: string, owed: readonly VendaCobrada[]): string {
  if (owed.length === 0) return '';
  // The rest of a long list counts in the total only, so that the message stays short enough to be sent.
  const lines = owed.slice(0, MOST_LINES).map(({ numero_venda, prazo, dias, valor_centavos }) => {
    const due = prazo ? ` (${isPastDue({ dias }) ? 'venceu' : 'vence'} em ${formatDateBR(prazo)})` : '';
    return `• Venda #${numero_venda}: ${formatCentavos(valor_centavos)}${due}`;
  });
  // With 32 installments, 30 are listed and the last line says 'e mais 2'.
  if (owed.length > MOST_LINES) lines.push(`• e mais ${owed.length - MOST_LINES}`);
  return [
    `Olá, ${customer}! Aqui é de ${shop}. Passando para lembrar do que está em aberto:`,
    lines.join('\n'),
    totalText(owed),
    'Se já pagou, por favor desconsidere. Agradecemos!',
  ].join('\n\n');
}

/** What is due already stands apart from what may still wait. */
function totalText(owed: readonly VendaCobrada[]): string {
  const total = formatCentavos(totalOf(owed));
  const past = owed.filter(isPastDue);
  // The split is told only when it says something: with all or none past due, a single total is
  // enough. With 100 reais late out of 250, it names both amounts.
  if (past.length === 0 || past.length === owed.length) return `Total atualizado: ${total}.`;
  return `Já venceu: ${formatCentavos(totalOf(past))}. Total em aberto: ${total}.`;
}

/**
 * An installment due today, or without a due date, is not past due.
 */
const isPastDue = ({ dias }: Pick<VendaCobrada, 'dias'>) => dias !== null && dias < 0;

/**
 * Declared below the functions that use it, which works because they run only once the module has
 * loaded.
 */
const MOST_LINES = 30;
const DAY = 24 * 60 * 60 * 1000;

interface CobrancaBody {
  mensagem: string;
  confirmar_repeticao: boolean;
}
