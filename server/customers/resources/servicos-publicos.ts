/*
 * Answers, without a login, requests for postal codes, reverse geocoding, a map, a marketplace
 * widget, company registrations and banks. Most answers are fixed or derived from the digits of
 * the request, so the same request gives the same answer. The company lookup alone reads stored
 * records: a CNPJ that belongs to a company in the store gets that company's details, and other
 * valid numbers get made-up ones.
 */
import { onlyDigits } from '../../../src/renderer/data/digits.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { estados } from '../../shell/records/lugares.ts';

/** Stands in for the public services that know postal codes, places, companies and banks: no part of Tolvarin. */
export const servicosPublicosResource: Resource = ({ publicRoutes, store: { everything } }) => {
  publicRoutes.get('/servicos-publicos/ws/:cep/json/', ({ params: { cep } }) => {
    // Takes the first region whose upper bound isn't below the code's first two digits, so the
    // table must stay in ascending order. For 30 the bounds 19, 28 and 29 are too small and 39
    // gives MG.
    const uf = regions.find(([last]) => Number(cep.slice(0, 2)) <= last)?.[1];
    const estado = estados.find(({ codigo_uf }) => codigo_uf === uf);
    // Codes beginning with 00 need their own test, because 0 is below the first bound and would
    // count as SP.
    if (!estado || cep.startsWith('00')) return { erro: 'true' };

    // Codes beginning with 130 or 131 are in Campinas; elsewhere the state's first listed city has
    // to do.
    const localidade = /^13[01]/.test(cep) ? 'Campinas' : estado.cidades[0]?.nome;
    const place = { cep: `${cep.slice(0, 5)}-${cep.slice(5)}`, localidade, uf };
    // A town with a single postal code.
    if (cep.endsWith('000')) return { ...place, logradouro: '', bairro: '' };
    // The last three digits choose the street: for 13015-002 that is 2 % 10, index 2, Rua das
    // Paineiras, the same street that the reverse lookup gives for this code.
    return { ...place, logradouro: streets[Number(cep.slice(-3)) % streets.length], bairro: 'Centro' };
  });

  publicRoutes.get('/servicos-publicos/reverse', () => ({
    address: {
      road: 'Rua das Paineiras',
      house_number: '212',
      suburb: 'Centro',
      city: 'Campinas',
      'ISO3166-2-lvl4': 'BR-SP',
      postcode: '13015-002',
    },
  }));

  publicRoutes.get('/servicos-publicos/maps/embed/v1/place', ({ query, reply }) => {
    reply.type('text/html; charset=utf-8');
    // The text from the query ends up inside HTML, so the signs that could form markup become
    // numeric references: < turns into &#60;.
    const place = String(query.q ?? '').replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
    return `<!doctype html><title>Mapa</title><p>${place}</p>`;
  });

  publicRoutes.get('/servicos-publicos/ifood/widget/widget.js', ({ reply }) => {
    // The answer is a plain string, so its type has to be set for a browser to take it as a
    // script.
    reply.type('text/javascript; charset=utf-8');
    return ifoodWidget;
  });

  publicRoutes.get('/servicos-publicos/api/cnpj/v1/:cnpj', ({ params: { cnpj } }) => {
    if (!hasCheckDigits(cnpj)) throw new Refusal(404, 'NAO_ENCONTRADO', `CNPJ ${cnpj} não encontrado.`);
    // Stored numbers may have punctuation, so only their digits are compared with the path.
    const own = everything.list(empresas).find((empresa) => onlyDigits(empresa.cnpj) === cnpj);
    // A company's own record has the number in the street.
    const [logradouro, numero = ''] = (own?.rua || 'Rua das Acácias, 120').split(/,\s*/);
    // The fallbacks with || also replace empty fields, while ?? replaces only missing ones. For an
    // unknown company the name comes from its first digit: 1 picks Avenida dos Jacarandás and
    // gives COMERCIAL JACARANDÁS LTDA.
    return {
      cnpj,
      razao_social: (own?.nome ?? `Comercial ${streets[Number(cnpj[0])]?.split(' ').at(-1)} Ltda`).toUpperCase(),
      nome_fantasia: own?.nome_fantasia ?? '',
      logradouro,
      numero,
      complemento: '',
      bairro: own?.bairro || 'Centro',
      municipio: (own?.cidade || 'Campinas').toUpperCase(),
      uf: own?.estado || 'SP',
      cep: own?.cep || '13010050',
      email: own?.email || null,
      ddd_telefone_1: '1932520100',
      descricao_situacao_cadastral: 'ATIVA',
    };
  });

  publicRoutes.get('/servicos-publicos/api/banks/v1', () =>
    banks.map(([code, name, fullName]) => ({ code, name, fullName })),
  );
};

