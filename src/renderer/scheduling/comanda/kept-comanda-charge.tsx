import { useEffect } from 'react';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import { appointmentTimeSpan } from '../details/appointment-time-span.ts';
import type { AppointmentPix } from './appointment-pix.ts';
import { useComandaSale } from './use-comanda-sale.ts';

interface KeptComandaChargeProps {
  pix: AppointmentPix;
  /** Until it is booked or given up, here or in another tab. */
  isKept: boolean;
}

/** The PIX Online of a comanda whose own dialog is gone. */
export function KeptComandaCharge({ pix, isKept }: KeptComandaChargeProps) {
  const { agendamento, bill, charge } = pix;
  const { pixRequest } = useComandaSale(agendamento);
  const { resumePixOnline, modal } = usePixOnline();

  useEffect(() => {
    if (!isKept) return;
    const request = pixRequest({ bill, valorCentavos: charge.valorCentavos, payer: agendamento.cliente, kept: pix });
    const { dayText, startText } = appointmentTimeSpan(agendamento);
    return resumePixOnline({ ...request, origemNome: `a comanda do agendamento de ${dayText}, ${startText}` }, charge);
  }, [isKept]);

  return modal;
}
