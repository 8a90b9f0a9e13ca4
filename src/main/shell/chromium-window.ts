import { join } from 'node:path';
import type { BrowserContext, CDPSession, Page } from 'playwright-core';
import { ChromiumZoom } from './chromium-zoom.ts';
import type { ShellWindow } from './desktop-shell.ts';

declare global {
  /** How a page reports to `ChromiumWindow`. */
  function tolvarinWindow(event: 'key' | 'zoom' | 'open' | 'leave', detail: string): void;
}

/** Chromium shows its one window from the start, with the title and icon of the page. */
export class ChromiumWindow implements ShellWindow {
  readonly #context: BrowserContext;
  readonly #page: Page;
  readonly #devtools: CDPSession;
  readonly #headless: boolean;
  readonly #zoom: ChromiumZoom;
  #controlKeys: readonly string[] = [];
  #open: (address: string) => void = () => {};
  #navigate: (address: string) => boolean = () => true;
  #zoomGesture: (direction: 'in' | 'out') => void = () => {};
  #controlKey: (key: string) => void = () => {};

  static async attach(
    context: BrowserContext,
    page: Page,
    { headless, downloads }: { headless: boolean; downloads: string },
  ): Promise<ChromiumWindow> {
    const devtools = await context.newCDPSession(page);
    const window = new ChromiumWindow(context, page, devtools, await ChromiumZoom.attach(devtools), headless);
    page.on('download', (download) => {
      const path = join(downloads, download.suggestedFilename());
      download.saveAs(path).catch((error: Error) => console.error('O arquivo não foi salvo:', error.message));
    });
    // Without a listener Playwright itself answers the browser's question about typed work, and the window closes.
    if (!headless) page.on('dialog', () => {});
    await window.#guardNavigation();
    await context.exposeBinding('tolvarinWindow', (_source, event, detail) => window.#hear(event, detail));
    return window;
  }

  private constructor(
    context: BrowserContext,
    page: Page,
    devtools: CDPSession,
    zoom: ChromiumZoom,
    headless: boolean,
  ) {
    this.#context = context;
    this.#page = page;
    this.#devtools = devtools;
    this.#headless = headless;
    this.#zoom = zoom;
  }

  async load(address: string): Promise<void> {
    await this.#context.addInitScript(watchPage, this.#controlKeys);
    await this.#zoom.fit();
    await this.#page.goto(address);
  }

  onReadyToShow(listener: () => void): void {
    this.#page.once('domcontentloaded', listener);
  }

  onOpenRequest(listener: (address: string) => void): void {
    this.#open = listener;
  }

  onNavigate(listener: (address: string) => boolean): void {
    this.#navigate = listener;
  }

  onZoomGesture(listener: (direction: 'in' | 'out') => void): void {
    this.#zoomGesture = listener;
  }

  onControlKeys(keys: readonly string[], listener: (key: string) => void): void {
    this.#controlKeys = keys;
    this.#controlKey = listener;
  }

  setZoomLevel(level: number): void {
    this.#zoom.set(level);
  }

  resize(width: number, height: number): void {
    void this.#setBounds({ width, height });
  }

  show(): void {
    void this.#page.bringToFront();
  }

  maximize(): void {
    void this.#setBounds({ windowState: 'maximized' });
  }

  async restoreAndFocus(): Promise<void> {
    const { bounds } = await this.#devtools.send('Browser.getWindowForTarget');
    if (bounds.windowState === 'minimized') await this.#setBounds({ windowState: 'normal' });
    await this.#page.bringToFront();
  }

  async openDeveloperTools(): Promise<void> {
    if (this.#headless) return;
    const { targetInfo } = await this.#devtools.send('Target.getTargetInfo');
    const browser = await this.#context.browser()?.newBrowserCDPSession();
    // Too new for the types. Older versions refuse it; F12 opens the tools there.
    await browser?.send('Target.openDevTools' as 'Target.activateTarget', targetInfo).catch(() => {});
  }

  async #setBounds(bounds: { width?: number; height?: number; windowState?: 'normal' | 'maximized' }): Promise<void> {
    const { windowId } = await this.#devtools.send('Browser.getWindowForTarget');
    await this.#devtools.send('Browser.setWindowBounds', { windowId, bounds });
  }

  /** Stops each document that the window is about to load until the host has judged its address. */
  async #guardNavigation(): Promise<void> {
    const { targetInfo } = await this.#devtools.send('Target.getTargetInfo');
    this.#devtools.on('Fetch.requestPaused', ({ requestId, frameId, request }) => {
      const isWindow = frameId === targetInfo.targetId;
      const proceeds = !isWindow || this.#navigate(request.url + (request.urlFragment ?? ''));
      const answer = proceeds
        ? this.#devtools.send('Fetch.continueRequest', { requestId })
        : this.#devtools.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
      answer.catch(() => {});
    });
    await this.#devtools.send('Fetch.enable', { patterns: [{ resourceType: 'Document' }] });

    this.#devtools.on('Page.windowOpen', ({ url }) => this.#open(url));
    await this.#devtools.send('Page.enable');
    this.#context.on('page', (opened) => opened.close());
  }

  #hear(event: Parameters<typeof tolvarinWindow>[0], detail: string): void {
    if (event === 'key') this.#controlKey(detail);
    else if (event === 'zoom') this.#zoomGesture(detail === 'in' ? 'in' : 'out');
    else if (event === 'open') this.#open(detail);
    else this.#navigate(detail);
  }
}

/** Runs in the page, before its own scripts. */
function watchPage(controlKeys: readonly string[]): void {
  addEventListener(
    'keydown',
    (event) => {
      if (!event.ctrlKey || !controlKeys.includes(event.key)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      tolvarinWindow('key', event.key);
    },
    { capture: true },
  );
  addEventListener(
    'wheel',
    (event) => {
      if (!event.ctrlKey) return;
      event.preventDefault();
      tolvarinWindow('zoom', event.deltaY < 0 ? 'in' : 'out');
    },
    { capture: true, passive: false },
  );
  window.open = (address = 'about:blank') => {
    tolvarinWindow('open', new URL(address, document.baseURI).href);
    return null;
  };
  // Chromium starts other programs for these without loading a document.
  navigation.addEventListener('navigate', (event) => {
    const address = event.destination.url;
    if (/^(https?|file|about|blob|data|javascript):/.test(address)) return;
    event.preventDefault();
    tolvarinWindow('leave', address);
  });
}