/** Draws a small mark in the corner in place of the marketplace's panel. */
const ifoodWidget = `globalThis.iFoodWidget = {
  init({ merchantIds }) {
    const mark = document.createElement('div');
    mark.dataset.ifoodWidget = merchantIds.join();
    mark.textContent = 'iFood (teste)';
    mark.style = 'position:fixed;right:8px;bottom:8px;z-index:5;padding:2px 8px;font-size:11px;background:#fff;pointer-events:none';
    document.body.append(mark);
  },
};`;

/** Made up. The real list is unsorted too, and has clearing houses, which have no code. */
const banks: [number | null, string, string][] = [
  [12, 'BCO DO PLANALTO S.A.', 'Banco do Planalto S.A.'],
  [null, 'CÂMARA DE LIQUIDAÇÃO', 'Câmara Interbancária de Liquidação'],
  [58, 'BCO LITORAL S.A.', 'Banco Comercial do Litoral S.A.'],
  [115, 'CAIXA DAS VERTENTES', 'Caixa de Poupança das Vertentes'],
  [203, 'ÁGUA CLARA IP', 'Água Clara Instituição de Pagamento S.A.'],
  [347, 'BCO ARAUCÁRIA DO SUL', 'Banco Araucária do Sul S.A.'],
  [461, 'CCR VALE VERDE', 'Cooperativa de Crédito Rural Vale Verde'],
  [590, 'SERRA AZUL SCD', 'Serra Azul Sociedade de Crédito Direto S.A.'],
];

/** The last two digits with which each state's postal codes begin. */
const regions: [number, string][] = [
  [19, 'SP'],
  [28, 'RJ'],
  [29, 'ES'],
  [39, 'MG'],
  [48, 'BA'],
  [49, 'SE'],
  [56, 'PE'],
  [57, 'AL'],
  [58, 'PB'],
  [59, 'RN'],
  [63, 'CE'],
  [64, 'PI'],
  [65, 'MA'],
  [68, 'PA'],
  [69, 'AM'],
  [73, 'DF'],
  [76, 'GO'],
  [77, 'TO'],
  [78, 'MT'],
  [79, 'MS'],
  [87, 'PR'],
  [89, 'SC'],
  [99, 'RS'],
];

/**
 * The order matters: postal codes and invented company names pick a street by its index, so moving
 * one changes those answers.
 */
const streets = [
  'Rua das Acácias',
  'Avenida dos Jacarandás',
  'Rua das Paineiras',
  'Travessa do Ipê',
  'Rua dos Manacás',
  'Avenida do Mirante',
  'Rua da Estação',
  'Praça da Matriz',
  'Rua das Oliveiras',
  'Alameda dos Cedros',
];

/** The last two digits of a CNPJ follow from the others. */
function hasCheckDigits(cnpj: string): boolean {
  // Fourteen equal digits are refused up front; fourteen zeros would otherwise pass, since their
  // sum of 0 gives check digits of 0.
  if (!/^\d{14}$/.test(cnpj) || /^(\d)\1+$/.test(cnpj)) return false;
  return [12, 13].every((length) => {
    // The weights run from 2 at the right end up to 9 and then start again at 2. For the first
    // check digit they are 5, 4, 3, 2, 9, 8, 7, 6, 5, 4, 3, 2 from the left. The second round
    // covers 13 digits, the first check digit among them.
    const sum = [...cnpj.slice(0, length)].reduce(
      (total, digit, index) => total + Number(digit) * (((length - 1 - index) % 8) + 2),
      0,
    );
    // A remainder of 0 or 1 gives 0, otherwise 11 minus the remainder: a sum of 58 leaves 3 and
    // asks for 8.
    return Number(cnpj[length]) === (sum % 11 < 2 ? 0 : 11 - (sum % 11));
  });
}
