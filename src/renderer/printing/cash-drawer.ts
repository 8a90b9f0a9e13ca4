/*
 * Turns the stored settings of the `balcao` printer into an address and hands it to the desktop
 * bridge. What goes wrong on the way becomes an answer with `ok: false` and a text for the user.
 */
import type { DeviceAnswer } from '../../ipc/empresa-bridge.ts';
import { buscarConfigImpressao } from '../data/company/impressao.ts';
import type { PrinterConfigMap } from '../data/company/impressao-record.ts';
import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { normalizeErrorText } from './print-result.ts';

/** Opens the drawer that hangs on the counter's printer. */
export async function kickCashDrawer(): Promise<DeviceAnswer> {
  const bridge = getDesktopBridge();
  if (!bridge?.abrirGaveta) return failed('Abertura de gaveta disponível apenas no aplicativo desktop.');
  try {
    const { balcao }: Partial<PrinterConfigMap> = await buscarConfigImpressao();
    if (!balcao) return failed('Impressora de balcão não configurada. Configure em Configurações > Impressão.');
    // The `await` keeps a rejection of the bridge inside this `try`; without it the caller would
    // get the rejection instead of an answer.
    return await bridge.abrirGaveta({
      modoConexao: balcao.modo_conexao || 'sistema',
      host: balcao.host ?? null,
      porta: balcao.porta ?? null,
      printerName: balcao.impressora_nome ?? null,
      portaDispositivo: balcao.porta_dispositivo ?? null,
    });
  } catch (failure) {
    return failed(normalizeErrorText(failure) ?? 'Erro ao abrir gaveta.');
  }
}

function failed(error: string): DeviceAnswer {
  return { ok: false, error };
}
