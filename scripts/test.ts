import { build } from 'vite';
import { provideChromium } from './chromium.ts';
import { browserTests, check, finish, sum } from './steps.ts';

process.env.CHROMIUM_PATH = provideChromium();
const checked = await check();
await build({ logLevel: 'warn' });
finish(sum([checked, await browserTests()]));
