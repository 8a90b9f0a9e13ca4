/*
 * Answers what a customer asks through a booking link: the services, who performs them, the times
 * taken, and booking, finding or cancelling an appointment. Every route first has companyOf turn
 * the slug into a company, which ends the request with a 404 if the link is unknown or switched
 * off. What follows works with that company's records, and the reading routes pick out by hand the
 * fields that may leave the server.
 */
import { minutesToHhmm } from '../../../src/renderer/data/time-of-day.ts';
import { appointmentStart } from '../../../src/renderer/scheduling/agendamento-record.ts';
import { once } from '../../frame/offline-changes.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { serviceReader } from '../../products/resources/servicos.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { appointmentReader } from '../appointment-reader.ts';
import { dayAvailability, takenSteps } from '../day-availability.ts';
import { tellNewAppointment } from '../live-message.ts';
import { performedServices, performersOf } from '../performed-services.ts';
import { appointmentsByPhone, type BookingBody, bookOnline } from '../public-booking.ts';
import { agendamentos } from '../records/agendamentos.ts';
import { configuracoesAgendamento } from '../records/configuracoes-agendamento.ts';

/** The pages behind a company's booking link. Customers have no login: their phone number is the key to what they booked. */
export const agendamentosPublicoResource: Resource = ({ publicRoutes, store, channels }) => {
  const { everything } = store;

  publicRoutes.get('/agendamentos/publico/:slug', ({ params }) => {
    const { company, settings, empresa } = companyOf(params.slug);
    const { mostrar_preco, agrupar_por_categoria } = settings;
    // An empty trade name falls back to the company's name, just as a missing one does.
    return {
      empresa: { nome: empresa.nome_fantasia || empresa.nome, url_logo: empresa.url_logo || null },
      configuracoes: { mostrar_preco, agrupar_por_categoria },
      servicos: performedServices(store, company)
        .map(serviceReader(company))
        .map(({ id, nome, categoria, tempo_estimado_minutos, preco }) => {
          // A hidden price is replaced by null here and not merely left undisplayed, so it does
          // not reach the browser.
          return { id, nome, categoria, tempo_estimado_minutos, preco: mostrar_preco ? preco : null };
        }),
    };
  });

  publicRoutes.get('/agendamentos/publico/:slug/colaboradores/:servicoId', ({ params }) =>
    performersOf(store, companyOf(params.slug).company, params.servicoId).map(({ id, nome, url_imagem_perfil }) => {
      return { id, nome, url_imagem_perfil };
    }),
  );

  publicRoutes.get('/agendamentos/publico/:slug/horarios-ocupados/:colaboradorId/:dia', ({ params }) => {
    // The taken steps and the opening hours come from one reading of the day, so they agree with
    // each other.
    const day = dayAvailability(companyOf(params.slug).company, params.colaboradorId, params.dia);
    return {
      horarios_ocupados: takenSteps(day),
      dia_indisponivel: day.isUnavailable,
      intervalo_minutos: day.step,
      abertura_hora: minutesToHhmm(day.open.start),
      fechamento_hora: minutesToHhmm(day.open.end),
    };
  });

  publicRoutes.withBody<BookingBody>().post('/agendamentos/publico/:slug', ({ params, body }) => {
    const { company } = companyOf(params.slug);
    // A request repeated under the same offline_id gets the first answer back and does not book
    // twice. The message is sent inside as well, so the repeat does not announce the appointment
    // again.
    return once({ company }, body.offline_id, () => {
      const { id } = bookOnline(store, company, body);
      // Comes after the booking, so that one refused by bookOnline is not announced.
      tellNewAppointment(channels, company);
      return { id };
    });
  });

  publicRoutes.get('/agendamentos/publico/:slug/cliente/:telefone', ({ params }) => {
    const { company } = companyOf(params.slug);
    return { agendamentos: appointmentsByPhone(company, params.telefone).map(customersView(company)) };
  });

  publicRoutes.delete('/agendamentos/publico/:slug/agendamento/:id/telefone/:telefone', ({ params }) => {
    const { company } = companyOf(params.slug);
    // Searched among the appointments of this phone number and not by id alone. A wrong number and
    // an unknown id give the same 404, which does not reveal that the id exists.
    const own = appointmentsByPhone(company, params.telefone).find(({ id }) => id === params.id);
    if (!own) throw new Refusal(404, 'NAO_ENCONTRADO', 'Agendamento não encontrado para este número.');
    if (own.status === 'cancelado' || own.status === 'concluido') {
      throw new Refusal(409, 'AGENDAMENTO_ENCERRADO', 'Este agendamento não pode mais ser cancelado.');
    }
    // The very minute of the start counts as begun: an appointment at 10:00 can be cancelled at
    // 09:59 but not at 10:00.
    if (appointmentStart(own) <= new Date()) {
      const wayOut = 'Fale com o estabelecimento.';
      throw new Refusal(409, 'AGENDAMENTO_INICIADO', `O horário deste agendamento já começou. ${wayOut}`);
    }
    // The record stays with its new status, so the shop still sees what was booked.
    company.update(agendamentos, own.id, { status: 'cancelado' });
  });

  // The slug is all that is known at first, so the settings of all companies are searched, and
  // only the result is narrowed to one company. Case is ignored, so Figueira-Torta finds
  // figueira-torta, and settings without a link are passed over.
  function companyOf(slug: string) {
    const settings = everything
      .list(configuracoesAgendamento, { where: { link_ativado: true } })
      .find(({ link_agendamento }) => link_agendamento && link_agendamento.toLowerCase() === slug.toLowerCase());
    const empresa = settings?.empresa_id && everything.find(empresas, settings.empresa_id);
    if (!settings || !empresa) {
      throw new Refusal(404, 'NAO_ENCONTRADO', 'Este link de agendamento não existe ou está desativado.');
    }
    return { settings, empresa, company: store.company(empresa.id) };
  }

  /** Under the name that was given at the booking: the number alone must not tell who is registered under it. */
  function customersView(company: Records) {
    // Built once per request and shared by all appointments of the list.
    const read = appointmentReader(everything, company);
    return (agendamento: Parameters<typeof read>[0]) => {
      // The rest in names still holds more than a customer may see, so only the service and the
      // member are read from it below. If the service is gone, the name stored with the
      // appointment stands in and the price is null.
      const { id, status, data_agendamento, hora_agendamento_inicio, valor, observacoes, ...names } = read(agendamento);
      return {
        ...{ id, status, data_agendamento, hora_agendamento_inicio, valor, observacoes },
        cliente_nome: agendamento.cliente_nome,
        servico_nome: names.servico?.nome ?? agendamento.servico_nome,
        servico_preco: names.servico?.preco ?? null,
        colaborador_nome: names.colaborador?.nome ?? null,
      };
    };
  }
};
