import { vi } from 'vitest';

/** For tests: a connection whose server side is in the test's hands. */
export class FakeWebSocket {
  static opened: FakeWebSocket[] = [];
  readonly url: string;
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  onerror?: () => void;
  onclose?: () => void;
  isClosed = false;

  constructor(url: string) {
    this.url = url;
    FakeWebSocket.opened.push(this);
  }

  /** Its event comes later, as in a browser. */
  close(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    setTimeout(() => this.onclose?.());
  }

  tell(message: unknown): void {
    this.onmessage?.({ data: typeof message === 'string' ? message : JSON.stringify(message) });
  }
}

/** Time and connections stand still until the test moves them. */
export function fakeLiveChannels(): void {
  vi.useFakeTimers();
  FakeWebSocket.opened = [];
  vi.stubGlobal('WebSocket', FakeWebSocket);
}
