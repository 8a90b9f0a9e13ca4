/*
 * Manages a company's iFood store: its details, whether it is open, its pauses and its weekly
 * shifts. Each route gets the store through managedStore, which checks the permission first.
 * Pauses and shifts are lists inside the store's record, so a change writes the whole list back.
 */
import { randomUUID } from 'node:crypto';
import { SETTINGS_TAB_PERMISSIONS } from '../../../src/renderer/settings/settings-tab-rules.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { closedBecause, demandIfoodStore, WEEKDAYS } from '../ifood.ts';
import { empresas } from '../records/empresas.ts';
import { lojasIfood, type PausaIfood, type TurnoIfood } from '../records/integracoes-ifood.ts';

/** The company's store on the marketplace. In the test mode it has the company's own name and address. */
export const integracoesIfoodMerchantResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/integracoes/ifood/merchant', (call) => {
    const { id, empresa_id } = managedStore(call);
    // rua may hold the number as well: 'Rua A, 5' is cut at the comma to 'Rua A', and the number
    // comes from numero.
    const { nome, telefone, rua, numero, cidade } = everything.get(empresas, empresa_id ?? '');
    return {
      id,
      name: nome,
      corporateName: nome,
      mainCategory: 'Brasileira',
      phoneNumber: telefone,
      address: { streetName: rua.split(',')[0], streetNumber: numero, city: cidade },
      operations: [{ salesChannels: [{ enabled: true }] }],
    };
  });

  routes.get('/integracoes/ifood/merchant/status', (call) => {
    // Without a reason for being closed the store is open, and the list of validations stays
    // empty.
    const title = closedBecause(managedStore(call), call.now);
    const validations = title ? [{ state: 'CLOSED', message: { title, description: '' } }] : [];
    return [{ operation: 'DELIVERY', available: !title, validations }];
  });

  routes.get('/integracoes/ifood/merchant/interruptions', (call) =>
    managedStore(call).pausas.filter(({ end }) => end > call.now),
  );

  routes.withBody<PausaBody>().post('/integracoes/ifood/merchant/interruptions', (call) => {
    const { id, pausas } = managedStore(call);
    const pausa = newPause(call.body, call.now);
    // Periods that merely touch don't clash: with 10:00 to 11:00 stored, 11:00 to 12:00 fits, as
    // its start is not before the other's end. Pauses already over don't count.
    if (pausas.some(({ start, end }) => end > call.now && start < pausa.end && pausa.start < end)) {
      throw new Refusal(409, 'PAUSA_SOBREPOSTA', 'Já existe uma pausa neste período.');
    }
    call.company.update(lojasIfood, id, { pausas: [pausa, ...pausas] });
    return pausa;
  });

  routes.delete('/integracoes/ifood/merchant/interruptions/:id', (call) => {
    const { id, pausas } = managedStore(call);
    // An unknown id removes nothing, which shows in the unchanged length.
    const others = pausas.filter((pausa) => pausa.id !== call.params.id);
    if (others.length === pausas.length) throw new Refusal(404, 'NAO_ENCONTRADO', 'Pausa não encontrada.');
    call.company.update(lojasIfood, id, { pausas: others });
  });

  routes.get('/integracoes/ifood/merchant/business-hours', (call) => managedStore(call).turnos);

  routes.withBody<TurnoIfood[]>().put('/integracoes/ifood/merchant/business-hours', (call) => {
    const { id } = managedStore(call);
    // The declared type isn't checked at run time, hence the test for an array first. The list
    // replaces all shifts, and an empty one clears them.
    if (!Array.isArray(call.body) || !call.body.every(isShift)) throw invalid('Os horários enviados não são válidos.');
    call.company.update(lojasIfood, id, { turnos: call.body });
  });
};

function managedStore({ caller, company }: LoggedInCall) {
  caller.demandPermission(SETTINGS_TAB_PERMISSIONS.integracoes);
  return demandIfoodStore(company);
}

/**
 * Writes both times in UTC through toISOString, which lets the routes compare them with now as
 * text.
 */
function newPause({ description, ...times }: PausaBody, now: string): PausaIfood {
  const [start, end] = [new Date(times.start), new Date(times.end)];
  if (!description) throw invalid('Informe o motivo da pausa.');
  // Written as a negation on purpose: an unreadable date makes every comparison false and is
  // refused here, whereas start >= end would let it reach toISOString, which throws.
  if (!(start < end)) throw invalid('O fim da pausa deve ser depois do início.');
  if (end <= new Date(now)) throw invalid('O fim da pausa já passou.');
  return { id: randomUUID(), description, start: start.toISOString(), end: end.toISOString() };
}

function isShift({ dayOfWeek, start, duration }: TurnoIfood): boolean {
  return WEEKDAYS.includes(dayOfWeek) && /^\d\d:\d\d:\d\d$/.test(start) && Number.isInteger(duration) && duration > 0;
}

const invalid = (mensagem: string) => new Refusal(400, 'DADOS_INVALIDOS', mensagem);

type PausaBody = Omit<PausaIfood, 'id'>;
