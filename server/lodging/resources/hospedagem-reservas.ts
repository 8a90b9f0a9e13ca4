import { todayAfterNight } from '../../../src/renderer/data/days.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { type Reserva, reservas } from '../records/reservas.ts';
import { type ReservationBody, reserve } from '../reservations.ts';
import { demandEmptyRoom, demandRoom, openStays, roomObstacle } from '../room-availability.ts';
import { openStay } from '../stay-opening.ts';
import { guestOf, roomOf } from '../stay-reader.ts';

export const hospedagemReservasResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/hospedagem/reservas', ({ company, query: { data_inicio, data_fim } }) => ({
    reservas: company
      .list(reservas, {
        where: { data_entrada: { to: data_fim }, data_saida: { from: data_inicio } },
        sort: 'data_entrada',
      })
      .map(reservationReader(company)),
    estadias_ativas: openStays(company).map((estadia) => ({
      estadia_id: estadia.id,
      ...roomOf(company, estadia.quarto_id),
      cliente_nome: guestOf(company, estadia).cliente_nome ?? '',
      tipo: estadia.tipo,
      checkin_previsto: estadia.checkin_previsto,
      checkout_previsto: estadia.checkout_previsto,
      data_abertura: estadia.criado_em,
    })),
  }));

  routes.get('/hospedagem/reservas/disponibilidade', (call) => {
    const { quarto_id = '', data_entrada = '', data_saida = '' } = call.query;
    const motivo = roomObstacle(call, { quarto_id, entrada: data_entrada, saida: data_saida });
    return motivo ? { disponivel: false, motivo } : { disponivel: true };
  });

  routes.get('/hospedagem/reservas/canceladas', ({ company, query: { data_inicio, data_fim } }) =>
    company
      .list(reservas, {
        where: { status: 'cancelada', cancelada_em: daysInBrazil(data_inicio, data_fim) },
        sort: '-cancelada_em',
      })
      .map(reservationReader(company)),
  );

  routes.withBody<ReservationBody>().post('/hospedagem/reservas', (call) => {
    call.caller.demandPermission('hospedagem:criar');
    return reserve(call, call.body);
  });

  routes.post('/hospedagem/reservas/:id/checkin', (call) => {
    const { caller, company, now, params } = call;
    caller.demandPermission('hospedagem:checkin');
    const reserva = getConfirmed(company, params.id);
    const { quarto_id, data_entrada } = reserva;
    demandEmptyRoom(company, quarto_id);
    // The nights before the reserved ones, for a guest who comes early.
    demandRoom(call, { quarto_id, entrada: todayAfterNight(new Date(now)), saida: data_entrada });
    company.update(reservas, reserva.id, { status: 'concluida' });
    return openStay(call, {
      tipo: 'periodo',
      quarto_id,
      cliente_id: reserva.cliente_id,
      checkin_previsto: data_entrada,
      checkout_previsto: reserva.data_saida,
      observacoes: reserva.observacoes,
      valor_centavos: reserva.valor_centavos,
      sinal_centavos: reserva.sinal_centavos,
    });
  });

  routes
    .withBody<OwnerConsent>()
    .post('/hospedagem/reservas/:id/cancelar', ({ caller, company, now, params, body }) => {
      caller.demandPermission('hospedagem:cancelar');
      demandOwnerPassword(everything, caller, body.senha_proprietario);
      const { id } = getConfirmed(company, params.id);
      company.update(reservas, id, { status: 'cancelada', cancelada_em: now });
    });
};

function getConfirmed(company: Records, id: string): Reserva {
  const reserva = company.get(reservas, id);
  if (reserva.status === 'confirmada') return reserva;
  const state = reserva.status === 'cancelada' ? 'cancelada' : 'usada no check-in';
  throw new Refusal(409, 'RESERVA_ENCERRADA', `Esta reserva já foi ${state}.`);
}

function reservationReader(company: Records) {
  return (reserva: Reserva) => {
    const { id, quarto_id, data_entrada, data_saida, valor_centavos, sinal_centavos, observacoes, status } = reserva;
    return {
      ...{ id, data_entrada, data_saida, valor_centavos, sinal_centavos, observacoes, status },
      ...roomOf(company, quarto_id),
      ...guestOf(company, reserva),
      ...(reserva.cancelada_em && { cancelada_em: reserva.cancelada_em }),
    };
  };
}
