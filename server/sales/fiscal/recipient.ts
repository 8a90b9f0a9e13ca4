/*
 * Decides whose name and document a note carries, and refuses an 'nfe' whose customer is missing
 * or incomplete. The other kinds make do without a customer.
 */
import { customerReader } from '../../customers/customer-reader.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { Caller } from '../../frame/caller.ts';
import type { NotaFiscal, TipoNota } from '../records/notas-fiscais.ts';
import type { Venda } from '../records/vendas.ts';
import { refusedNote } from './refused-note.ts';

/** Whom the call names; without it, the sale's own customer or consumer counts. */
export interface Recipient {
  cpf_consumidor?: string;
  nome_consumidor?: string;
  cliente_id?: string;
}

export function recipientOf(caller: Caller, venda: Venda, tipo: TipoNota, sent: Recipient): NotaFiscal['destinatario'] {
  // A customer in the call replaces the sale's own, also for the checks below.
  const cliente_id = sent.cliente_id ?? venda.cliente_id;
  const cliente = cliente_id ? customerReader(caller)(caller.company.get(clientes, cliente_id)) : undefined;
  if (tipo === 'nfe') {
    if (!cliente) throw refusedNote('Para a NF-e, vincule um cliente à venda.');
    // The keys are the words for the message, and the first gap in this order is the one reported.
    const missing = Object.entries({
      [cliente.tipo_cliente === 'PJ' ? 'CNPJ' : 'CPF']: cliente.cpf_cnpj,
      endereço: cliente.endereco,
      cidade: cliente.cidade,
      estado: cliente.estado,
      CEP: cliente.cep,
    }).find(([, value]) => !value);
    if (missing) throw refusedNote(`O cliente está sem ${missing[0]}.`);
  }
  // Each field falls back on its own, from the call to the customer to the sale, so a name from
  // the call can stand beside the customer's document.
  return {
    nome: sent.nome_consumidor ?? cliente?.nome ?? venda.nome_consumidor,
    documento: sent.cpf_consumidor ?? cliente?.cpf_cnpj ?? venda.cpf_consumidor,
  };
}
