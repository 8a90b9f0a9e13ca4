import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { idText } from '../offline/local-rows.ts';
import { writeInTurn } from '../offline/write-chain.ts';
import { getSessionIdentity } from '../session/session.ts';
import { readConfigLocal, writeConfigLocal } from './sync-markers.ts';
import type { SyncRun } from './sync-run.ts';

/** Which of the login's companies the news are of: it may not be the open one. */
export interface CompanyNews {
  id: string;
  companyId: string;
  companyName: string;
}

/** News of what others did while this station had no connection. They are kept until somebody has checked them, also over a restart. */
export function uncheckedNews<News extends CompanyNews>(keyOf: (usuarioId: string) => string) {
  const listeners = new Set<(news: News) => void>();

  async function list(usuarioId = getSessionIdentity().usuarioId): Promise<News[]> {
    return JSON.parse((await readConfigLocal(keyOf(usuarioId))) || '[]');
  }

  async function store(usuarioId: string, id: string, news?: News): Promise<void> {
    const others = (await list(usuarioId)).filter((other) => other.id !== id);
    await writeConfigLocal(keyOf(usuarioId), JSON.stringify([...others, ...(news ? [news] : [])]));
  }

  return {
    list,
    subscribe(listener: (news: News) => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    markChecked(id: string): Promise<void> {
      const { usuarioId } = getSessionIdentity();
      return writeInTurn(() => store(usuarioId, id));
    },
    /** Takes the place of earlier news of the same id. */
    async tell(
      bridge: TolvarinBridge,
      { usuarioId, companyId }: SyncRun,
      told: Omit<News, keyof CompanyNews> & { id: string },
    ) {
      const companies = await bridge.readOfflineTables({ table: 'empresa', where: { id: [companyId] } });
      const news = { ...told, companyId, companyName: idText(companies[0]?.nome) } as News;
      await store(usuarioId, news.id, news);
      for (const listener of listeners) listener(news);
    },
  };
}
