import { check, finish } from './steps.ts';

finish(await check());
