import { ifoodDomain, ifoodWidgetAddress, serverOrigin } from '../../../../settings.ts';

/** What the marketplace's script puts into the page. */
interface IfoodWidget {
  init?: (options: { widgetId: string; merchantIds: string[] }) => void;
  destroy?: () => void;
  unmount?: () => void;
  close?: () => void;
  hide?: () => void;
}

declare global {
  var iFoodWidget: IfoodWidget | undefined;
}

export const WIDGET_SCRIPT_ID = 'ifood-widget-script';

/** The marketplace's widget may stay on no page but the delivery panel. Every first load of the system carries this file. */
export function removeIfoodWidget(): void {
  if (typeof document === 'undefined') return;
  for (const end of ['destroy', 'unmount', 'close', 'hide'] as const) {
    try {
      globalThis.iFoodWidget?.[end]?.();
    } catch {
      // What it leaves behind is removed below.
    }
  }
  for (const part of widgetParts()) part.remove();
  delete globalThis.iFoodWidget;
}

/** What the script has put into the page, and the script itself. */
export const widgetParts = () => document.querySelectorAll(partsSelector);

/** The script's host; its folder where that host is our own server, whose frames stay. */
const widgetSource = ifoodWidgetAddress.startsWith(`${serverOrigin}/`)
  ? new URL('.', ifoodWidgetAddress).pathname
  : new URL(ifoodWidgetAddress).host;

const partsSelector = [
  `#${WIDGET_SCRIPT_ID}`,
  `iframe[src*="${widgetSource}"]`,
  `iframe[src*="${ifoodDomain}"]`,
  '[data-ifood-widget]',
  'div[id*="ifood"]',
  'div[class*="ifood"]',
  'button[id*="ifood"]',
  'button[class*="ifood"]',
].join(', ');
