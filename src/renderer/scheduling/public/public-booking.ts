import { queryOptions } from '@tanstack/react-query';
import { serverOrigin } from '../../../settings.ts';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import { toAbsoluteAssetUrl } from '../../data/server-address.ts';
import type {
  AgendamentoCliente,
  AgendaPublica,
  HorariosOcupados,
  NovoAgendamentoPublico,
  ProfissionalPublico,
} from './public-booking-record.ts';

/** Begins the key of every professional's taken times at a company. */
export const horariosOcupadosKey = (slug: string) => ['horarios-ocupados', slug];

export const agendaPublicaQuery = (slug: string) =>
  queryOptions({
    queryKey: ['agendamento-publico', slug],
    queryFn: () => publicBookingApi.getPublicBookingCompany(slug),
    // The page that tells of a failure has no way on. What the server refuses stays refused.
    retry: (failures, error) => failures < 2 && mayHaveBeenTaken(error),
    enabled: slug !== '',
  });

export const profissionaisQuery = (slug: string, servicoId: string) =>
  queryOptions({
    queryKey: ['colaboradores-servico', slug, servicoId],
    queryFn: () => publicBookingApi.getPublicBookingCollaborator(slug, servicoId),
    enabled: slug !== '' && servicoId !== '',
  });

/** Others book meanwhile: it is read again whenever the customer comes back to it. */
export const horariosOcupadosQuery = (slug: string, colaboradorId: string, day: string) =>
  queryOptions({
    queryKey: [...horariosOcupadosKey(slug), colaboradorId, day],
    queryFn: () => publicBookingApi.getPublicBookedTimes(slug, colaboradorId, day),
    enabled: colaboradorId !== '',
    staleTime: 0,
    refetchOnWindowFocus: 'always',
  });

export const agendamentosClienteQuery = (slug: string, telefone: string) =>
  queryOptions({
    queryKey: ['agendamentos-cliente', slug, telefone],
    queryFn: async () => receivedList((await publicBookingApi.getPublicCustomerBookings(slug, telefone)).agendamentos),
    enabled: slug !== '' && telefone !== '',
  });

/**
 * The way to the server for customers, who have no login. They may sit at a browser in which the shop is logged in: nothing of
 * that login goes along, and the desktop edition answers nothing in the server's place.
 */
export const publicBookingApi = {
  async getPublicBookingCompany(slug: string): Promise<AgendaPublica> {
    const agenda = await ask<AgendaPublica>('GET', slug);
    const url_logo = toAbsoluteAssetUrl(agenda.empresa.url_logo);
    return { ...agenda, empresa: { ...agenda.empresa, url_logo }, servicos: receivedList(agenda.servicos) };
  },

  async getPublicBookingCollaborator(slug: string, servicoId: string): Promise<ProfissionalPublico[]> {
    const professionals = await ask<ProfissionalPublico[]>('GET', slug, ['colaboradores', servicoId]);
    return receivedList(professionals).map((professional) => ({
      ...professional,
      url_imagem_perfil: toAbsoluteAssetUrl(professional.url_imagem_perfil),
    }));
  },

  getPublicBookedTimes: (slug: string, colaboradorId: string, day: string) =>
    ask<HorariosOcupados>('GET', slug, ['horarios-ocupados', colaboradorId, day]),

  createPublicBooking: (slug: string, booking: NovoAgendamentoPublico) => ask<unknown>('POST', slug, [], booking),

  getPublicCustomerBookings: (slug: string, telefone: string) =>
    ask<{ agendamentos?: AgendamentoCliente[] }>('GET', slug, ['cliente', telefone]),

  cancelPublicBooking: (slug: string, agendamentoId: string, telefone: string) =>
    ask<unknown>('DELETE', slug, ['agendamento', agendamentoId, 'telefone', telefone]),
};

/** A refusal is thrown with the server's answer, in which `refusalMessage` finds its words. */
async function ask<Answer>(method: string, slug: string, segments: string[] = [], body?: object): Promise<Answer> {
  const path = ['agendamentos', 'publico', ...[slug, ...segments].map(pathSegment)].join('/');
  const answer = await fetch(`${serverOrigin}/api/${path}`, {
    method,
    credentials: 'omit',
    ...(body && { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }),
  });
  const data = await answer.json().catch(() => null);
  if (answer.ok) return data;
  throw Object.assign(new Error(`${method} ${path}: ${answer.status}`), { response: { status: answer.status, data } });
}
