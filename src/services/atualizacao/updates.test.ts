/*
 * Exercises updating and forced reinstall from end to end, with electron-updater's real Windows
 * updater talking to a local HTTP server. The published map decides what the server answers, so
 * tests change it, even between two checks, to bring out a version or break a feed. Each test gets
 * its own temp folder, server and shell from beforeEach, then calls openTolvarin, which reads
 * those shared variables. Only the timers, the shell, the signature reader and quitAndInstall are
 * faked.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, request, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import library from 'electron-updater';
import network from 'electron-updater/out/electronHttpExecutor.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import type { FileSignature } from './file-signature.ts';
import { createUpdates, type Updates } from './updates.ts';

/**
 * Served as the installer's content; publish computes the checksum from this same text.
 */
const PROGRAM = 'o instalador inteiro, como foi publicado';

/** What the two feed folders answer, by path: a file, or the status of a failure. */
let published: Record<string, string | number>;
let server: Server;
let folder: string;
let feeds: { principal: string; reserva: string };
let shell: ReturnType<typeof installedShell>;

beforeEach(async () => {
  // Date stays real. waitFor moves the faked clock on at each try, which is how the 150 ms delays
  // before quitting run out.
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] });
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-updates-'));
  shell = installedShell();
  published = {};
  server = createServer(({ url = '' }, response) => {
    // The query is cut off before the lookup, so an address that carries one still finds its file.
    // A path that nobody published answers 404.
    const answer = published[url.split('?')[0] ?? ''] ?? 404;
    response.statusCode = typeof answer === 'number' ? answer : 200;
    response.end(typeof answer === 'number' ? undefined : answer);
  });
  // Port 0 lets the system pick a free one, so the addresses below can be built only once the
  // server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  feeds = { principal: `${origin}/downloads/`, reserva: `${origin}/storage/` };
});

afterEach(async () => {
  server.close();
  // close only stops new connections; those kept alive would hold the server open.
  server.closeAllConnections();
  rmSync(folder, { recursive: true });
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a new version is downloaded, offered once and installed on request', async () => {
  publish('downloads', '1.3.0');
  const { updates, updater } = openTolvarin();
  // Spied on before setup, which starts the first check at once. The recorded promise is awaited
  // further down.
  const download = vi.spyOn(updater, 'downloadUpdate');
  updates.setupAutoUpdater();
  // Setup has only just begun its check, so nothing is downloaded yet and the install is refused.
  expect(updates.installDesktopUpdate()).toMatchObject({ ok: false, error: expect.stringMatching(/^Nenhuma/) });
  await downloaded(updates);
  expect(updates.getDesktopUpdateState()).toMatchObject({ latestVersion: '1.3.0', progressPercent: 100, error: null });

  // The updater reports a download a moment before it is through with it, and begins no other until then.
  await download.mock.results[0]?.value;
  expect(await updates.checkForDesktopUpdates()).toMatchObject({ ok: true, status: { available: true } });
  await downloaded(updates);
  // Version 1.3.0 has now been reported twice, but the dialog was answered with "Depois" the first
  // time and doesn't come back.
  expect(shell.showMessage).toHaveBeenCalledOnce();

  expect(updates.installDesktopUpdate()).toMatchObject({ ok: true, error: null });
  // The quit waits on a timer, so it can't have happened right after the answer.
  expect(updater.quitAndInstall).not.toHaveBeenCalled();
  await eventually(() => expect(updater.quitAndInstall).toHaveBeenCalledOnce());
});

test('"Reiniciar agora" installs at once', async () => {
  // 0 is the position of "Reiniciar agora" among the dialog's buttons.
  shell.showMessage.mockResolvedValue(0);
  publish('downloads', '1.3.0');
  const { updates, updater } = openTolvarin();
  updates.setupAutoUpdater();
  await eventually(() => expect(updater.quitAndInstall).toHaveBeenCalledOnce());
});

test('it looks for updates at the start, 5 seconds later and then every 30 minutes', () => {
  const { updates, updater } = openTolvarin();
  const check = vi.spyOn(updater, 'checkForUpdates').mockResolvedValue(null);
  updates.setupAutoUpdater();
  // Each number is a step from the one before, which puts the clock at 0, 5,000, 1,800,000 and
  // 3,600,000 ms. The calls can be counted without awaiting because each check reaches
  // checkForUpdates synchronously.
  const checks = [0, 5_000, 30 * 60_000 - 5_000, 30 * 60_000].map((later) => {
    vi.advanceTimersByTime(later);
    return check.mock.calls.length;
  });
  expect(checks).toEqual([1, 2, 3, 4]);
});

