import { expect, test } from 'vitest';
import { mergedRows } from './merged-rows.ts';

test('rows that the user has touched stay, all others are as somebody else left them', () => {
  const rows = (text: string) => text.split(' ').map((row) => ({ id: row.slice(0, 1), quantidade: row.slice(1) }));
  const cases = [
    // read, typed, stored, together
    ['a1 b1', 'a1 b2', 'a1 b1 c1', 'a1 b2 c1'],
    ['a1 b1 c1', 'a1 b2 c1', 'a3', 'a3 b2'],
    ['a1 b1', 'a1', 'a1 b5', 'a1'],
    ['a1', 'a1 d1', 'a2 c1', 'a2 d1 c1'],
  ] as const;
  for (const [read, typed, stored, together] of cases) {
    expect(mergedRows(rows(read), rows(typed), rows(stored), ({ id }) => id)).toEqual(rows(together));
  }
});
