/*
 * Checks reading and changing company data offline, through the API client and a local station.
 * The tests compare three things: the answer of a route, the rows stored and the changes queued
 * for the server. The last two also pass server answers to the mirror functions, to see how these
 * fit in with rows already stored.
 */
import { beforeEach, expect } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { selecionarEmpresa } from '../../session/company-choice.ts';
import { getCompanyId } from '../../session/session.ts';
import { mirrorBusinessHours, mirrorCompany, mirrorTipoCupom } from '../mirror/company.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

test('the company and its fiscal document are changed', async ({ station }) => {
  // The starting values differ from those chosen later, so each change can be seen.
  const loja = {
    id: 'loja',
    empresa_id: 'loja',
    nome: 'Loja',
    tipo_cupom: 'nao_fiscal',
    emite_nfse_venda_mista: false,
  };
  await station.save({ empresa: [loja] });

  const { data } = await apiClient.patch('/empresa/loja', { nome: 'Loja Nova' });
  expect(data).toMatchObject({ nome: 'Loja Nova', tipo_cupom: 'nao_fiscal' });
  // The id in the path must be that of a stored company; an unknown one is refused even with
  // nothing to change.
  await expect(apiClient.patch('/empresa/outra', {})).rejects.toThrow('Empresa nao encontrada no cache local.');

  const choose = (body: object) => apiClient.patch('/empresa/tipo-cupom', body);
  // The exact comparison shows that the answer holds just the message and the type, not the
  // mixed-sale flag.
  expect((await choose({ tipo_cupom: 'nfce', emite_nfse_venda_mista: true })).data).toEqual({
    mensagem: 'Tipo de cupom salvo offline.',
    tipo_cupom: 'nfce',
  });
  // The flag is not sent this time, and the stored row below still has it on.
  await choose({ tipo_cupom: 'sat' });
  // The type must match to the letter: capitals are not converted.
  await expect(choose({ tipo_cupom: 'NFCE' })).rejects.toThrow('Tipo de cupom invalido.');

  expect(await station.rows('empresa')).toMatchObject([
    { id: 'loja', nome: 'Loja Nova', tipo_cupom: 'sat', emite_nfse_venda_mista: 1 },
  ]);
  // Each accepted change is queued separately and in order, with just the fields sent. The two
  // refused ones leave nothing behind.
  expect((await station.queued()).map(({ tipo, payload }) => [tipo, payload])).toEqual([
    ['empresa_editar', { id: 'loja', nome: 'Loja Nova' }],
    ['empresa_tipo_cupom', { tipo_cupom: 'nfce', emite_nfse_venda_mista: true }],
    ['empresa_tipo_cupom', { tipo_cupom: 'sat' }],
  ]);
});

test('one register for the company waits until the staff have closed theirs', async ({ station }) => {
  // The hour is a single digit placed after a 1, so 1 means 11:00 and 2 means 12:00.
  const turn = (tipo: string, hour: number) => {
    const criado_em = `2026-03-10T1${hour}:00:00Z`;
    return { id: `${tipo}-${hour}`, empresa_id: 'loja', colaborador_id: 'rafael', tipo, criado_em };
  };
  // An opening without a later closing is what makes Rafael's register count as open.
  await station.save({
    empresa: [{ id: 'loja', empresa_id: 'loja', modo_caixa: 'colaborador' }],
    colaboradores: [{ id: 'rafael', empresa_id: 'loja', nome: 'Rafael' }],
    movimentos_caixa: [turn('abertura', 1)],
  });
  const change = () => apiClient.patch('/empresa/loja', { nome: 'Loja Nova', modo_caixa: 'empresa' });
  // The request also holds a new name, but it is refused as a whole: the queue checked below has
  // only the changes from the second try.
  await expect(change()).rejects.toThrow('Feche antes o caixa de Rafael');
  // The opening is saved again under the same id, and the closing an hour later ends the shift.
  await station.save({ movimentos_caixa: [turn('abertura', 1), turn('fechamento', 2)] });
  expect((await change()).data).toMatchObject({ modo_caixa: 'empresa' });
  // Should the server refuse the mode, it still takes the name.
  expect((await station.queued()).map(({ payload }) => payload)).toEqual([
    { id: 'loja', nome: 'Loja Nova' },
    { id: 'loja', modo_caixa: 'empresa' },
  ]);
});

