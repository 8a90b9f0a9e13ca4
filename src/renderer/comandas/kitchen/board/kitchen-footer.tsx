import { StatusDot } from '../../../shell/ui/badge.tsx';
import type { KitchenView } from './use-kitchen-choices.ts';
import { KITCHEN_REFETCH_MS } from './use-kitchen-list.ts';

/** The legend. A phone and a low window keep their room for the cards. */
export function KitchenFooter({ view, days }: { view: KitchenView; days: number }) {
  return (
    <footer className="flex min-h-10 shrink-0 flex-wrap items-center gap-x-4 border-t border-line bg-surface px-4 text-ink-muted *:text-xs max-md:hidden laptop:hidden lg:gap-x-6 lg:*:text-sm">
      {view === 'board' ? (
        <>
          <StatusDot tone="danger">Urgente (acima do tempo estimado)</StatusDot>
          <StatusDot tone="warning">Preparando</StatusDot>
          <StatusDot>Pronto para entregar</StatusDot>
        </>
      ) : (
        <>
          <StatusDot>Finalizados com entrega</StatusDot>
          <StatusDot tone="danger">Finalizados cancelados</StatusDot>
          <span>
            Mostrando ultimos {days} {days > 1 ? 'dias' : 'dia'}
          </span>
        </>
      )}
      <span className="ml-auto">Atualização automática a cada {KITCHEN_REFETCH_MS / 1000}s</span>
    </footer>
  );
}
