import type { KeptPixCharge } from '../../sale/payment/pix/cobranca-pix-record.ts';
import { keptPixCharges } from '../../sale/payment/pix/kept-pix-charges.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import type { Agendamento } from '../agendamento-record.ts';
import type { ComandaBill } from './billing-rules.ts';

/** An appointment whose comanda is being paid by PIX Online. */
export interface AppointmentPix {
  agendamento: Agendamento;
  /** As it was when the charge was made. */
  bill: ComandaBill;
  charge: KeptPixCharge;
}

export const appointmentCharges = keptPixCharges<AppointmentPix>('agendamentosPixOnline');

/** Names what a charge pays for, the sale and each debt, alike in every try, after a reload and in other tabs too. */
export function onceByCharge({ charge }: AppointmentPix): Once {
  return (body) => {
    const { vendaId, pagamento_id }: { vendaId?: string; pagamento_id?: string } = body;
    const parts = [charge.created.gateway_payment_id, vendaId, pagamento_id];
    return { ...body, offline_id: parts.filter(Boolean).join(':') };
  };
}
