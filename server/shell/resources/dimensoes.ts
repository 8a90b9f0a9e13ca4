/*
 * Answers the list of states without their cities, and the cities of one state filtered by name.
 */
import type { Resource } from '../../frame/resource.ts';
import { plainText } from '../../frame/tables.ts';
import { estados } from '../records/lugares.ts';

export const dimensoesResource: Resource = ({ routes }) => {
  routes.get('/dimensoes/estados', () => estados.map(({ cidades, ...estado }) => estado));

  routes.get('/dimensoes/cidades', ({ query: { estado_uf, busca } }) => {
    // An unknown or absent state gives an empty list, not an error.
    const cidades = estados.find(({ codigo_uf }) => codigo_uf === estado_uf?.toUpperCase())?.cidades ?? [];
    return cidades.filter(({ nome }) => plainText(nome).includes(plainText(busca)));
  });
};
