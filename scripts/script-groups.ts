import { resolve } from 'node:path';
import { normalizePath } from 'vite';

interface ModuleGraph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null;
}

const starts = ['start-guest-pages.tsx', 'delivery/storefront/page/storefront-page.tsx'].map((file) =>
  normalizePath(resolve(import.meta.dirname, '../src/renderer', file)),
);
const ICONS = /[\\/]lucide-react[\\/].*[\\/]icons[\\/]/;
const OWN_FOLDER = /[\\/]renderer[\\/]delivery[\\/]/;
const SMALLEST_ICON_SCRIPT = 3000;

/**
 * How the interface is cut into scripts. Customers come over slow lines, where each further file costs time: what their pages
 * have in common with the rest of the system is one script, and icons that are used together are another.
 */
export function scriptGroups() {
  let shared: ReadonlySet<string> | undefined;
  return [
    {
      debugName: 'guest',
      name(id: string, graph: ModuleGraph) {
        shared ??= modulesFrom(starts, graph);
        return shared.has(id) && !ICONS.test(id) && !OWN_FOLDER.test(id) ? 'guest' : null;
      },
    },
    {
      name: 'icons',
      test: ICONS,
      minShareCount: 2,
      entriesAware: true,
      entriesAwareMergeThreshold: SMALLEST_ICON_SCRIPT,
    },
  ];
}

/** Without what they load later. */
function modulesFrom(first: readonly string[], graph: ModuleGraph): ReadonlySet<string> {
  const missing = first.find((id) => !graph.getModuleInfo(id));
  if (missing) throw new Error(`The customers' pages no longer start with ${missing}.`);

  const found = new Set(first);
  // A set also goes through what is added on the way.
  for (const id of found) for (const imported of graph.getModuleInfo(id)?.importedIds ?? []) found.add(imported);
  return found;
}
