import { expect, test } from 'vitest';
import type { Colaborador } from '../colaborador-record.ts';
import { permissionGroups } from './access/permission-groups.ts';
import { checkWorkingWeek, withWork, workingWeekOf } from './hours/working-week.ts';
import { staffAddressText } from './profile/staff-address.ts';
import { checkStaffData, missingBlockTime, staffDataFormOf } from './profile/staff-data-form.ts';

const member: Colaborador = { id: '1', nome: 'Davi', email: 'davi@exemplo.com.br', url_imagem_perfil: '' };

test.each<[Partial<Colaborador>, string]>([
  [{ cidade: 'Campinas', estado: 'SP', cep: '13010000' }, 'Campinas-SP, 13010-000'],
  [{ rua: 'Rua A, 1', bairro: 'Centro', estado: 'SP' }, 'Rua A, 1, Centro, SP'],
  [{}, ''],
])('the address of %o', (fields, text) => {
  expect(staffAddressText({ ...member, ...fields })).toBe(text);
});

test.each([
  [{ email: 'davi rocha@exemplo.com' }, 'E-mail inválido.'],
  [{ cep: '13010-0' }, 'CEP inválido.'],
  [{ email: '', cep: '-' }, undefined],
])('contact data with %o', (changes, message) => {
  const { errors } = checkStaffData({ ...staffDataFormOf(member), ...changes });
  expect(Object.values(errors).find(Boolean)).toBe(message);
});

test('only a blocked member without a block time gets one', () => {
  const now = new Date('2026-03-01T12:00:00Z');
  expect(missingBlockTime(member, now)).toEqual({});
  expect(missingBlockTime({ ...member, bloqueado: true, data_bloqueio: '2026-01-01' }, now)).toEqual({});
  expect(missingBlockTime({ ...member, bloqueado: true }, now)).toEqual({ data_bloqueio: now.toISOString() });
});

test('a week is saved with all its days, without times on a day off', () => {
  const stored = { dia_semana: 'segunda', entrada: '8:00:00', saida: '17:00', intervalo_inicio: null } as never;
  const week = workingWeekOf([stored]);
  expect(week.segunda).toMatchObject({ ativo: true, entrada: '08:00', intervalo_inicio: '' });
  expect(withWork(withWork(week.segunda, false), true)).toMatchObject({ entrada: '08:00', saida: '18:00' });

  const { body } = checkWorkingWeek(week);
  const none = { entrada: null, saida: null, intervalo_inicio: null, intervalo_fim: null };
  expect(body[0]).toMatchObject({ dia_semana: 'segunda', ativo: true, saida: '17:00', intervalo_fim: null });
  expect(body[6]).toEqual({ dia_semana: 'domingo', ativo: false, ...none });
});

test('permissions are grouped by menu, and a search for a menu finds its whole group', () => {
  const permissions = [
    { id: '1', descricao: 'Vender', menu: 'vendas' },
    { id: '2', descricao: 'Estornar', menu: 'vendas' },
    { id: '3', descricao: 'Ver avisos', menu: ' ' },
  ];
  const names = (search: string) =>
    permissionGroups(permissions, search).map(({ name, permissions: found }) => [name, found.map(({ id }) => id)]);
  expect(names('')).toEqual([
    ['Geral', ['3']],
    ['Vendas', ['2', '1']],
  ]);
  expect(names(' VENDAS ')).toEqual([['Vendas', ['2', '1']]]);
});
