/*
 * Checks for application updates on a timer and on request, and asks for a restart once one is
 * downloaded. setupAutoUpdater must run first: until it sets the updater and its feed chooser,
 * checks and installs only answer that the app isn't installed. From then on the updater's events
 * write into one progress object, and each answer carries a copy of it. Periodic failures go to
 * the log, while a manual check also returns its failure to the caller.
 */
import type { DesktopUpdateState, UpdateAnswer } from '../../ipc/host-bridge.ts';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import { followUpdateEvents, type UpdateProgress } from './update-events.ts';
import type { UpdateFeeds } from './update-feeds.ts';
import { criarOrigemAtualizacao, type UpdateOrigin } from './update-origin.ts';
import type { Updater } from './updater.ts';
import type { LogUpdater } from './updater-log.ts';

const ONLY_INSTALLED = 'Atualizacao automatica disponivel apenas no app instalado.';
const SECOND_CHECK_MS = 5_000;
const CHECK_EVERY_MS = 30 * 60_000;
/** Lets the answer reach the page before the host quits. */
const BEFORE_QUIT_MS = 150;

/** Keeps the installed Tolvarin up to date. In a development run every call only says that it can't. */
export function createDesktopUpdates(
  shell: DesktopShell,
  { feeds, loadUpdater, logUpdater }: { feeds: UpdateFeeds; loadUpdater: () => Updater; logUpdater: LogUpdater },
) {
  const progress: UpdateProgress = {
    checking: false,
    available: false,
    downloading: false,
    downloaded: false,
    progressPercent: 0,
    latestVersion: null,
    error: null,
    lastCheckedAt: null,
  };
  // Stays null in a development run, so it doubles as the test for whether updating is possible.
  let running: { updater: Updater; origin: UpdateOrigin } | null = null;
  const offeredVersions = new Set<string | null>();

  function setupAutoUpdater(): void {
    if (!shell.installed) return;
    const updater = loadUpdater();
    updater.autoDownload = true;
    updater.autoInstallOnAppQuit = true;
    // Has to be set before the first checkPeriodically below, which would otherwise reject with
    // ONLY_INSTALLED.
    running = { updater, origin: criarOrigemAtualizacao(updater, { ...feeds, log: logUpdater }) };
    followUpdateEvents(updater, { getDesktopUpdateState, setDesktopUpdateState }, logUpdater);
    // Registered after followUpdateEvents because listeners run in order of registration:
    // offerRestart needs the latestVersion that the other listener has just recorded.
    updater.on('update-downloaded', () => void offerRestart(updater));
    checkPeriodically();
    setTimeout(checkPeriodically, SECOND_CHECK_MS);
    setInterval(checkPeriodically, CHECK_EVERY_MS);
  }

  function checkPeriodically(): void {
    verificarAtualizacaoComReserva().catch((error: Error) =>
      logUpdater('[updater] falha no checkForUpdates:', error.message),
    );
  }

  async function verificarAtualizacaoComReserva() {
    if (!running) throw new Error(ONLY_INSTALLED);
    return running.origin.verificar();
  }

  /** Every later check reports the downloaded update again, but who chose "Depois" is not asked twice. */
  async function offerRestart(updater: Updater): Promise<void> {
    if (offeredVersions.has(progress.latestVersion)) return;
    // Marked before the dialog is awaited, so a second report of the same version can't open
    // another dialog while the first is still up.
    offeredVersions.add(progress.latestVersion);
    const choice = await shell.showMessage({
      title: 'Atualizacao disponivel',
      message: 'Uma nova versao do Tolvarin foi baixada e sera instalada ao fechar o aplicativo.',
      buttons: ['Reiniciar agora', 'Depois'],
      defaultId: 0,
      cancelId: 1,
    });
    if (choice === 0) updater.quitAndInstall();
  }

  async function checkForDesktopUpdates(): Promise<UpdateAnswer> {
    if (!running) return answer(ONLY_INSTALLED);
    try {
      await verificarAtualizacaoComReserva();
      return answer(null);
    } catch (error) {
      const { message } = error as Error;
      // Recorded before answering, because answer copies the progress and its status has to show
      // this failure.
      setDesktopUpdateState({ checking: false, downloading: false, error: message, lastCheckedAt: Date.now() });
      logUpdater('[updater] falha no checkForUpdates manual:', message);
      return answer(message);
    }
  }

  function installDesktopUpdate(): UpdateAnswer {
    if (!running) return answer(ONLY_INSTALLED);
    if (!progress.downloaded) return answer('Nenhuma atualizacao pronta para instalar no momento.');
    const { updater } = running;
    setTimeout(() => updater.quitAndInstall(), BEFORE_QUIT_MS);
    return answer(null);
  }

  function answer(error: string | null): UpdateAnswer {
    return { ok: error === null, error, status: getDesktopUpdateState() };
  }

  function getDesktopUpdateState(): DesktopUpdateState {
    // Builds a new object on each call, so a caller that changes it leaves progress untouched.
    return { supported: shell.installed, currentVersion: shell.version, ...progress };
  }

  function setDesktopUpdateState(fields: Partial<UpdateProgress>): void {
    Object.assign(progress, fields);
  }

  return {
    setupAutoUpdater,
    verificarAtualizacaoComReserva,
    checkForDesktopUpdates,
    installDesktopUpdate,
    getDesktopUpdateState,
  };
}
