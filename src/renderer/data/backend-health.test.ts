import { expect, test } from 'vitest';
import { healthAfter, reachable } from './backend-health.ts';

const offline = { ...reachable, isBackendOnline: false };

test.each([
  { name: 'one lost check changes nothing', from: reachable, checks: ['0 fails'], online: [true] },
  { name: 'two in a row take it offline', from: reachable, checks: ['0 fails', '5 fails'], online: [true, false] },
  {
    name: 'a success in between starts the count again',
    from: reachable,
    checks: ['0 fails', '5 answers', '10 fails'],
    online: [true, true, true],
  },
  {
    name: 'fifteen seconds of success bring it back',
    from: offline,
    checks: ['0 answers', '5 answers', '10 answers', '15 answers'],
    online: [false, false, false, true],
  },
  {
    name: 'a failure in between starts the fifteen seconds again',
    from: offline,
    checks: ['0 answers', '10 answers', '12 fails', '15 answers', '25 answers', '30 answers'],
    online: [false, false, false, false, false, true],
  },
])('$name', ({ from, checks, online }) => {
  let health = from;
  const seen = checks.map((check) => {
    const [second, result] = check.split(' ');
    health = healthAfter(health, result === 'answers', Number(second) * 1000);
    return health.isBackendOnline;
  });
  expect(seen).toEqual(online);
});
