import { isOfflineMode } from '../../data/offline-mode.ts';
import { fieldsWhere } from '../../shell/form/changed-fields.ts';

type Stored<Body> = { [Field in keyof Body]?: unknown };

/**
 * What a tab sends: what its user changed, and the defaults that it shows for what nobody has stored. Somebody may have done
 * so since the tab was read, so the record is read again; a station that can't ask the server sends none.
 */
export async function withShownDefaults<Body extends object>(
  changes: Partial<Body>,
  shown: Body,
  known: Stored<Body> | undefined,
  readAgain: () => Promise<Stored<Body> | null | undefined>,
): Promise<Partial<Body>> {
  const unsetIn = (record: Stored<Body> | null | undefined) =>
    fieldsWhere(shown, (name) => isUnset(record?.[name]) && !isUnset(shown[name]));
  if (isOfflineMode() || Object.keys(unsetIn(known)).length === 0) return changes;
  return { ...unsetIn(await readAgain()), ...changes };
}

const isUnset = (value: unknown) => value === undefined || value === null || value === '';
