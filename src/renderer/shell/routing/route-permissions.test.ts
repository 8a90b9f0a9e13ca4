import { expect, test } from 'vitest';
import type { StoredUser } from '../../data/session/session.ts';
import { routeAccess } from './route-permissions.ts';

const owner = { id: '1', nome: 'Rita', papel: 'proprietario' };
const cashier = { id: '2', nome: 'Bianca', papel: 'colaborador' };
const withoutEarnings = { ...cashier, liberar_carteira: false };
const support = { id: '3', nome: 'Suporte', papel: 'superadmin' };

test.each<[string, StoredUser, ReturnType<typeof routeAccess>]>([
  ['/', cashier, 'open'],
  ['/pos', cashier, 'open'],
  ['/lembretes', cashier, 'open'],
  ['/produtos', cashier, { codes: ['produtos:listar'] }],
  ['/produtos', owner, { codes: ['produtos:listar'] }],
  ['/produtos', support, 'open'],
  ['/caixa', cashier, { codes: ['caixa:abertura'] }],
  ['/configuracoes/empresa', owner, 'open'],
  ['/configuracoes/empresa', cashier, { codes: ['configuracoes:empresa'] }],
  ['/patrimonio', cashier, 'denied'],
  ['/Patrimonio/', cashier, 'denied'],
  ['/colaboradores/novo', cashier, 'denied'],
  ['/colaboradores/12', cashier, 'denied'],
  ['/colaboradores/12/', cashier, 'denied'],
  ['/colaboradores/12', owner, 'open'],
  ['/meus-recebimentos', owner, 'denied'],
  ['/meus-recebimentos', cashier, 'open'],
  ['/meus-recebimentos/', withoutEarnings, 'home'],
])('%s for %o: %o', (path, user, access) => {
  expect(routeAccess(path, user)).toEqual(access);
});
