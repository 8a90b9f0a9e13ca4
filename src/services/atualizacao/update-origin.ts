import type { UpdateCheckResult } from 'electron-updater';
import type { UpdateFeeds } from './update-feeds.ts';
import type { Updater } from './updater.ts';
import type { LogUpdater } from './updater-log.ts';

export interface UpdateOrigin {
  /** Looks for an update in the feed in use, and once more in the fallback when the first feed fails. */
  verificar(): Promise<UpdateCheckResult | null>;
}

/** Starts on the first feed; from the first failed check or download on, the fallback serves until the host quits. */
export function criarOrigemAtualizacao(
  updater: Updater,
  { principal, reserva, log }: UpdateFeeds & { log: LogUpdater },
): UpdateOrigin {
  let usesReserva = false;
  updater.setFeedURL(principal);
  updater.on('error', switchToReserva);

  function switchToReserva(): void {
    if (usesReserva) return;
    updater.setFeedURL(reserva);
    usesReserva = true;
    log('[updater] origem das atualizacoes:', `reserva (${reserva})`);
  }

  async function check(): Promise<UpdateCheckResult | null> {
    const result = await updater.checkForUpdates();
    // The updater reports a failed download through its error event as well.
    result?.downloadPromise?.catch(() => {});
    return result;
  }

  return {
    async verificar() {
      // The error event of a failed check switches the feed before the check itself rejects.
      const usedReserva = usesReserva;
      try {
        return await check();
      } catch (error) {
        if (usedReserva) throw error;
        log('[updater] servidor falhou, tentando a reserva:', (error as Error).message);
        switchToReserva();
        return check();
      }
    },
  };
}
