/*
 * Two routes about one contract: the get gathers what a message form shows, and the post records a
 * message written by hand. Both start from getContract and look the customer up through
 * customerOf, which may find none. What the post inserts is a row that a later get can tell as the
 * last notice.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { ownCompany } from '../../settings/own-company.ts';
import { demandWhatsapp, isWhatsappConnected, whatsappNumber } from '../../settings/whatsapp.ts';
import { getContract } from '../contract-reader.ts';
import { lastNotice, suggestedMessage, workOutNotices } from '../due-notices.ts';
import { avisosContrato } from '../records/avisos-contrato.ts';
import type { Contrato } from '../records/contratos.ts';

/** Messages about one contract over the company's WhatsApp. */
export const contratosWhatsappResource: Resource = ({ routes }) => {
  routes.get('/contratos/:id/whatsapp', (call) => {
    const { company, params, now } = call;
    const contrato = getContract(company, params.id);
    // Without a customer the answer still comes, with an empty name and no phone.
    const { nome = '', telefone = null } = customerOf(company, contrato) ?? {};
    // Has to run before lastNotice below, so that a notice that has just fallen due is already
    // told.
    workOutNotices(call, contrato);
    const { nome: shop, nome_fantasia } = ownCompany(call);
    return {
      cliente_nome: nome,
      telefone: telefone || undefined,
      telefone_whatsapp: whatsappNumber(telefone) || undefined,
      whatsapp_conectado: isWhatsappConnected(company),
      mensagem_sugerida: suggestedMessage(contrato, nome, nome_fantasia || shop, todaySaoPaulo(new Date(now))),
      ultimo_aviso: lastNotice(call, contrato),
    };
  });

  routes.withBody<{ mensagem: string }>().post('/contratos/:id/whatsapp', ({ company, params, body, now }) => {
    const contrato = getContract(company, params.id);
    // Trimmed before it is measured, so blanks alone are refused and don't count towards the 2000.
    const mensagem = String(body.mensagem ?? '').trim();
    if (!mensagem || mensagem.length > 2000) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Escreva uma mensagem de até 2000 caracteres.');
    }
    // Comes before the insert: a refusal here leaves no message recorded.
    demandWhatsapp(company, customerOf(company, contrato)?.telefone);
    company.insert(avisosContrato, {
      contrato_id: contrato.id,
      tipo: 'contrato_manual',
      status: 'enviado',
      agendado_em: now,
      enviado_em: now,
    });
    return {};
  });
};

function customerOf(company: Records, { cliente_id }: Contrato) {
  return cliente_id ? company.find(clientes, cliente_id) : undefined;
}
