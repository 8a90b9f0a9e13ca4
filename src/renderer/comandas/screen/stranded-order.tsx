import { useQuery } from '@tanstack/react-query';
import { Send } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { comandaQuery } from '../comandas.ts';
import { useUnsentCount, useUnsentLines } from '../ordering/unsent-lines.ts';
import { unsentText } from '../ordering/unsent-notice.tsx';
import type { ScreenDialogs } from './use-screen-dialogs.ts';
import type { ScreenLists } from './use-screen-lists.ts';

/** What was chosen for a comanda that others have closed or cancelled since: no tile leads to it. */
export function StrandedOrder({ lists, open }: { lists: ScreenLists; open: ScreenDialogs['open'] }) {
  const line = useUnsentLines().find(({ comandaId }) => !lists.open.some(({ id }) => id === comandaId));
  const comandaId = line?.comandaId ?? '';
  const { data: comanda } = useQuery({ ...comandaQuery(comandaId), enabled: Boolean(line) });
  const count = useUnsentCount([comandaId]);
  if (!line || !comanda || comanda.status === 'aberta') return null;
  return (
    <Notice tone="warning" icon={<Send />} className="py-1.5">
      <span className="flex flex-wrap items-center justify-between gap-x-3">
        {unsentText(count)} da comanda #{comanda.numero}, já encerrada
        <Button onClick={() => open({ name: 'order', comanda, isOrdering: true })}>Ver pedido</Button>
      </span>
    </Notice>
  );
}
