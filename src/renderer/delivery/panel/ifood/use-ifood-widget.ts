import { useEffect } from 'react';
import { useLocation } from 'wouter';
import { ifoodWidgetAddress } from '../../../../settings.ts';
import { obterWidgetConfigIfood } from '../../../settings/ifood/integracao-ifood.ts';
import { comparablePath } from '../../../shell/routing/route-path.ts';
import { removeIfoodWidget, WIDGET_SCRIPT_ID, widgetParts } from './remove-ifood-widget.ts';

/** The marketplace's own widget stands in the page while the panel is open. Nothing waits for it, and no failure is told. */
export function useIfoodWidget(): void {
  // The panel stays on the screen while the next page loads, and its widget is gone by then.
  const isLeaving = comparablePath(useLocation()[0]) !== '/delivery';
  useEffect(() => {
    if (isLeaving) return;
    let isOpen = true;
    const bar = new MutationObserver(keepBarFree);
    bar.observe(document.body, { childList: true });
    void start(() => isOpen);
    return () => {
      isOpen = false;
      bar.disconnect();
      removeIfoodWidget();
    };
  }, [isLeaving]);
}

/** The widget chooses its own corner of the window, and a phone has its menu there. */
function keepBarFree(): void {
  for (const part of widgetParts()) {
    if (getComputedStyle(part).position === 'fixed') part.classList.add('max-md:mb-nav');
  }
}

async function start(isOpen: () => boolean): Promise<void> {
  const config = await obterWidgetConfigIfood().catch(() => null);
  if (!isOpen() || !config?.ativo || !config.widgetId || !config.merchantId) return;
  const options = { widgetId: config.widgetId, merchantIds: [config.merchantId] };
  if (document.getElementById(WIDGET_SCRIPT_ID)) return globalThis.iFoodWidget?.init?.(options);

  // The script runs beside the user's login: its address comes from the build, never from an answer.
  const script = document.createElement('script');
  script.id = WIDGET_SCRIPT_ID;
  script.async = true;
  script.src = ifoodWidgetAddress;
  script.addEventListener('load', () => {
    if (isOpen()) globalThis.iFoodWidget?.init?.(options);
    // Taken out of the page, a script still runs once it arrives. By then the panel may be open again, with another one.
    else if (!document.getElementById(WIDGET_SCRIPT_ID)) removeIfoodWidget();
  });
  script.addEventListener('error', () => script.remove());
  document.head.append(script);
}
