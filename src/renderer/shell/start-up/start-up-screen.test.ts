import { expect, test } from 'vitest';
import { type StartUp, type StartUpScreen, startUpScreen } from './start-up-screen.ts';

const staff: StartUp = { reached: null, isCheckingOfflineSession: false, companies: null, isWaitLong: false };
const owner: StartUp = { ...staff, companies: 'pending' };

test.each<[string, StartUp, StartUpScreen]>([
  ['staff', staff, 'main'],
  ['a login that waits for its check', { ...staff, isCheckingOfflineSession: true }, 'checking-session'],
  ['an owner at first', owner, 'empty'],
  ['an owner whose companies take long', { ...owner, isWaitLong: true }, 'loading'],
  ['an owner with companies', { ...owner, companies: 'some' }, 'main'],
  ['an owner without companies', { ...owner, companies: 'none' }, 'onboarding'],
  ['an owner without the server', { ...owner, companies: 'failed' }, 'no-connection'],
  [
    'a sale in progress when the server goes away',
    { ...staff, reached: 'main', isCheckingOfflineSession: true },
    'main',
  ],
  ['a sale in progress when the server is back', { ...owner, reached: 'main', isWaitLong: true }, 'main'],
  ['a sale in progress when the companies fail', { ...owner, reached: 'main', companies: 'failed' }, 'main'],
  ['an onboarding whose company exists by now', { ...owner, reached: 'onboarding', companies: 'some' }, 'onboarding'],
  [
    'an onboarding without the server',
    { ...staff, reached: 'onboarding', isCheckingOfflineSession: true },
    'onboarding',
  ],
])('%s', (_who, startUp, screen) => {
  expect(startUpScreen(startUp)).toBe(screen);
});
