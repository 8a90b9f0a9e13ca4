import { warmUpSoon } from './sync-later.ts';
import { readConfigLocal, writeConfigLocal, writesUnderWayKey } from './sync-markers.ts';

// Between a write's departure and its mirrored answer, the server may have what the local tables lack.

/** `isInDoubt`: nobody knows whether the server has carried the write out, and it isn't queued. */
type EndWrite = (isInDoubt: boolean) => Promise<void>;

interface Write {
  companyId: string;
  offlineId: string;
  ended: Promise<void>;
}

const underWay = new Set<Write>();
/** The answer to a second try of these is the first try's, which a warm-up may have brought in part. */
const doubtedIds = new Set<string>();
const recoveries = new Map<string, Promise<void>>();
let changes = 0;

/** The host keeps a note of the write, so that the next start knows of one that a crash has cut off. */
export async function beginWrite(companyId: string, offlineId = ''): Promise<EndWrite> {
  await recoverCutOffWrites(companyId);
  let markEnded = () => {};
  const write = { companyId, offlineId, ended: new Promise<void>((resolve) => (markEnded = resolve)) };
  underWay.add(write);
  noteLocalChange();
  await storeNote(companyId);
  return async (isInDoubt) => {
    if (isInDoubt && offlineId) doubtedIds.add(offlineId);
    if (isInDoubt || doubtedIds.delete(offlineId)) await warmUpSoon(companyId).catch(warn);
    underWay.delete(write);
    markEnded();
    void storeNote(companyId);
  };
}

/** Has everything loaded again when the last run of the program ended in the middle of a write. */
export function recoverCutOffWrites(companyId: string): Promise<void> {
  const recovery = recoveries.get(companyId) ?? recover(companyId).catch(warn);
  recoveries.set(companyId, recovery);
  return recovery;
}

/** For a change that was made here, or replayed. */
export function noteLocalChange(): void {
  changes++;
}

/** Waits for the writes under way. The answer tells at any later time whether another one has begun since. */
export async function watchForChanges(): Promise<() => boolean> {
  await Promise.all([...underWay].map(({ ended }) => ended));
  const before = underWay.size === 0 ? changes : Number.NaN;
  return () => changes !== before;
}

async function recover(companyId: string): Promise<void> {
  const note = await readConfigLocal(writesUnderWayKey(companyId));
  if (!note) return;
  for (const offlineId of JSON.parse(note) as string[]) if (offlineId) doubtedIds.add(offlineId);
  await warmUpSoon(companyId);
  await storeNote(companyId);
}

function storeNote(companyId: string): Promise<void> {
  const ids = [...underWay].filter((write) => write.companyId === companyId).map(({ offlineId }) => offlineId);
  return writeConfigLocal(writesUnderWayKey(companyId), ids.length > 0 ? JSON.stringify(ids) : '').catch(warn);
}

function warn(error: unknown): void {
  console.warn('[DesktopSync] Falha ao anotar gravação em andamento', error);
}
