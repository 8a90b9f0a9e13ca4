/*
 * Fetches a complete installer, checks it, opens it and then quits the host. The download goes to
 * the temp folder and is opened only if the check that came with its version accepts it. One
 * progress object is shared by all steps and copied into each answer, so the page can follow the
 * percentage. The answer is returned before the installer opens, which means that a failure to
 * open it reaches only the log.
 */
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { DesktopForceReinstallState, ForceReinstallAnswer } from '../../ipc/host-bridge.ts';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import type { CheckedInstaller } from './installer-check.ts';
import { baixarComReserva, getForceReinstallInstallerUrls, saveDownload } from './installer-download.ts';
import type { UpdateFeeds } from './update-feeds.ts';
import type { LogUpdater } from './updater-log.ts';

/** Lets the answer reach the page before the host quits. */
const BEFORE_OPENING_MS = 150;

interface Reinstall {
  feeds: UpdateFeeds;
  findInstaller: () => Promise<CheckedInstaller>;
  logUpdater: LogUpdater;
}

/** Downloads a whole installer, though nothing may be new, and hands the machine over to it. */
export function createForceReinstall(shell: DesktopShell, { feeds, findInstaller, logUpdater }: Reinstall) {
  const progress = { downloading: false, progressPercent: 0, error: null as string | null };

  async function forcarReinstalacaoVersaoAtual(): Promise<ForceReinstallAnswer> {
    if (!shell.installed) return answer('Disponivel apenas no aplicativo instalado.');
    if (progress.downloading) return answer('Ja existe um download de reinstalacao em andamento.');
    // Set before the first await, so a second call made meanwhile is turned away by the test
    // above. Success and failure both clear it again, which lets a failed attempt be repeated.
    setForceReinstallState({ downloading: true, progressPercent: 0, error: null });
    try {
      const installer = await downloadInstaller();
      logUpdater('[reinstall] instalador baixado, iniciando execucao:', installer);
      setForceReinstallState({ downloading: false, progressPercent: 100 });
      setTimeout(() => void openInstaller(installer), BEFORE_OPENING_MS);
      return answer(null);
    } catch (error) {
      const { message } = error as Error;
      logUpdater('[reinstall] erro ao forcar reinstalacao:', message);
      setForceReinstallState({ downloading: false, progressPercent: 0, error: message });
      return answer(message);
    }
  }

  async function downloadInstaller(): Promise<string> {
    // A failed lookup gets the general message from refuseInstaller. Download errors on the next
    // lines aren't caught here and reach the page in their own words.
    const { version, isGenuine } = await findInstaller().catch(refuseInstaller);
    const path = join(shell.folders.temp, `Tolvarin-Reinstalar-${version}.exe`);
    const response = await baixarComReserva(getForceReinstallInstallerUrls(feeds, version), logUpdater);
    await saveDownload(response, path, (progressPercent) => setForceReinstallState({ progressPercent }));
    try {
      // This text ends up in the log only, since refuseInstaller replaces it for the page.
      if (!(await isGenuine(path))) throw new Error(`${path} nao e o publicado.`);
      return path;
    } catch (error) {
      // Reached when the check says no and also when it throws, so no unverified copy stays
      // behind. With force, a file that is already gone raises no error.
      await rm(path, { force: true });
      return refuseInstaller(error as Error);
    }
  }

  function refuseInstaller({ message }: Error): never {
    logUpdater('[reinstall] falha ao verificar instalador:', message);
    throw new Error('Nao foi possivel verificar o instalador desta versao.');
  }

  async function openInstaller(path: string): Promise<void> {
    const failure = await shell.openPath(path);
    // The host keeps running when the installer didn't open, so the user isn't left with neither
    // program.
    if (failure) logUpdater('[reinstall] falha ao abrir instalador:', failure);
    else shell.quit();
  }

  function answer(error: string | null): ForceReinstallAnswer {
    return { ok: error === null, error, status: getDesktopForceReinstallState() };
  }

  function getDesktopForceReinstallState(): DesktopForceReinstallState {
    return { supported: shell.installed, currentVersion: shell.version, ...progress };
  }

  function setForceReinstallState(fields: Partial<typeof progress>): void {
    Object.assign(progress, fields);
  }

  return { forcarReinstalacaoVersaoAtual, getDesktopForceReinstallState };
}
