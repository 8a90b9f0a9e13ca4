import type { TolvarinBridge } from '../../../ipc/bridge.ts';

/**
 * Answers one request of the server's interface from the local database.
 *
 * - `input`: the parameters of a GET, as text when they stood in the address; the body of a write.
 * - `path`: without /api and query; `pathId` reads an id from it.
 * - The answer is what the server would send. The message of a thrown error is what the user sees.
 *
 * A write first makes all its checks, then saves its rows and queues the change with one
 * `saveOfflineChange`. No other write runs meanwhile.
 */
export type OfflineHandler<Input = OfflineParams, Answer = unknown> = (
  bridge: TolvarinBridge,
  companyId: string,
  input: Input,
  path: string,
) => Answer | Promise<Answer>;

/** The parameters of a GET. */
export type OfflineParams = Readonly<Record<string, unknown>>;

/** Every body of a POST: the id under which the server knows the change, however often it is sent. */
export interface OfflineBody {
  offline_id?: string;
}
