/*
 * Serves the scheduling settings, which staff perform which services, and the absences and
 * holidays. Reading asks for no owner here, while each route that writes calls demandOwner first.
 * Settings pass through settingsAnswer on the way in and out, so the stored and the answered shape
 * agree. The booking link must differ between companies, so its checks search the settings of them
 * all through everything, while the other records are reached through the caller's company.
 */
import { hhmmToMinutes } from '../../../src/renderer/data/time-of-day.ts';
import { slugifyCatalog } from '../../../src/renderer/stock/catalog/catalogo-record.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { servicos } from '../../products/records/servicos.ts';
import { ownCompany } from '../../settings/own-company.ts';
import type { Empresa } from '../../settings/records/empresas.ts';
import { getStaffMember, staffOf } from '../../staff/staff.ts';
import { staffNames } from '../../staff/staff-names.ts';
import { isCalendarDay } from '../appointment-times.ts';
import {
  type ConfiguracoesAgendamento,
  configuracoesAgendamento,
  schedulingSettings,
} from '../records/configuracoes-agendamento.ts';
import { type Ausencia, ausencias, type Feriado, feriados } from '../records/dias-sem-atendimento.ts';
import { servicosColaborador } from '../records/servicos-colaborador.ts';

const CONFIGURACOES = '/agendamentos/configuracoes';

export const agendamentosConfiguracoesResource: Resource = ({ routes, store }) => {
  const { everything } = store;

  routes.get(CONFIGURACOES, ({ company }) => settingsAnswer(schedulingSettings(company)));

  routes.withBody<ConfiguracoesAgendamento>().post(CONFIGURACOES, (call) => {
    const { caller, company, body } = call;
    caller.demandOwner();
    // Reduces the body to the known settings before anything is checked or stored.
    const settings = settingsAnswer(body);
    // Turning the link on without choosing one gets a link made from the company's name.
    if (settings.link_ativado && !settings.link_agendamento) settings.link_agendamento = freeLink(ownCompany(call));
    // The company's own id goes along, so that saving again with an unchanged link is no conflict.
    demandFreeLink(settings.link_agendamento, company.companyId);
    // A company keeps one settings record: the first save inserts it and later ones update it.
    const known = company.first(configuracoesAgendamento, {});
    return settingsAnswer(
      known
        ? company.update(configuracoesAgendamento, known.id, settings)
        : company.insert(configuracoesAgendamento, settings),
    );
  });

  routes.get(`${CONFIGURACOES}/colaboradores`, ({ company }) => {
    // An assignment can outlive its service. Without this set, someone whose only service was
    // deleted would still be shown as available.
    const existing = new Set(company.list(servicos).map(({ id }) => id));
    const assigned = company.list(servicosColaborador).filter(({ servico_id }) => existing.has(servico_id));
    const available = new Set(assigned.map(({ colaborador_id }) => colaborador_id));
    return staffOf(store, company).map(({ id, nome, email, telefone, url_imagem_perfil }) => {
      return { id, nome, email, telefone, url_imagem_perfil, disponivel: available.has(id) };
    });
  });

  routes.get(`${CONFIGURACOES}/colaboradores/:id/servicos`, ({ company, params }) => {
    const assigned = company.list(servicosColaborador, { where: { colaborador_id: params.id } });
    const ids = new Set(assigned.map(({ servico_id }) => servico_id));
    // Answers the whole list of services, marking those this person performs, rather than the
    // assigned ones alone.
    return company.list(servicos, { sort: 'nome' }).map(({ id }) => ({ id, atribuido: ids.has(id) }));
  });

  routes
    .withBody<{ colaborador_id: string; servico_id: string }>()
    .post(`${CONFIGURACOES}/colaboradores/servicos`, ({ caller, company, body }) => {
      caller.demandOwner();
      // Both ids are taken from records looked up within the company, not straight from the body.
      const assignment = {
        colaborador_id: getStaffMember(store, company, body.colaborador_id).id,
        servico_id: company.get(servicos, body.servico_id).id,
      };
      // Assigning the same service twice answers the existing record, so no duplicate is made.
      const known = company.first(servicosColaborador, { where: assignment });
      return known ?? company.insert(servicosColaborador, assignment);
    });

  routes.delete(`${CONFIGURACOES}/colaboradores/:id/servicos/:servicoId`, ({ caller, company, params }) => {
    caller.demandOwner();
    const assignment = { colaborador_id: params.id, servico_id: params.servicoId };
    // Removes each match, should there be several; with none it does nothing.
    for (const { id } of company.list(servicosColaborador, { where: assignment })) {
      company.remove(servicosColaborador, id);
    }
  });

  routes.get(`${CONFIGURACOES}/ausencias`, ({ company }) => {
    const nameOf = staffNames(everything);
    return company
      .list(ausencias, { sort: 'data' })
      .map((ausencia) => ({ ...ausencia, colaborador_nome: nameOf(ausencia.colaborador_id) }));
  });

  routes.withBody<AusenciaBody>().post(`${CONFIGURACOES}/ausencias`, ({ caller, company, body }) => {
    caller.demandOwner();
    const colaborador_id = getStaffMember(store, company, body.colaborador_id).id;
    // The id goes last, from the member of staff that was looked up.
    return company.insert(ausencias, { ...absence(body), colaborador_id });
  });

  routes.delete(`${CONFIGURACOES}/ausencias/:id`, ({ caller, company, params }) => {
    caller.demandOwner();
    company.remove(ausencias, params.id);
  });

  routes.get(`${CONFIGURACOES}/feriados`, ({ company }) => company.list(feriados, { sort: 'data' }));

  routes
    .withBody<Pick<Feriado, 'descricao' | 'data'>>()
    .post(`${CONFIGURACOES}/feriados`, ({ caller, company, body: { descricao, data } }) => {
      caller.demandOwner();
      // A description of spaces alone counts as missing.
      if (!descricao?.trim() || !isCalendarDay(data)) throw invalid('Informe a descrição e a data do feriado.');
      return company.insert(feriados, { descricao, data });
    });

  routes.delete(`${CONFIGURACOES}/feriados/:id`, ({ caller, company, params }) => {
    caller.demandOwner();
    company.remove(feriados, params.id);
  });

  // An empty link passes both tests, so a company can save its settings without having one.
  // Capitals are allowed, but isTaken ignores case.
  function demandFreeLink(link: string, companyId: string | null): void {
    if (!/^[a-z\d-]*$/i.test(link)) throw invalid('O link só pode ter letras, números e hífens.');
    if (isTaken(link, companyId)) {
      throw new Refusal(409, 'LINK_EM_USO', 'Este link de agendamento já está em uso.');
    }
  }

  /** Made from the company's name, with a number where others have it. */
  function freeLink({ id, nome }: Empresa): string {
    // A name that leaves nothing usable for a link falls back to "agenda".
    const name = slugifyCatalog(nome) || 'agenda';
    let link = name;
    // Counting starts at 2, as the plain name is the first: with "salao" and "salao-2" taken, the
    // result is "salao-3".
    for (let number = 2; isTaken(link, id); number++) link = `${name}-${number}`;
    return link;
  }

  // A company never conflicts with its own link, nor do companies without one conflict with each
  // other.
  function isTaken(link: string, companyId: string | null): boolean {
    return everything
      .list(configuracoesAgendamento)
      .some(
        ({ link_agendamento, empresa_id }) =>
          link !== '' && link_agendamento.toLowerCase() === link.toLowerCase() && empresa_id !== companyId,
      );
  }
};