// Three kinds of value must stay apart: false, zero and null. A screen could not tell a rule
// switched off from one never chosen if they were merged.
test('a rule that is off reads as off, and one that was never set stays unset', async ({ station }) => {
  const rules = { permitir_venda_estoque_zerado: false, mostrar_sku_orcamento: true, juros_dia_percentual: 0.033 };
  const unset = { componentes_produto_pdv: null, multa_percentual: null };
  await station.save({ empresa: [{ id: 'loja', empresa_id: 'loja', ...rules, ...unset }] });
  // Zero days of grace is a real setting and must come back as 0, not as unset.
  await apiClient.patch('/empresa/loja', { dias_carencia_atraso: 0 });

  expect((await apiClient.get('/empresa')).data).toMatchObject([{ ...rules, ...unset, dias_carencia_atraso: 0 }]);
});

test("the user finds all their companies, and nobody else's", async ({ station }) => {
  // Two companies share an owner and the third belongs to someone else, so the list has to go by
  // usuario_id and not by the company in use.
  await station.save({
    empresa: [
      { id: 'loja', empresa_id: 'loja', nome: 'Loja', usuario_id: 'dono' },
      { id: 'bar', empresa_id: 'bar', nome: 'Bar', usuario_id: 'dono' },
      { id: 'alheia', empresa_id: 'alheia', nome: 'Alheia', usuario_id: 'outro' },
    ],
  });
  expect((await apiClient.get('/empresa')).data).toMatchObject([{ id: 'loja' }, { id: 'bar' }]);
  // Being listed is not enough to switch to a company. The refusal must also leave the current
  // choice as it was.
  await expect(selecionarEmpresa('bar')).rejects.toThrow('ainda não foi carregada neste computador');
  expect(getCompanyId()).toBe('loja');
});

test('a company opens at the usual hours until it sets its own', async ({ station }) => {
  const read = async () => (await apiClient.get('/empresa/horarios-funcionamento')).data;
  // No hours are stored yet, so this is the built-in week, from segunda to domingo.
  const usual = await read();
  expect(usual).toHaveLength(7);
  expect(usual[6]).toEqual({ dia_semana: 'domingo', abertura: '08:00', fechamento: '18:00', fechado: false });

  const save = (body: object) => apiClient.post('/empresa/horarios-funcionamento', body);
  const { data: monday } = await save({ dia_semana: 'segunda', abertura: '09:00', fechamento: '17:00' });
  // The name differs in a space and a capital but means the same day, so the first row is changed
  // and no second one appears.
  await save({ dia_semana: ' Segunda', fechado: true });
  await expect(save({ dia_semana: ' ' })).rejects.toThrow('dia_semana obrigatorio.');
  const { id, criado_em } = monday;
  // Once one day is stored the usual week is gone: just that day is listed, with its first id and
  // creation time. The hours were not sent again and are now null.
  expect(await read()).toMatchObject([{ id, criado_em, dia_semana: 'segunda', abertura: null, fechado: true }]);
  expect(await station.queued()).toMatchObject([
    { tipo: 'empresa_horario_editar', referencia_id: id, payload: { abertura: '09:00', offline_id: id } },
    { tipo: 'empresa_horario_editar', referencia_id: id, payload: { dia_semana: ' Segunda' } },
  ]);

  // The server's row has another id for the same day, so both are stored. Reading must give one
  // entry, with the server's hours.
  const fromServer = { ...monday, id: 'do-servidor', abertura: '10:00' };
  await mirrorBusinessHours({ ...answerAt(station), response: fromServer });
  expect(await read()).toMatchObject([{ id: 'do-servidor', abertura: '10:00' }]);
});

test('what the server answers about companies is kept', async ({ station }) => {
  const companies = ['loja', 'filial'].map((id) => ({ id, empresa_id: id, nome: id, tipo_cupom: 'sat' }));
  await station.save({ empresa: companies });

  // The answer names a company other than the one in use, and it lacks tipo_cupom, which has to
  // keep its stored value.
  const response = { id: 'filial', nome: 'Filial Nova', horarios_funcionamento: [{ dia_semana: 'segunda' }] };
  await mirrorCompany({ ...answerAt(station), response });
  // The server's answer is empty here, so the type comes from the payload. It applies to the
  // station's company and leaves the branch at 'sat'.
  await mirrorTipoCupom({ ...answerAt(station), response: {}, payload: { tipo_cupom: 'nfse' } });
  expect(await station.rows('empresa')).toMatchObject([
    { id: 'loja', nome: 'loja', tipo_cupom: 'nfse' },
    { id: 'filial', nome: 'Filial Nova', tipo_cupom: 'sat' },
  ]);
});

/**
 * Gives the fields that every mirror function receives; a test spreads them first and then sets
 * the response or payload it needs.
 */
function answerAt({ bridge, companyId }: OfflineStation) {
  return { bridge, companyId, response: {}, payload: {}, path: '', isReplay: false };
}
