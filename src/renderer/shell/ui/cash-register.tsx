import { createLucideIcon } from 'lucide-react';

/** Tolvarin's mark, drawn to stand among the other icons. */
export const CashRegister = createLucideIcon({
  name: 'cash-register',
  size: 24,
  node: [
    ['rect', { x: '6', y: '2.75', width: '8', height: '3.25', rx: '1', key: 'display' }],
    ['path', { d: 'M10 6v2.5', key: 'neck' }],
    ['path', { d: 'm4.5 14.5 1.3-4.5a2 2 0 0 1 1.9-1.5h8.6a2 2 0 0 1 1.9 1.5l1.3 4.5', key: 'body' }],
    ['rect', { x: '3', y: '14.5', width: '18', height: '6.75', rx: '1.75', key: 'drawer' }],
    ['path', { d: 'M10 17.9h4', key: 'handle' }],
    ['path', { d: 'M8.75 11.5h.01', key: 'left-key' }],
    ['path', { d: 'M12 11.5h.01', key: 'middle-key' }],
    ['path', { d: 'M15.25 11.5h.01', key: 'right-key' }],
  ],
});
