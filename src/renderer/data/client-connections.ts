import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';
import type { PreparationMessage } from '../comandas/preparo-record.ts';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The offline mark: this request's adapter answers it from the local database. */
    __offlineResolved?: boolean;
    /** The caller keeps the answer in the local database itself. */
    __unmirrored?: boolean;
    /** Set on a write whose answer the local database waits for. */
    __endWrite?: (isInDoubt: boolean) => Promise<void>;
  }
}

/**
 * What the client and the login use of parts that call them back. The start-up
 * files connect these, so that nothing imports in a circle.
 */
export interface ClientConnections {
  /** Tells the server, then ends the session here. */
  logout(): Promise<void>;
  /** Ends the session here only. */
  expireSession(): void;
  /** Whether a page or dialog holds typed work, which must not go with the login. */
  isWorkTyped(): boolean;
  /** Whether a board is on the screen that tells of orders all evening, and must not fall silent with the login. */
  isBoardWatched(): boolean;
  /** Takes a GET while offline, or while changes wait in the queue: marks the request and sets the adapter that answers it. */
  attachOfflineReadAdapter(request: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig>;
  /** Takes a write in the same way. */
  attachOfflineWriteAdapter(request: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig>;
  /** Answers a write that got no answer from the server; rejects when it has none either. */
  resolveOfflineWriteAfterFailure(failure: unknown): Promise<AxiosResponse>;
  /** Answers a GET that got no answer from the server; rejects when it has none either. */
  resolveOfflineReadAfterFailure(failure: unknown): Promise<AxiosResponse>;
  /** Keeps the server's answer in the local database. */
  mirrorResponseToLocalTables(answer: AxiosResponse): Promise<void>;
  /** Hears that a request is over and its answer kept; `failure` is what its caller gets, if it failed. */
  requestEnded(request: InternalAxiosRequestConfig, failure?: unknown): Promise<void>;
  /** Sends the changes made without a connection to the server. */
  replayWholeQueue(): Promise<void>;
  /** Sends what is still queued and loads what is still missing. It never fails: it plans its next try. */
  catchUpWithServer(): Promise<void>;
  /** A live channel is back: what other stations did meanwhile is loaded in a moment. */
  refreshAfterLoss(): void;
  /** Keeps in the local database what the server tells of the kitchen's work; without a message, what may have been missed. */
  keepPreparationNews(message?: PreparationMessage): Promise<void>;
  /** Brings the local database up to date after a login, in the background. */
  runDesktopSyncAfterLogin(companyId?: string | null): void;
}

export const connections: Partial<ClientConnections> = {};

export function connectClient(parts: Partial<ClientConnections>): void {
  Object.assign(connections, parts);
}
