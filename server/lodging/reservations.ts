import { moveCredit } from '../customers/customer-credit.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { quartos } from './records/quartos.ts';
import { type Reserva, reservas } from './records/reservas.ts';
import { demandOrder, demandRoom } from './room-availability.ts';

export interface ReservationBody {
  quarto_id: string;
  cliente_id: string;
  data_entrada: string;
  data_saida: string;
  valor_centavos?: number;
  sinal_centavos?: number;
  observacoes?: string;
}

/**
 * The deposit becomes store credit. Nobody knows how it was paid: it needs no open register, and no method's figure of one rises.
 */
export function reserve(call: LoggedInCall, body: ReservationBody): Reserva {
  const { caller, company } = call;
  const { quarto_id, cliente_id, data_entrada, data_saida, observacoes } = body;
  const { valor_centavos = 0, sinal_centavos = 0 } = body;
  const { numero } = company.get(quartos, quarto_id);
  company.get(clientes, cliente_id);
  demandOrder({ data_entrada, data_saida });
  demandRoom(call, { quarto_id, entrada: data_entrada, saida: data_saida });
  if (sinal_centavos > 0) {
    const descricao = `Sinal da reserva do quarto ${numero}`;
    const deposit = { cliente_id, tipo: 'recarga', valor_centavos: sinal_centavos, descricao } as const;
    moveCredit(company, caller, { ...deposit, forma_pagamento: null, venda_id: null });
  }
  return company.insert(reservas, {
    ...{ quarto_id, cliente_id, data_entrada, data_saida, valor_centavos, sinal_centavos },
    observacoes: observacoes?.trim() || null,
    status: 'confirmada',
    cancelada_em: null,
  });
}
