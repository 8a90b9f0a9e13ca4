import { expect, test } from 'vitest';
import type { NoteKind } from '../nota-fiscal-record.ts';
import { notesThatStay } from './notes-that-stay.ts';

test.each<[NoteKind[], string | null]>([
  [[], null],
  [
    ['nfce'],
    'A NFC-e continua valendo. Para cancelá-la também, use "Cancelar venda"; fora do prazo, emita a nota de devolução em Relatórios, Fiscal.',
  ],
  [['nfse'], 'A NFS-e continua valendo. Para cancelá-la também, use "Cancelar venda".'],
  [
    ['nfe', 'nfse'],
    'As notas NF-e e NFS-e continuam valendo. Para cancelá-las também, use "Cancelar venda"; fora do prazo, emita a nota de devolução em Relatórios, Fiscal.',
  ],
])('a refund of a sale with %j', (authorized, text) => {
  expect(notesThatStay(authorized)).toBe(text);
});
