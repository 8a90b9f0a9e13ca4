/*
 * Lets a shop read and change its delivery settings. All three routes that write go through
 * change, which demands the permission, refuses a link that is taken, stores the changes and
 * announces them on the delivery channel. The full form passes checkedSettings before that, so
 * invalid values are refused even before the permission is looked at.
 */
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { DeliverySettingsPayload } from '../../../src/renderer/delivery/panel/settings/delivery-settings-record.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import {
  type ConfiguracoesDelivery,
  configuracoesDelivery,
  deliverySettings,
} from '../records/configuracoes-delivery.ts';

export const deliveryConfiguracoesResource: Resource = ({ routes, store: { everything }, channels }) => {
  routes.get('/delivery/configuracoes', ({ company }) => shownSettings(deliverySettings(company)));

  routes
    .withBody<DeliverySettingsPayload>()
    .put('/delivery/configuracoes', (call) => shownSettings(change(call, checkedSettings(call.body))));

  // Turns the present state around without reading a body, so a repeated call undoes the first.
  routes.patch('/delivery/configuracoes/status', (call) => {
    const { aberto } = deliverySettings(call.company);
    return shownSettings(change(call, { aberto: !aberto }));
  });

  routes.withBody<{ url_capa: string | null }>().put('/delivery/configuracoes/capa', (call) => {
    const { url_capa } = change(call, { url_capa: call.body.url_capa || null });
    return { url_capa };
  });

  function change({ caller, company }: LoggedInCall, changes: Partial<ConfiguracoesDelivery>): ConfiguracoesDelivery {
    caller.demandPermission('delivery:listar');
    const settings = deliverySettings(company);
    const { link_delivery } = changes;
    // Looks through all companies, as a link may lead to one shop only. An empty link, or changes
    // that do not touch it, skip the search, so many shops can be without one.
    const holder = link_delivery && everything.first(configuracoesDelivery, { where: { link_delivery } });
    // A shop that saves its form with its link unchanged finds itself here, which is fine.
    if (holder && holder.id !== settings.id) {
      throw new Refusal(409, 'LINK_EM_USO', 'Este link já é usado por outra empresa. Escolha outro.');
    }
    const changed = company.update(configuracoesDelivery, settings.id, changes);
    channels.send(String(company.companyId), 'delivery', { type: 'configuracao_mudou' });
    return changed;
  }
};

function checkedSettings(form: DeliverySettingsPayload): Partial<ConfiguracoesDelivery> {
  const { taxa_entrega_fixa, taxa_entrega_percentual, raio_entrega_km, link_delivery } = form;
  const { tempo_preparacao_minutos, tempo_entrega_minutos } = form;
  const amounts = [taxa_entrega_fixa, taxa_entrega_percentual, tempo_preparacao_minutos, tempo_entrega_minutos];
  // No radius counts as 0 for this check only and is stored as null. Number.isFinite converts
  // nothing, so a number sent as text is refused like NaN.
  if (![...amounts, raio_entrega_km ?? 0].every((amount) => Number.isFinite(amount) && amount >= 0)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Taxas, raio e tempos não podem ser negativos.');
  }
  // The asterisk lets the empty link through. Capitals, accents and spaces are refused.
  if (!/^[a-z0-9-]*$/.test(link_delivery)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Use apenas letras, números e hífens no link.');
  }
  // The cover picture and the customer's fees for online payment are not among these, so saving
  // the form leaves them as they are.
  return {
    taxa_entrega_fixa_centavos: toCentavos(taxa_entrega_fixa),
    taxa_entrega_percentual,
    raio_entrega_km,
    tempo_preparacao_minutos,
    tempo_entrega_minutos,
    link_delivery,
    aberto: Boolean(form.aberto),
    aceite_automatico: Boolean(form.aceite_automatico),
    aceitar_agendamento: Boolean(form.aceitar_agendamento),
    enviar_para_cozinha: Boolean(form.enviar_para_cozinha),
  };
}

function shownSettings({ id, empresa_id, criado_em, atualizado_em, ...settings }: ConfiguracoesDelivery) {
  return settings;
}
