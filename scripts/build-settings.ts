const PREFIX = 'TOLVARIN_BUILD_';

/** Writes the build's own settings into the bundles, where src/settings.ts reads them. */
export function buildSettings(environment: NodeJS.ProcessEnv): Record<string, string> {
  const given = Object.entries(environment).filter(([name, value]) => name.startsWith(PREFIX) && value);
  const values = Object.fromEntries(given.map(([name, value]) => [name.slice(PREFIX.length), value]));
  return { 'globalThis.tolvarinBuild': JSON.stringify(values) };
}