test('when the server fails, the same check asks the object storage, which then serves until the end of the run', async () => {
  published['/downloads/latest.yml'] = 500;
  publish('storage', '1.2.0');
  const { updates } = openTolvarin();
  updates.setupAutoUpdater();
  // Storage holds the running version, so the check succeeds with nothing to install and reports
  // 1.2.0 as the latest.
  expect(await updates.checkForDesktopUpdates()).toMatchObject({ ok: true, status: { latestVersion: '1.2.0' } });
  expect(readLog()).toContain(`[updater] origem das atualizacoes: reserva (${feeds.reserva})\n`);

  // The first folder works again and has something newer; still getting 1.2.0 shows that it isn't
  // asked any more.
  publish('downloads', '1.3.0');
  expect(await updates.checkForDesktopUpdates()).toMatchObject({ ok: true, status: { latestVersion: '1.2.0' } });
  // With the fallback already in use there is no second attempt, so its own 503 comes back.
  published['/storage/latest.yml'] = 503;
  const failed = await updates.checkForDesktopUpdates();
  expect(failed).toMatchObject({ ok: false, error: expect.stringContaining('503'), status: { checking: false } });
  expect(failed.status.error).toBe(failed.error);
});

test('a damaged update is never installed, and the next check takes it from the object storage', async () => {
  publish('downloads', '1.3.0');
  // latest.yml still carries the checksum of the full text, so this content can't match it.
  published['/downloads/Tolvarin-Setup-1.3.0-x64.exe'] = 'metade';
  publish('storage', '1.3.0');
  const { updates } = openTolvarin();
  updates.setupAutoUpdater();
  // Here the check itself succeeded and the download failed later. The error event alone records
  // the message and switches the feed.
  await eventually(() => expect(updates.getDesktopUpdateState().error).toMatch(/sha512/));
  expect(updates.getDesktopUpdateState()).toMatchObject({ downloading: false, downloaded: false });

  await updates.checkForDesktopUpdates();
  await downloaded(updates);
  expect(updates.getDesktopUpdateState().error).toBeNull();
});

const ours: FileSignature = { status: 'Valid', publisher: 'CN=Tolvarin, O=Tolvarin, C=BR' };
const unsigned: FileSignature = { status: 'NotSigned', publisher: null };

// In each case, program is the signature of the running program, installer that of the downloaded
// file, latest the version in the storage feed, and opens the version expected to start, or false
// for a refusal. The running version is 1.2.0. With 1.3.0 out, a signed build still reinstalls
// 1.2.0, while an unsigned one takes 1.3.0, the only version whose checksum the feed has.
test.each<
  [
    string,
    { program: FileSignature; installer: FileSignature; latest: string; content?: string; opens: string | false },
  ]
>([
  ['unsigned build, published file', { program: unsigned, installer: unsigned, latest: '1.2.0', opens: '1.2.0' }],
  ['unsigned build, changed file', { program: unsigned, installer: ours, latest: '1.2.0', content: 'x', opens: false }],
  ['unsigned build, newer version out', { program: unsigned, installer: unsigned, latest: '1.3.0', opens: '1.3.0' }],
  ['own publisher', { program: ours, installer: ours, latest: '1.3.0', opens: '1.2.0' }],
  ['other publisher', { program: ours, installer: { ...ours, publisher: 'CN=X' }, latest: '1.2.0', opens: false }],
  [
    'broken signature',
    { program: ours, installer: { ...ours, status: 'HashMismatch' }, latest: '1.2.0', opens: false },
  ],
  ['signature removed', { program: ours, installer: unsigned, latest: '1.2.0', opens: false }],
])('forced reinstall, %s', async (_case, { program, installer, latest, content = PROGRAM, opens }) => {
  publish('storage', latest);
  // Written after publish, so that it replaces the 1.2.0 installer when latest is 1.2.0 too. The
  // checksum in latest.yml stays that of PROGRAM, which makes the content 'x' a changed file.
  published['/storage/Tolvarin-Setup-1.2.0-x64.exe'] = content;
  // The path tells the two signatures apart: execPath is the running program, and anything else is
  // the download.
  const { updates } = openTolvarin(async (path) => (path === process.execPath ? program : installer));
  updates.setupAutoUpdater();

  // Not awaited yet, so the next call arrives while this one is still downloading.
  const reinstall = updates.forcarReinstalacaoVersaoAtual();
  expect(await updates.forcarReinstalacaoVersaoAtual()).toMatchObject({ error: expect.stringMatching(/^Ja existe/) });
  const answer = await reinstall;
  const copy = join(folder, `Tolvarin-Reinstalar-${opens || '1.2.0'}.exe`);
  if (opens) {
    expect(answer).toMatchObject({ ok: true, error: null, status: { downloading: false, progressPercent: 100 } });
    await eventually(() => expect(shell.quit).toHaveBeenCalledOnce());
    expect(shell.openPath.mock.calls).toEqual([[copy]]);
    expect(readFileSync(copy, 'utf8')).toBe(PROGRAM);
  } else {
    const error = 'Nao foi possivel verificar o instalador desta versao.';
    expect(answer).toMatchObject({ ok: false, error, status: { downloading: false, progressPercent: 0, error } });
    // A refused installer must not stay in the temp folder.
    expect(existsSync(copy)).toBe(false);
  }
});

