import type { WeightAnswer } from '../../../ipc/empresa-bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';

/** One reading of the desktop edition's scale, which takes 0.8 s. */
export async function readScaleWeight(): Promise<WeightAnswer> {
  const bridge = getDesktopBridge();
  if (!bridge?.lerPesoBalanca) return noReading('Disponível apenas no app desktop.');
  try {
    return await bridge.lerPesoBalanca();
  } catch (error) {
    return noReading((error instanceof Error && error.message) || 'Erro ao ler balança.');
  }
}

/** Kilograms to sell by; null when the weight has to be typed. */
export async function stableWeight(): Promise<number | null> {
  const { ok, stable, weight } = await readScaleWeight();
  return ok && stable && weight !== null && weight > 0 ? weight : null;
}

function noReading(error: string): WeightAnswer {
  return { ok: false, weight: null, stable: false, portName: null, error };
}
