import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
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

  routes.post('/empresa', ({ caller, body }) => {
    caller.demandOwner();
    return withHours(createCompany(everything, caller.account.id, body));
  });

  routes.get('/empresa/:id', ({ caller, params }) => {
    caller.demandCompany(params.id);
    return withHours(everything.get(empresas, params.id));
  });

  routes.patch('/empresa/:id', ({ caller, params, body }) => {
    caller.within(params.id).demandPermission('configuracoes:empresa');
    return withHours(changeCompany(everything, params.id, body));
  });

  routes.delete('/empresa/:id', ({ caller, params }) => {
    caller.demandOwner();
    caller.demandCompany(params.id);
    everything.remove(empresas, params.id);
  });

  routes.patch('/empresa/tipo-cupom', ({ caller, company, body: { tipo_cupom, emite_nfse_venda_mista } }) => {
    caller.demandPermission('empresa:config_nfe');
    if (!tiposCupom.includes(tipo_cupom)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Tipo de cupom inválido.');
    everything.update(empresas, String(company.companyId), {
      tipo_cupom,
      ...(emite_nfse_venda_mista !== undefined && { emite_nfse_venda_mista }),
    });
    return { mensagem: 'Tipo de cupom salvo.', tipo_cupom };
  });

  routes.get('/empresa/horarios-funcionamento', ({ company }) => hoursOf(company));

  routes.post('/empresa/horarios-funcionamento', ({ caller, company, body }) => {
    caller.demandPermission('empresa:config_funcionamento');
    const dia_semana = diasDaSemana.find((dia) => dia === String(body.dia_semana).trim().toLowerCase());
    if (!dia_semana) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o dia da semana.');

    const { abertura = null, fechamento = null, fechado = false } = body;
    const known = company.first(horariosFuncionamento, { where: { dia_semana } });
    const hours = { dia_semana, abertura, fechamento, fechado, usuario_id: caller.account.id };
    return known
      ? company.update(horariosFuncionamento, known.id, hours)
      : company.insert(horariosFuncionamento, hours);
  });
};

const tiposCupom: Empresa['tipo_cupom'][] = ['nfce', 'nfe', 'nfce_nfe', 'nfse', 'sat', 'nao_fiscal'];

function hoursOf(company: Records) {
  const rows = company.list(horariosFuncionamento);
  return rows.sort((a, b) => diasDaSemana.indexOf(a.dia_semana) - diasDaSemana.indexOf(b.dia_semana));
}