test('an installer that is published nowhere says so, and may be tried again', async () => {
  const { updates } = openTolvarin(async () => ours);
  const missing = { ok: false, error: 'Nao foi possivel baixar o instalador desta versao (HTTP 404).' };
  // Both folders answer 404, and the message comes from the last one tried.
  expect(await updates.forcarReinstalacaoVersaoAtual()).toMatchObject(missing);
  published['/downloads/Tolvarin-Setup-1.2.0-x64.exe'] = PROGRAM;
  shell.openPath.mockResolvedValue('Acesso negado');
  // The answer is ok because the installer is opened only afterwards. The failure then shows in
  // the log, and the host doesn't quit.
  expect(await updates.forcarReinstalacaoVersaoAtual()).toMatchObject({ ok: true });
  await eventually(() => expect(readLog()).toContain('[reinstall] falha ao abrir instalador: Acesso negado'));
  expect(shell.quit).not.toHaveBeenCalled();
});

test('a development run never updates itself', async () => {
  shell.installed = false;
  const { updates } = openTolvarin();
  updates.setupAutoUpdater();
  const automatic = 'Atualizacao automatica disponivel apenas no app instalado.';
  expect(await updates.checkForDesktopUpdates()).toMatchObject({ error: automatic, status: { supported: false } });
  expect(updates.installDesktopUpdate()).toMatchObject({ ok: false, error: automatic });
  expect(await updates.forcarReinstalacaoVersaoAtual()).toMatchObject({
    error: 'Disponivel apenas no aplicativo instalado.',
    status: { supported: false, currentVersion: '1.2.0' },
  });
  // The log function prints to the console even when not installed, so silence means that no
  // update event was logged.
  expect(console.log).not.toHaveBeenCalled();
});

/** Puts a version into one of the feed folders. */
function publish(feed: 'downloads' | 'storage', version: string): void {
  // Must agree with installerName, or the forced reinstall would ask for a file that isn't there.
  const installer = `Tolvarin-Setup-${version}-x64.exe`;
  // Base64 is the form in which latest.yml gives the checksum and in which the installer check
  // compares it.
  const sha512 = createHash('sha512').update(PROGRAM).digest('base64');
  published[`/${feed}/latest.yml`] = `version: ${version}\nfiles:\n  - url: ${installer}\n    sha512: ${sha512}\n`;
  published[`/${feed}/${installer}`] = PROGRAM;
}

/**
 * Reads the current folder, so beforeEach has to create that first. The dialog answers 1,
 * "Depois", unless a test says otherwise.
 */
function installedShell() {
  return {
    installed: true,
    version: '1.2.0',
    folders: { userData: folder, temp: folder, app: folder, resources: folder },
    showMessage: vi.fn<DesktopShell['showMessage']>(async () => 1),
    openPath: vi.fn<DesktopShell['openPath']>(async () => ''),
    quit: vi.fn<DesktopShell['quit']>(),
  };
}

function openTolvarin(readSignature: (path: string) => Promise<FileSignature> = async () => unsigned) {
  const updater = windowsUpdater();
  const updates = createUpdates(shell as Partial<DesktopShell> as DesktopShell, {
    feeds,
    loadUpdater: () => updater,
    readSignature,
  });
  return { updates, updater };
}

/** The updater that Windows gets, on Node's network in place of Electron's. */
function windowsUpdater() {
  // Names the updater's cache folder, which lies under the temp folder and is deleted with it
  // after the test.
  writeFileSync(join(folder, 'app-update.yml'), 'updaterCacheDirName: baixadas');
  const updater = new library.NsisUpdater(null, {
    version: shell.version,
    name: 'tolvarin',
    isPackaged: true,
    appUpdateConfigPath: join(folder, 'app-update.yml'),
    userDataPath: folder,
    baseCachePath: folder,
    whenReady: async () => {},
    relaunch: () => {},
    quit: () => {},
    onQuit: () => {},
  });
  updater.logger = null;
  // Makes the updater fetch the whole installer, since the server has no block maps to compare
  // with.
  updater.disableDifferentialDownload = true;
  const _testOnlyOptions = { platform: 'win32' };
  const httpExecutor = Object.assign(new network.ElectronHttpExecutor(), { createRequest: request });
  // quitAndInstall is replaced so that no installer starts and its calls can be counted.
  return Object.assign(updater, { httpExecutor, _testOnlyOptions, quitAndInstall: vi.fn() });
}

/** Gives a busy machine time, but ends before the faked clock, which goes on meanwhile, reaches the second check. */
function eventually(assertion: () => void): Promise<void> {
  return vi.waitFor(assertion, { timeout: 4000 });
}

async function downloaded(updates: Updates): Promise<void> {
  await eventually(() => expect(updates.getDesktopUpdateState().downloaded).toBe(true));
}

function readLog(): string {
  // Throws while nothing has been logged yet; inside eventually that just counts as a failed try.
  return readFileSync(join(folder, 'updater.log'), 'utf8');
}
