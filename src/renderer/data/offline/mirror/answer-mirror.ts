import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow, ReplacedRow } from '../../../../ipc/sync-bridge.ts';

/** What the server answered to a request, and where to keep it. */
export interface MirroredAnswer {
  bridge: TolvarinBridge;
  /** The company for which the request was sent. */
  companyId: string;
  /** Without fields when the server sent no record. */
  response: OfflineRow;
  /** Where the server sent a list instead. */
  responseList?: OfflineRow[];
  /** The body of the request. */
  payload: OfflineRow;
  /** Without /api and query; `pathId` reads an id from it. */
  path: string;
  /** The change was made here without a connection, so the local tables have its effects already. */
  isReplay: boolean;
  /** The station's copy of a record that the server has renumbered. It goes in the same step in which the answered one comes. */
  replaced?: ReplacedRow;
}

/** Brings the local tables up to an answer. No other write runs meanwhile. */
export type AnswerMirror = (answer: MirroredAnswer) => Promise<void>;
