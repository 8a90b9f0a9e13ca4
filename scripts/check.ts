import { provideChromium } from './chromium.ts';
import { check, finish } from './steps.ts';

provideChromium();
finish(await check());
