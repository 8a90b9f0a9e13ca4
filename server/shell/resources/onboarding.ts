/*
 * Offers the list of business segments and creates an owner's first company from the form. The
 * form names some things in its own way, so the handler translates them before it passes the rest
 * on to createCompany. The answer carries the page on which the chosen segment starts, taken from
 * the same list that was offered.
 */
import type { Resource } from '../../frame/resource.ts';
import { createCompany } from '../../settings/company-form.ts';
import type { Empresa } from '../../settings/records/empresas.ts';

/** What an owner without a company goes through first. */
export const onboardingResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/auth/onboarding-config', () => ({ segmentos }));

  routes.withBody<FirstCompanyBody>().post('/auth/onboarding/empresa-inicial', ({ caller, body }) => {
    // Comes first, so that nothing is created for a caller who is refused.
    caller.demandOwner();
    // The two answers about computers and mobile phones are taken out here so that they don't
    // reach createCompany with the rest.
    const { nome_empresa, emite_fiscal, quantidade_computadores, usar_celular, ...form } = body;
    const { id, nome } = createCompany(everything, caller.account.id, {
      ...form,
      nome: nome_empresa,
      tipo_cupom: emite_fiscal ? 'nfce' : 'nao_fiscal',
    });
    // A segment that isn't in the list starts at "/"; restaurante starts at /comandas.
    const rota_inicial = segmentos.find(({ chave }) => chave === form.segmento)?.rota_inicial ?? '/';
    return { empresa: { id, nome }, segmento: { rota_inicial } };
  });
};

/**
 * Each row gives chave, nome, descricao and rota_inicial in that order, so a new row must keep to
 * it. No row lacks a value, so the defaults don't come into play.
 */
const segmentos = [
  ['loja', 'Loja', 'Roupas, calçados, presentes e variedades', '/'],
  ['mercado', 'Mercado', 'Mercearias, hortifrútis, padarias e conveniências', '/'],
  ['restaurante', 'Bar e restaurante', 'Mesas, comandas, cozinha e entregas', '/comandas'],
  ['hospedagem', 'Hospedagem', 'Hotéis, pousadas e chalés', '/hospedagem'],
  ['barbearia', 'Barbearia', 'Agenda por profissional e comissões', '/agendamento'],
  ['salao', 'Salão de beleza', 'Agenda, pacotes e comissões', '/agendamento'],
  ['assistencia_tecnica', 'Assistência técnica', 'Orçamentos e ordens de serviço de aparelhos', '/ordens-servico'],
  ['oficina_mecanica', 'Oficina mecânica', 'Orçamentos e ordens de serviço de veículos', '/ordens-servico'],
  ['locacao', 'Locação', 'Contratos de aluguel de equipamentos e espaços', '/contratos'],
].map(([chave = '', nome = '', descricao = '', rota_inicial = '']) => ({ chave, nome, descricao, rota_inicial }));

interface FirstCompanyBody
  extends Pick<
    Empresa,
    | 'cnpj'
    | 'rua'
    | 'bairro'
    | 'cidade'
    | 'cidade_id'
    | 'estado'
    | 'estado_id'
    | 'cep'
    | 'email'
    | 'telefone'
    | 'regime_tributario'
    | 'faturamento_mensal_centavos'
    | 'segmento'
  > {
  nome_empresa: string;
  nome_fantasia?: string;
  emite_fiscal: boolean;
  quantidade_computadores: 1 | 5 | 10;
  usar_celular: boolean;
}