/**
 * Builds a new object from the known fields, which drops others such as the record's id. An
 * interval of 0 or one that is not a number becomes 30, and "45" becomes 45. An unknown value for
 * what staff may see falls back to "proprio", the narrower choice.
 */
function settingsAnswer(settings: ConfiguracoesAgendamento): ConfiguracoesAgendamento {
  return {
    intervalo_minutos: Number(settings.intervalo_minutos) || 30,
    mostrar_preco: Boolean(settings.mostrar_preco),
    agrupar_por_categoria: Boolean(settings.agrupar_por_categoria),
    colaborador_ver_agendamentos: settings.colaborador_ver_agendamentos === 'todos' ? 'todos' : 'proprio',
    link_agendamento: String(settings.link_agendamento ?? ''),
    link_ativado: Boolean(settings.link_ativado),
  };
}

/**
 * Checks an absence by its kind and returns it without the person, whom the route adds.
 */
function absence(body: AusenciaBody): Omit<AusenciaBody, 'colaborador_id'> {
  const { tipo, motivo = null, data } = body;
  // Fields of the other kinds start as null, so hours sent along with a "falta", for example, are
  // not stored.
  const shared = { tipo, motivo, data, horario_inicio: null, horario_termino: null, data_inicio: null };
  if (!isCalendarDay(data)) throw invalid('Informe a data da ausência.');
  if (tipo === 'falta') return { ...shared, data_termino: null };
  if (tipo === 'ferias') {
    const { data_inicio, data_termino } = body;
    // Days written yyyy-mm-dd compare correctly as text once both are known to be real. A holiday
    // of one day, with equal dates, is accepted.
    if (!isCalendarDay(data_inicio) || !isCalendarDay(data_termino) || data_termino < data_inicio) {
      throw invalid('As férias precisam terminar depois de começar.');
    }
    return { ...shared, data_inicio, data_termino };
  }
  // Whatever is neither "falta" nor "ferias" is treated as hours of a day and stored as
  // "temporaria".
  const { horario_inicio, horario_termino } = body;
  // The end must be later than the start: 09:00 to 09:00 is refused, 09:00 to 09:30 is 540 to 570
  // and passes.
  if (hhmmToMinutes(horario_termino ?? '') <= hhmmToMinutes(horario_inicio ?? '')) {
    throw invalid('A hora de término deve ser maior que a hora de início.');
  }
  return { ...shared, tipo: 'temporaria', horario_inicio, horario_termino, data_termino: null };
}

/**
 * Returns the refusal instead of throwing it, so that "throw" stands at the call and TypeScript
 * sees that the code after it is not reached.
 */
function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}

type AusenciaBody = Omit<Ausencia, 'id' | 'empresa_id' | 'criado_em' | 'atualizado_em' | 'excluido' | 'offline_id'>;
