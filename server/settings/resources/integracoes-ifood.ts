/*
 * Plays the iFood authorisation in the test mode. Starting stores a user code, the portal page
 * hands out an authorization code, and finishing trades the two for a link and, the first time, a
 * store record. The state lies in one integration record per company, which moves from a pending
 * code to connected and is removed on disconnecting. What the interface sees is derived from that
 * record and from the linked store.
 */
import { randomBytes } from 'node:crypto';
import { SETTINGS_TAB_PERMISSIONS } from '../../../src/renderer/settings/settings-tab-rules.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { linkedIfoodStore } from '../ifood.ts';
import { empresas } from '../records/empresas.ts';
import { integracoesIfood, lojasIfood } from '../records/integracoes-ifood.ts';

/** In the test mode every other code authorises. */
const REFUSED_CODE = 'RECUSADO';

const PORTAL = '/servicos-publicos/ifood/portal';

/** The stand-in has app credentials of its own, so it takes none from the user. */
export const integracoesIfoodResource: Resource = ({ routes, publicRoutes, store: { everything } }) => {
  // The origin is needed only while a user code is pending, as the portal's address is built from
  // it. Without a code the address is null too.
  function statusOf(company: Records, origin?: string) {
    const user_code = company.first(integracoesIfood, {})?.user_code ?? null;
    const loja = linkedIfoodStore(company);
    const isLinked = loja !== undefined;
    return {
      ativo: isLinked,
      configurado: true,
      conectado: isLinked,
      client_id: '',
      usa_credenciais_servidor: true,
      user_code,
      verification_url_complete: user_code && `${origin}/api${PORTAL}`,
      merchant_vinculado: isLinked,
      merchant_name: loja ? everything.get(empresas, loja.empresa_id ?? '').nome : null,
      merchant_id: loja?.id ?? null,
    };
  }

  routes.get('/integracoes/ifood', ({ company, request }) =>
    statusOf(company, `${request.protocol}://${request.host}`),
  );

  routes.post('/integracoes/ifood/iniciar-autorizacao', ({ caller, company }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.integracoes);
    // A second start replaces the code in the record that exists, so that first() keeps finding a
    // single one. Its conectado stays as it was until the authorisation is finished.
    const earlier = company.first(integracoesIfood, {});
    if (earlier) company.update(integracoesIfood, earlier.id, { user_code: newCode() });
    else company.insert(integracoesIfood, { user_code: newCode(), conectado: false });
  });

  // The code shown here is new at each visit and stored nowhere: finishing compares it with
  // REFUSED_CODE alone.
  publicRoutes.get(PORTAL, () => `Portal de teste. Cole este authorization code no Tolvarin: ${newCode()}`);

  routes.withBody<AutorizacaoBody>().post('/integracoes/ifood/finalizar-autorizacao', ({ caller, company, body }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.integracoes);
    const integracao = company.first(integracoesIfood, {});
    // The code is cleared on success, so finishing twice ends here until a new start. A refused
    // authorization code leaves it in place for another try.
    if (!integracao?.user_code)
      throw new Refusal(409, 'AUTORIZACAO_NAO_INICIADA', 'Gere um código de conexão primeiro.');
    if (!body.authorization_code || body.authorization_code === REFUSED_CODE) {
      throw new Refusal(400, 'CODIGO_INVALIDO', 'O iFood não aceitou o authorization code.');
    }
    company.update(integracoesIfood, integracao.id, { user_code: null, conectado: true });
    // Disconnecting leaves the store record, so a company that links again finds its earlier
    // shifts and pauses instead of empty ones.
    if (!company.first(lojasIfood, {})) company.insert(lojasIfood, { turnos: [], pausas: [] });
    // No origin is passed: the user code has just become null, so no address is built.
    return statusOf(company);
  });

  routes.delete('/integracoes/ifood', ({ caller, company }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.integracoes);
    const integracao = company.first(integracoesIfood, {});
    if (integracao) company.remove(integracoesIfood, integracao.id);
  });

  routes.get('/integracoes/ifood/widget-config', ({ company }) => {
    const loja = linkedIfoodStore(company);
    return { ativo: loja !== undefined, widgetId: loja ? 'widget-de-teste' : null, merchantId: loja?.id ?? null };
  });
};

/** Such as 3F9A-07C2. */
function newCode(): string {
  // Two bytes give four hex digits with leading zeros kept: the bytes 07 and C2 become 07C2.
  return [randomBytes(2), randomBytes(2)].map((half) => half.toString('hex').toUpperCase()).join('-');
}

interface AutorizacaoBody {
  authorization_code: string;
}
