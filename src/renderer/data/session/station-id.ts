import { keepText, readKeptText } from '../browser-memory.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { newId } from '../new-id.ts';

const STATION_KEY = 'tolvarin_device_id';
/** Written by a login: stations older than the key above are known to the server by it. */
const LOGIN_DEVICE_KEY = 'deviceId';

/** Identifies this installation to the server, in every request and as the device of a login. */
export function getStationId(): string {
  if (typeof window === 'undefined') return '';
  const known = readKeptText('localStorage', STATION_KEY) || readKeptText('sessionStorage', STATION_KEY);
  return known || keep(readKeptText('localStorage', LOGIN_DEVICE_KEY) || newId());
}

/** The device by which the server knows the present login. */
export function getLoginDeviceId(): string | null {
  return localStorage.getItem(LOGIN_DEVICE_KEY);
}

/** The host outlives the browser's storage, so its copy wins. */
export async function syncStationIdToLocalConfig(): Promise<void> {
  const bridge = getDesktopBridge();
  if (!bridge) return;
  try {
    const stored = await bridge.getConfigLocal({ chave: STATION_KEY });
    if (stored) keep(stored);
    else await bridge.setConfigLocal({ chave: STATION_KEY, valor: getStationId() });
  } catch {
    // The browser's copy goes on serving.
  }
}

function keep(stationId: string): string {
  try {
    localStorage.setItem(STATION_KEY, stationId);
  } catch {
    keepText('sessionStorage', STATION_KEY, stationId);
  }
  return stationId;
}
