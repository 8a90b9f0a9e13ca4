import { expect, test } from 'vitest';
import { buildNetworkPrintPayload } from './escpos-payload.ts';
import type { ThermalSegment } from './thermal-segment.ts';

const START = '1b40 1b3322 1d2100 1b6100 1b4500';
const END = '1b3322 1d2100 1b4500 1b6100 1b6404 1d5601';
const ok: ThermalSegment = { t: 'l', v: 'OK' };

test.each<[string, ThermalSegment[], string]>([
  ['a receipt line', [{ t: 'LS', v: 'sale' }, ok], '1b3326 1b4501 4f4b0d0a0d0a'],
  [
    'plain text',
    [{ t: 'LS', v: 'normal' }, { t: 'a', v: 'C' }, { t: 'E', v: 1 }, ok, { t: 'E', v: 0 }],
    '1b3322 1b4500 1b6101 1b4501 4f4b0d0a 1b4500',
  ],
  [
    'a receipt, bold up to its divider',
    [{ t: 'LS', v: 'preparo' }, { t: 'E', v: 0 }, { t: 'b' }, { t: 'd', v: '--' }, { t: 'E', v: 1 }],
    '1b3326 1b4501 0d0a 1d2100 1b4500 2d2d0d0a0d0a 1b4501',
  ],
  [
    'sizes and alignments',
    [
      { t: 'S', v: 'M' },
      { t: 'S', v: 'L' },
      { t: 'S', v: 'XL' },
      { t: 'S', v: 'XXL' },
      { t: 'S', v: 'N' },
      { t: 'a', v: 'R' },
      { t: 'a', v: 'L' },
    ],
    '1d2101 1d2111 1d2122 1d2133 1d2100 1b6102 1b6100',
  ],
  [
    'a QR code',
    [{ t: 'Q', v: 'a|b' }],
    '1d286b0400 31413200 1d286b0300 314304 1d286b0300 314531 1d286b0600 315030617c62 1d286b0300 315130',
  ],
])('%s', (_case, segments, bytes) => {
  expect(buildNetworkPrintPayload({ segments }).toString('hex')).toBe(`${START}${bytes}${END}`.replaceAll(' ', ''));
});

test('a QR code longer than 255 bytes carries its length in two', () => {
  const code = buildNetworkPrintPayload({ segments: [{ t: 'Q', v: 'x'.repeat(300) }] }).toString('hex');
  expect(code).toContain(`1d286b2f01315030${'78'.repeat(300)}1d286b`);
});

test.each([
  [undefined, 1],
  [0, 1],
  ['duas', 1],
  ['2', 2],
  [25, 20],
])('copies %j print %i jobs', (copies, jobs) => {
  expect(buildNetworkPrintPayload({ segments: [ok], copies })).toHaveLength(36 * jobs);
  expect(buildNetworkPrintPayload({ segments: [], copies })).toHaveLength(0);
});
