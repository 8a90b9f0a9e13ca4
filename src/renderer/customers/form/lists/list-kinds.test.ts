import { expect, test } from 'vitest';
import { addressList, withCepAddress } from '../addresses/address-list.ts';
import { dependantList } from '../dependants/dependant-list.ts';
import { vehicleList } from '../vehicles/vehicle-list.ts';
import type { ListKind } from './list-kind.ts';
import { withPending } from './pending-entries.ts';

function cardText<Values>(kind: ListKind<Values>, values: Partial<Values>): string {
  const { title, badge, lines } = kind.cardOf({ ...kind.valuesOf(), ...values });
  return [title, badge, ...lines].filter(Boolean).join(' | ');
}

test.each([
  [cardText(addressList, { endereco: 'Rua Um' }), 'Rua Um | Sem bairro/cidade/estado'],
  [
    cardText(addressList, { endereco: 'Rua Um', numero: '7', principal: 1, estado: 'SP', complemento: 'Fundos' }),
    'Rua Um, 7 | Principal | SP | Complemento: Fundos',
  ],
  [cardText(dependantList, { nome: 'Bia' }), 'Bia | Sem CPF/data de nascimento informados'],
  [
    cardText(dependantList, { nome: 'Bia', cpf: '900.100.605-10', data_nascimento: '2015-03-01T00:00:00.000Z' }),
    'Bia | CPF: 900.100.605-10 · Nascimento: 01/03/2015',
  ],
  [cardText(vehicleList, { nome: 'Perua', cor: 'Azul', km: 0, ano: 0 }), 'Perua | Cor: Azul · 0 km'],
])('a card reads "%s"', (text, expected) => {
  expect(text).toBe(expected);
});

test('only one pending address is the main one, and an edited one keeps its place', () => {
  const address = (id: string, principal: boolean) => ({ ...addressList.valuesOf(), id, principal });
  const pending = [address('temp-1', false), address('temp-2', true)];
  expect(withPending(addressList, pending, address('temp-1', true))).toEqual([
    address('temp-1', true),
    address('temp-2', false),
  ]);
  expect(withPending(addressList, pending, address('temp-3', false))).toEqual([...pending, address('temp-3', false)]);
});

test('a postal code fills what it knows, and only its own address', () => {
  const typed = { ...addressList.valuesOf(), cep: '97200000', endereco: 'Rua Um', cidade: 'Campinas' };
  const found = { cep: '97200000', endereco: '', bairro: '', cidade: 'Restinga Sêca', estado: 'RS' };
  expect(withCepAddress(typed, found)).toEqual({ ...typed, cidade: 'Restinga Sêca', estado: 'RS' });
  expect(withCepAddress(typed, { ...found, cep: '01310101' })).toEqual(typed);
});
