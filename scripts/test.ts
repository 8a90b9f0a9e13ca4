import { existsSync } from 'node:fs';
import { build } from 'vite';
import { provideChromium } from './chromium.ts';
import { commandArguments } from './command-arguments.ts';
import { browserTests, check, finish, logicTests, type Outcome, sum } from './steps.ts';
import { logicFolders, testAreas } from './test-areas.ts';

// npm test [-- area…]
const { areas } = commandArguments(testAreas());
provideChromium();
finish(sum(await (areas.length > 0 ? testSome(areas) : testEverything())));

async function testEverything(): Promise<Outcome[]> {
  const [checked] = await Promise.all([check(), build({ logLevel: 'warn' })]);
  return [checked, await browserTests()];
}

/** In a build folder of their own, so that several areas can be tested at once. */
async function testSome(areas: string[]): Promise<Outcome[]> {
  process.env.TOLVARIN_DIST ||= `dist/areas/${areas.join('+')}`;
  const flows = areas.map((area) => `e2e/${area}/`).filter(existsSync);
  const logic = logicTests(areas.flatMap(logicFolders));
  if (flows.length === 0) return [await logic];

  await build({ logLevel: 'warn' });
  return [await logic, await browserTests(flows)];
}
