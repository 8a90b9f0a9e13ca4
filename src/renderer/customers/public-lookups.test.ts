import { afterEach, expect, test, vi } from 'vitest';
import { lookupCep } from './lookup-cep.ts';
import { lookupCnpj } from './lookup-cnpj.ts';

afterEach(() => vi.restoreAllMocks());

/** What the public service answers; a status of 0 is no answer. */
function answering(status: number, body = '') {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  return vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () =>
      status ? new Response(body, { status }) : Promise.reject(new TypeError('offline')),
    );
}

test.each([
  [0, '', 'Não foi possível consultar o CEP. Verifique sua conexão.'],
  [503, '', 'Serviço de CEP temporariamente indisponível.'],
  [200, '<html>', 'Serviço de CEP temporariamente indisponível.'],
  [200, '{"erro":"true"}', 'CEP não encontrado.'],
])('a postal code answered with %i %s fails', async (status, body, message) => {
  answering(status, body);
  await expect(lookupCep('01310-100')).rejects.toThrow(message);
});

test('a postal code of seven digits is not asked for', async () => {
  const asked = answering(200, '{}');
  await expect(lookupCep('0131010')).rejects.toThrow('CEP deve ter 8 dígitos.');
  expect(asked).not.toHaveBeenCalled();
});

test.each([
  [0, '', 'Nao foi possivel consultar o CNPJ. Verifique se esta correto.'],
  [200, '{}', 'Nao foi possivel consultar o CNPJ. Verifique se esta correto.'],
  [404, '', 'CNPJ nao encontrado na Receita Federal. Verifique se o numero esta correto.'],
  [429, '', 'Muitas requisicoes. Aguarde alguns segundos e tente novamente.'],
  [502, '', 'Servico da Receita Federal temporariamente indisponivel.'],
  [400, '', 'Erro ao buscar dados do CNPJ. Tente novamente.'],
])('a CNPJ answered with %i %s fails', async (status, body, message) => {
  answering(status, body);
  await expect(lookupCnpj('12.345.678/0001-95')).rejects.toThrow(message);
});

test('a company without a registered name goes by its trade name', async () => {
  const asked = answering(
    200,
    '{"cnpj":"12345678000195","razao_social":"","nome_fantasia":"Mercado","ddd_telefone_1":"1932520100"}',
  );
  expect(await lookupCnpj('12.345.678/0001-95')).toMatchObject({
    cnpj: '12.345.678/0001-95',
    razao_social: 'Mercado',
    telefone: '1932520100',
    inscricao_estadual: null,
  });
  expect(String(asked.mock.calls[0]?.[0])).toMatch(/\/api\/cnpj\/v1\/12345678000195$/);
});
