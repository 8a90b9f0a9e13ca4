import { build } from 'vite';
import { requireChromium } from './chromium.ts';
import { browserTests, check, finish, sum } from './steps.ts';

process.env.CHROMIUM_PATH = requireChromium();
const checked = await check();
await build({ logLevel: 'warn' });
finish(sum([checked, await browserTests()]));
