/*
 * Builds a function that turns stored appointments into what the interface shows. Services are
 * read once, when the reader is made, and customers on first need, so one reader should serve a
 * whole list. The customer's current name and phone win over the copies on the appointment, which
 * remain for customers without a record.
 */
import { type Cliente, clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { servicos } from '../products/records/servicos.ts';
import { staffNames } from '../staff/staff-names.ts';
import type { Agendamento } from './records/agendamentos.ts';

/** Appointments as the interface reads them, with their customer, service and member of staff. */
export function appointmentReader(everything: Records, company: Records) {
  const offered = new Map(company.list(servicos).map((servico) => [servico.id, servico]));
  const customers = new Map<string, Cliente | undefined>();
  const nameOf = staffNames(everything);

  return ({ cliente_nome, cliente_telefone, ...agendamento }: Agendamento) => {
    const { cliente_id, servico_id, colaborador_id } = agendamento;
    // Asking has() rather than the value also remembers a customer who wasn't found, so a missing
    // one is looked up once per reader.
    if (cliente_id && !customers.has(cliente_id)) customers.set(cliente_id, company.find(clientes, cliente_id));
    const cliente = customers.get(cliente_id ?? '');
    const servico = offered.get(servico_id ?? '');
    return {
      ...agendamento,
      cliente_nome,
      cliente: {
        id: cliente_id,
        nome: cliente?.nome ?? cliente_nome,
        telefone: cliente?.telefone ?? cliente_telefone,
        email: cliente?.email ?? null,
        cpf: cliente?.cpf ?? null,
      },
      servico: servico && {
        id: servico.id,
        nome: servico.nome,
        preco: servico.preco,
        tempo_estimado_minutos: servico.tempo_estimado_minutos,
      },
      colaborador: colaborador_id ? { id: colaborador_id, nome: nameOf(colaborador_id) } : null,
    };
  };
}
