import { saoPauloDay } from '../../src/renderer/data/days.ts';
import type { Records } from '../frame/records.ts';
import type { Store } from '../frame/store.ts';
import { reopenSince } from './open-accounts.ts';
import { type Colaborador, colaboradorEmpresas, colaboradores } from './records/colaboradores.ts';
import { faixasComissao } from './records/faixas-comissao.ts';
import { type RegrasComissao, type TermosComissao, termosComissao } from './records/termos-comissao.ts';

export type Terms = RegrasComissao & Pick<TermosComissao, 'desde'>;

/** Oldest first. Terms that never changed have held since ever. */
export function termsOf(company: Records, member: Colaborador): readonly Terms[] {
  const kept = company.list(termosComissao, { where: { colaborador_id: member.id }, sort: 'desde' });
  return kept.length > 0 ? kept : [{ ...presentRules(company, member), desde: '' }];
}

/** Those by which a sale of that time goes. Undefined before the member came and after they left: it earns them nothing. */
export function termsAt(terms: readonly Terms[], time: string): Terms | undefined {
  const latest = terms.findLast(({ desde }) => desde <= time);
  return latest?.saiu ? undefined : latest;
}

/** Without a percentage there is nothing to look for among years of sales. */
export function canEarn(terms: Terms): boolean {
  const { modo_comissao, comissao, comissao_faturamento_total_percentual, faixas } = terms;
  if (modo_comissao === 'fixo') return Boolean(comissao);
  return Boolean(comissao_faturamento_total_percentual) || faixas.some(({ percentual }) => percentual > 0);
}

interface TermsChange {
  store: Store;
  colaborador_id: string;
  now: string;
  /** Also for what was sold under terms that were saved today, unless it is paid. */
  corrects?: boolean;
}

/** Makes a change that may touch a member's terms: new ones hold for what is sold from now on. */
export function changeTerms<T>({ store, colaborador_id, now, corrects = true }: TermsChange, change: () => T): T {
  const companies = workplaces(store, colaborador_id);
  const rulesIn = (company: Records) => presentRules(company, store.everything.get(colaboradores, colaborador_id));
  const before = companies.map((company) => ({ company, rules: rulesIn(company) }));
  const result = change();
  for (const { company, rules } of before) {
    const changed = rulesIn(company);
    if (JSON.stringify(changed) !== JSON.stringify(rules)) {
      keepTerms(company, { colaborador_id, now, corrects, before: rules, rules: changed });
    }
  }
  return result;
}

/** What a new member of staff sells earns by the terms with which they begin. */
export function beginTerms(company: Records, member: Colaborador, now: string): void {
  company.insert(termosComissao, { colaborador_id: member.id, desde: now, ...presentRules(company, member) });
}

export function endTerms(store: Store, member: Colaborador, now: string): void {
  for (const company of workplaces(store, member.id)) {
    const before = presentRules(company, member);
    const rules = { ...before, saiu: true };
    keepTerms(company, { colaborador_id: member.id, now, corrects: false, before, rules });
  }
}

interface KeptTerms extends Required<Omit<TermsChange, 'store'>> {
  before: RegrasComissao;
  rules: RegrasComissao;
}

function keepTerms(company: Records, { colaborador_id, now, corrects, before, rules }: KeptTerms): void {
  const latest = company.first(termosComissao, { where: { colaborador_id }, sort: '-desde' });
  if (!latest) company.insert(termosComissao, { colaborador_id, desde: '', ...before });
  const isOfToday = latest?.desde && saoPauloDay(latest.desde) === saoPauloDay(now);
  if (isOfToday && corrects) {
    company.update(termosComissao, latest.id, rules);
    reopenSince(company, latest.desde, colaborador_id);
  } else {
    company.insert(termosComissao, { colaborador_id, desde: now, ...rules });
  }
}

function workplaces(store: Store, colaborador_id: string): Records[] {
  const links = store.everything.list(colaboradorEmpresas, { where: { colaborador_id } });
  return links.map(({ empresa_id }) => store.company(empresa_id));
}

function presentRules(company: Records, member: Colaborador): RegrasComissao {
  const limit = (range: { valor_limite_centavos: number | null }) => range.valor_limite_centavos ?? Infinity;
  return {
    modo_comissao: member.modo_comissao,
    comissao: member.comissao,
    comissao_faturamento_total_percentual: member.comissao_faturamento_total_percentual,
    comissiona_servicos: member.comissiona_servicos,
    comissiona_produtos: member.comissiona_produtos,
    repasse_taxa_pagamento: member.repasse_taxa_pagamento,
    repasse_taxa_tipo: member.repasse_taxa_tipo,
    repasse_taxa_valor: member.repasse_taxa_valor,
    faixas: company
      .list(faixasComissao, { where: { colaborador_id: member.id, ativo: true } })
      .sort((one, other) => limit(one) - limit(other))
      .map(({ valor_limite_centavos, percentual }) => ({ valor_limite_centavos, percentual })),
    saiu: false,
  };
}
