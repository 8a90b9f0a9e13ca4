import { expect, test } from 'vitest';
import type { ModoCaixa } from './caixa-scope.ts';
import { registersToClose } from './open-registers.ts';

const staff: Record<string, object> = {
  rafael: { nome: 'Rafael' },
  ana: { nome: 'Ana', bloqueado: 1 },
  leo: { nome: 'Léo', excluido: true },
};

test.each<[ModoCaixa, (string | null)[], string]>([
  ['empresa', [null, 'rafael'], 'Feche antes o caixa da empresa:'],
  ['colaborador', [null, 'rafael', 'ana', 'leo'], 'Feche antes o caixa do proprietário e o de Rafael:'],
  ['colaborador', ['ana', 'leo'], ''],
])('in the mode "%s", of the open registers of %j those are to be closed that can be', (modo, whose, request) => {
  const rows = whose.map((colaborador_id) => ({ colaborador_id, tipo: 'abertura', criado_em: '2026-03-10T11:00:00Z' }));
  expect(registersToClose(rows, modo, (id) => staff[id]).split(' o modo')[0]).toBe(request);
});
