import { CircleCheck, CircleExclamationPoint, Info, TriangleAlert } from 'lucide-react';
import { useSyncExternalStore } from 'react';
import { Toaster as Sonner } from 'sonner';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { isDialogOpen, subscribeDialogs } from './dialogs/open-dialogs.ts';

/**
 * Stands once at the root. Below the top strip, so that it never covers a total or the payment button. A phone has its
 * search box and actions at the top and its main buttons at the bottom, so there it stands between them. An open dialog
 * has its title covered for a while, never its fields and buttons.
 */
export function Toaster({ phoneTop = 'max(30dvh, 12rem)' }: { phoneTop?: string }) {
  const isPhone = useMobileViewport();
  const isOverDialog = useSyncExternalStore(subscribeDialogs, isDialogOpen);
  const offset = isOverDialog ? overTitle : { top: isPhone ? phoneTop : 84 };
  return (
    <Sonner
      position={isPhone ? 'top-center' : 'top-right'}
      offset={offset}
      mobileOffset={offset}
      gap={10}
      containerAriaLabel="Avisos"
      style={{ zIndex: 80, ...(isPhone && isOverDialog && besideCloseButton) }}
      icons={{
        success: <CircleCheck className="size-5 text-success" />,
        info: <Info className="size-5 text-accent" />,
        warning: <TriangleAlert className="size-5 text-warning-ink" />,
        error: <CircleExclamationPoint className="size-5" />,
      }}
      toastOptions={{
        unstyled: true,
        closeButtonAriaLabel: 'Fechar aviso',
        classNames: {
          toast:
            'pointer-events-auto flex w-full items-start gap-3 rounded-card bg-surface p-4 font-sans text-sm text-ink shadow-menu data-[expanded=false]:data-[front=false]:*:opacity-0 sm:w-88',
          icon: 'shrink-0',
          content: 'min-w-0 flex-1',
          title: 'font-semibold',
          description: 'text-ink-muted in-data-[type=error]:text-white',
          closeButton: 'order-last -m-1 shrink-0 cursor-pointer rounded-full p-1 hover:bg-white/20 [&_svg]:size-4',
          actionButton:
            'order-last -my-1 h-8 shrink-0 cursor-pointer rounded-control px-2.5 font-medium text-accent-ink hover:bg-sunken',
          error: 'bg-danger! text-white!',
        },
      }}
    />
  );
}

/** A wide dialog's buttons begin right of the middle. */
const overTitle = { top: 8, right: '50vw', left: 8 };
const besideCloseButton = { width: 'calc(100% - 3rem)' };
