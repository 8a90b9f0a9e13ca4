import type { StoredValue } from './dynamic-columns.ts';
import type { TableColumn } from './table-columns.ts';

/** What a column that needs a value gets from a row without one. Null when nothing fits; the database then refuses the row. */
export function valueWhenMissing({ name, defaultText }: TableColumn): StoredValue {
  return declaredDefault(defaultText) ?? defaultByName(name);
}

function declaredDefault(text: string | null): StoredValue {
  if (!text) return null;
  if (text.toUpperCase() === 'CURRENT_TIMESTAMP') return new Date().toISOString();
  if (/^'.*'$|^".*"$/s.test(text)) return text.slice(1, -1);
  if (/^-?\d+$/.test(text)) return BigInt(text);
  if (/^-?\d+\.\d+$/.test(text)) return Number(text);
  return text;
}

function defaultByName(column: string): StoredValue {
  if (['criado_em', 'atualizado_em', 'capturado_em'].includes(column)) return new Date().toISOString();
  if (column === 'ativo') return 1n;
  if (column === 'excluido') return 0n;
  return null;
}
