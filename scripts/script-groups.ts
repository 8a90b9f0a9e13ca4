import { resolve } from 'node:path';
import { normalizePath } from 'vite';

interface ModuleGraph {
  getModuleInfo(id: string): { importedIds: readonly string[]; dynamicallyImportedIds: readonly string[] } | null;
}

const renderer = (file: string) => normalizePath(resolve(import.meta.dirname, '../src/renderer', file));
const entry = renderer('main.tsx');
const guestPages = ['start-guest-pages.tsx', 'delivery/storefront/page/storefront-page.tsx'].map(renderer);
const ICONS = /[\\/]lucide-react[\\/].*[\\/]icons[\\/]/;
const OWN_FOLDERS = /[\\/]renderer[\\/](delivery|products)[\\/]/;
const SMALLEST_ICON_SCRIPT = 1200;

/**
 * How the interface is cut into scripts. Customers come over slow lines, where each further file costs time: what their pages
 * have in common with the rest of the system is one script, and icons that are used together are another. What the entry needs
 * stands apart from both, so that it runs before they have come, and asks for the opened page beside them. What many screens
 * behind the login share, and no customers' page ever loads, is one script too.
 */
export function scriptGroups() {
  let first: ReadonlySet<string> | undefined;
  let shared: ReadonlySet<string> | undefined;
  let seenByCustomers: ReadonlySet<string> | undefined;
  return [
    {
      debugName: 'entry',
      name(id: string, graph: ModuleGraph) {
        first ??= modulesFrom([entry], graph);
        return first.has(id) && id !== entry ? 'entry' : null;
      },
    },
    {
      debugName: 'guest',
      name(id: string, graph: ModuleGraph) {
        shared ??= modulesFrom(guestPages, graph);
        return shared.has(id) && !ICONS.test(id) && !OWN_FOLDERS.test(id) ? 'guest' : null;
      },
    },
    {
      debugName: 'screens',
      minShareCount: 8,
      includeDependenciesRecursively: false,
      name(id: string, graph: ModuleGraph) {
        seenByCustomers ??= modulesFrom([renderer('start-guest-pages.tsx')], graph, 'with what they load later');
        return seenByCustomers.has(id) || ICONS.test(id) ? null : 'screens';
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

/** The bundler names a script that several others share after all of them, also those that its page never loads. */
export function scriptFileName({ name }: { name: string }): string {
  return `assets/${name.replace(/~.*/, '')}-[hash].js`;
}

const NEEDED_BY_FIRST_TAP = /[\\/](storefront-sheets\.tsx|focus-return\.ts)$/;

/**
 * Begins a script whose functions Chrome is to compile while it loads. It would compile each as it is called, and the first
 * product that a store's customer taps would open later than the others.
 */
export function scriptBanner({ moduleIds }: { moduleIds: readonly string[] }): string {
  return moduleIds.some((id) => NEEDED_BY_FIRST_TAP.test(id)) ? '//# allFunctionsCalledOnLoad' : '';
}

function modulesFrom(
  first: readonly string[],
  graph: ModuleGraph,
  extent?: 'with what they load later',
): ReadonlySet<string> {
  const missing = first.find((id) => !graph.getModuleInfo(id));
  if (missing) throw new Error(`The interface no longer starts with ${missing}.`);

  const found = new Set(first);
  // A set also goes through what is added on the way.
  for (const id of found) {
    const { importedIds = [], dynamicallyImportedIds = [] } = graph.getModuleInfo(id) ?? {};
    for (const imported of importedIds) found.add(imported);
    if (extent) for (const imported of dynamicallyImportedIds) found.add(imported);
  }
  return found;
}
