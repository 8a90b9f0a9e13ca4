/*
 * Gathers what the delivery code needs to know about one shop: its company record, its own records
 * and its delivery settings. Staff code starts from a company id, public pages from the link's
 * slug, and both end in lojaOf. The opening checks then work on that Loja.
 */
import { businessWeekOf, isOpenNow } from '../../src/renderer/settings/hours/business-hours-rules.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Store } from '../frame/store.ts';
import { type Empresa, empresas } from '../settings/records/empresas.ts';
import { horariosFuncionamento } from '../settings/records/horarios-funcionamento.ts';
import {
  type ConfiguracoesDelivery,
  configuracoesDelivery,
  deliverySettings,
} from './records/configuracoes-delivery.ts';

/** A company as its customers meet it. */
export interface Loja {
  empresa: Empresa;
  company: Records;
  settings: ConfiguracoesDelivery;
}

export function lojaOf(store: Store, companyId: string): Loja {
  const company = store.company(companyId);
  return { empresa: store.everything.get(empresas, companyId), company, settings: deliverySettings(company) };
}

/** The store behind a public link. */
export function lojaAt(store: Store, slug: string): Loja {
  // An empty slug is never looked up, and ends in the same 404 as an unknown one.
  const settings = slug ? store.everything.first(configuracoesDelivery, { where: { link_delivery: slug } }) : undefined;
  const empresa = settings?.empresa_id && store.everything.find(empresas, settings.empresa_id);
  if (!empresa) throw new Refusal(404, 'LOJA_NAO_ENCONTRADA', 'Loja não encontrada.');
  return lojaOf(store, empresa.id);
}

/** The switch is on, and it is within the business hours. */
export function isTakingOrders(loja: Loja, now: Date = new Date()): boolean {
  return loja.settings.aberto && isWithinHours(loja, now);
}

/**
 * Leaves out the switch, so it can also be asked about a later time, as for a scheduled order.
 */
export function isWithinHours({ company }: Pick<Loja, 'company'>, time: Date): boolean {
  const hours = company.list(horariosFuncionamento).map(({ empresa_id, ...row }) => row);
  return isOpenNow(businessWeekOf(hours), time);
}
