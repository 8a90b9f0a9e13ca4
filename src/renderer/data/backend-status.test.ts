import { expect, test } from 'vitest';
import { getBackendStatus, markBackendOnline, recordHealthResult, subscribeBackendStatus } from './backend-status.ts';

test('screens hear of the first check, and then only of a change', () => {
  const heard: boolean[] = [];
  subscribeBackendStatus(() => heard.push(getBackendStatus().isBackendOnline));
  for (const succeeded of [true, true, false, true, false, false, false, true]) recordHealthResult(succeeded);
  markBackendOnline();
  expect(heard).toEqual([true, false, true]);
});
