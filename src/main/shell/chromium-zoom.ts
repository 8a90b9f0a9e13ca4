import type { CDPSession } from 'playwright-core';

interface Size {
  width: number;
  height: number;
}

/** Zooms a page as the browser's own zoom does, which can't be driven: the page is laid out smaller and drawn larger. */
export class ChromiumZoom {
  readonly #devtools: CDPSession;
  /** What the window has around its page. */
  readonly #frame: Size;
  #level = 0;
  #fitted = '';

  static async attach(devtools: CDPSession): Promise<ChromiumZoom> {
    const window = await windowSize(devtools);
    const { cssLayoutViewport: page } = await devtools.send('Page.getLayoutMetrics');
    const frame = { width: window.width - page.clientWidth, height: window.height - page.clientHeight };
    return new ChromiumZoom(devtools, frame);
  }

  private constructor(devtools: CDPSession, frame: Size) {
    this.#devtools = devtools;
    this.#frame = frame;
    // A page laid out to a given size doesn't notice that its window was resized.
    setInterval(() => this.fit().catch(() => {}), 500).unref();
  }

  set(level: number): void {
    this.#level = level;
    this.fit().catch(() => {});
  }

  async fit(): Promise<void> {
    const { width, height } = await windowSize(this.#devtools);
    const wanted = this.#level === 0 ? '' : `${this.#level} ${width} ${height}`;
    if (wanted === this.#fitted) return;
    this.#fitted = wanted;
    if (this.#level === 0) {
      await this.#devtools.send('Emulation.clearDeviceMetricsOverride');
      return;
    }
    const scale = 1.2 ** this.#level;
    await this.#devtools.send('Emulation.setDeviceMetricsOverride', {
      width: Math.round((width - this.#frame.width) / scale),
      height: Math.round((height - this.#frame.height) / scale),
      deviceScaleFactor: 0,
      mobile: false,
      scale,
      // Else the page's area shrinks with its layout, and what is drawn larger is cut off.
      dontSetVisibleSize: true,
    });
  }
}

async function windowSize(devtools: CDPSession): Promise<Size> {
  const { bounds } = await devtools.send('Browser.getWindowForTarget');
  return { width: bounds.width ?? 0, height: bounds.height ?? 0 };
}
