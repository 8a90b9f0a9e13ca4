import { getConfigLocal, setConfigLocal } from '../controllers/sync/config-local.ts';
import type { ShellWindow } from './shell/desktop-shell.ts';

const ZOOM_CONFIG_KEY = 'zoom_level';
const ZOOM_STEP = 0.5;
const ZOOM_MIN = -4;
const ZOOM_MAX = 6;

/** Gives the window the zoom of its last run, and the gesture and keys that change it. */
export function configurarZoom(window: ShellWindow): void {
  let level = obterZoomSalvo();
  window.setZoomLevel(level);

  const change = (next: number) => {
    level = next;
    window.setZoomLevel(level);
    salvarZoom(level);
  };
  const zoomIn = () => change(Math.min(ZOOM_MAX, level + ZOOM_STEP));
  const zoomOut = () => change(Math.max(ZOOM_MIN, level - ZOOM_STEP));
  const keys: Record<string, () => void> = { '+': zoomIn, '=': zoomIn, '-': zoomOut, '0': () => change(0) };

  window.onZoomGesture((direction) => (direction === 'in' ? zoomIn() : zoomOut()));
  window.onControlKeys(Object.keys(keys), (key) => keys[key]?.());
}

export function obterZoomSalvo(): number {
  try {
    const level = Number(getConfigLocal({ chave: ZOOM_CONFIG_KEY }));
    return Number.isFinite(level) ? level : 0;
  } catch {
    return 0;
  }
}

/** A level that can't be stored still holds for this run. */
export function salvarZoom(level: number): void {
  try {
    setConfigLocal({ chave: ZOOM_CONFIG_KEY, valor: level });
  } catch {}
}
