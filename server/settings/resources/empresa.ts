/*
 * Serves the companies of a caller, their receipt type and their business hours. Companies live in
 * the store shared by all, the hours in each company's own records, and the two are joined
 * whenever a company is answered. A change passes the permission checks first, then the check for
 * open registers, and is written last, so a refusal leaves the company as it was.
 */
import { registersToClose } from '../../../src/renderer/data/caixa/open-registers.ts';
import { SETTINGS_TAB_PERMISSIONS, type SettingsTabId } from '../../../src/renderer/settings/settings-tab-rules.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { movimentosCaixa } from '../../sales/records/movimentos-caixa.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { changeCompany, createCompany } from '../company-form.ts';
import { type Empresa, empresas } from '../records/empresas.ts';
import { diasDaSemana, horariosFuncionamento } from '../records/horarios-funcionamento.ts';

export const empresaResource: Resource = ({ routes, store }) => {
  const { everything } = store;
  const withHours = (empresa: Empresa) => ({
    ...empresa,
    horarios_funcionamento: hoursOf(store.company(empresa.id)),
  });

  routes.get('/empresa', ({ caller }) => caller.companies.map(withHours));

  routes.withBody<Partial<Empresa>>().post('/empresa', ({ caller, body }) => {
    caller.demandOwner();
    return withHours(createCompany(everything, caller.account.id, body));
  });

  routes.get('/empresa/:id', ({ caller, params }) => {
    caller.demandCompany(params.id);
    return withHours(everything.get(empresas, params.id));
  });

  routes.withBody<Partial<Empresa>>().patch('/empresa/:id', ({ caller, params, body }) => {
    // The rights that count are those the caller has within the company being edited, params.id.
    const editor = caller.within(params.id);
    editor.demandPermission('configuracoes:empresa');
    for (const tab of tabsThatSet(body)) editor.demandPermission(SETTINGS_TAB_PERMISSIONS[tab]);
    // Read before the save, because the registers to look for are those of the mode still in
    // force. Sending the same mode again is no change and skips the check.
    const { modo_caixa } = everything.get(empresas, params.id);
    if (body.modo_caixa && body.modo_caixa !== modo_caixa) {
      const rows = store.company(params.id).list(movimentosCaixa);
      const request = registersToClose(rows, modo_caixa, (id) => everything.find(colaboradores, id));
      if (request) throw new Refusal(409, 'CAIXA_ABERTO', request);
    }
    return withHours(changeCompany(everything, params.id, body));
  });

  routes.delete('/empresa/:id', ({ caller, params }) => {
    caller.demandOwner();
    caller.demandCompany(params.id);
    everything.remove(empresas, params.id);
  });

  // Unlike the general save, this one does without 'configuracoes:empresa'. Fastify prefers a
  // fixed path to one with a parameter, so 'tipo-cupom' is not taken for an :id.
  routes
    .withBody<TipoCupomBody>()
    .patch('/empresa/tipo-cupom', ({ caller, company, body: { tipo_cupom, emite_nfse_venda_mista } }) => {
      caller.demandPermission(SETTINGS_TAB_PERMISSIONS['regras-vendas']);
      if (!tiposCupom.includes(tipo_cupom)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Tipo de cupom inválido.');
      // When emite_nfse_venda_mista is not sent it is left out of the update and keeps its value;
      // false is written.
      everything.update(empresas, String(company.companyId), {
        tipo_cupom,
        ...(emite_nfse_venda_mista !== undefined && { emite_nfse_venda_mista }),
      });
      return { mensagem: 'Tipo de cupom salvo.', tipo_cupom };
    });

  routes.get('/empresa/horarios-funcionamento', ({ company }) => hoursOf(company));

  routes.withBody<HoursBody>().post('/empresa/horarios-funcionamento', ({ caller, company, body }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.funcionamento);
    // ' Domingo' becomes 'domingo'. A missing day turns into the text 'undefined', matches no
    // weekday and is refused below.
    const dia_semana = diasDaSemana.find((dia) => dia === String(body.dia_semana).trim().toLowerCase());
    if (!dia_semana) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o dia da semana.');

    const { abertura = null, fechamento = null, fechado = false } = body;
    // Each weekday has at most one row, so a second save updates it. It replaces the whole day:
    // times left out become null, and fechado becomes false.
    const known = company.first(horariosFuncionamento, { where: { dia_semana } });
    const hours = { dia_semana, abertura, fechamento, fechado, usuario_id: caller.account.id };
    return known
      ? company.update(horariosFuncionamento, known.id, hours)
      : company.insert(horariosFuncionamento, hours);
  });
};

/**
 * Names the tabs whose permissions a change needs. { multa_percentual: 5, nome: 'Outro' } gives
 * both 'regras-vendas' and 'geral'. Fields it doesn't know count as 'geral', and those starting
 * with receber_ ask for no tab.
 */
function tabsThatSet(changes: Partial<Empresa>): Set<SettingsTabId> {
  const fields = Object.keys(changes).filter((field) => !field.startsWith('receber_'));
  return new Set(fields.map((field) => (salesRules.includes(field) ? 'regras-vendas' : 'geral')));
}

/**
 * Typed as plain strings so that includes accepts any field name, while satisfies still rejects an
 * entry that is not a field of Empresa.
 */
const salesRules: readonly string[] = [
  'tipo_cupom',
  'emite_nfse_venda_mista',
  'exibir_produtos_promocionais_home',
  'solicitar_senha_cancelamento_pdv',
  'permitir_venda_estoque_zerado',
  'delivery_ocultar_sem_estoque',
  'componentes_produto_pdv',
  'componentes_produto_comandas',
  'componentes_produto_delivery',
  'mostrar_sku_orcamento',
  'juros_dia_percentual',
  'multa_percentual',
  'dias_carencia_atraso',
] satisfies (keyof Empresa)[];

const tiposCupom: Empresa['tipo_cupom'][] = ['nfce', 'nfe', 'nfce_nfe', 'nfse', 'sat', 'nao_fiscal'];

/**
 * Sorts by position in the week, as the names in alphabetical order would not follow it.
 */
function hoursOf(company: Records) {
  const rows = company.list(horariosFuncionamento);
  return rows.sort((a, b) => diasDaSemana.indexOf(a.dia_semana) - diasDaSemana.indexOf(b.dia_semana));
}

interface TipoCupomBody {
  tipo_cupom: Empresa['tipo_cupom'];
  emite_nfse_venda_mista?: boolean;
}

interface HoursBody {
  dia_semana: string;
  abertura?: string | null;
  fechamento?: string | null;
  fechado?: boolean;
}
