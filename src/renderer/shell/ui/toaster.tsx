import { CircleCheck, CircleExclamationPoint, Info, TriangleAlert } from 'lucide-react';
import { useSyncExternalStore } from 'react';
import { Toaster as Sonner, useSonner } from 'sonner';
import { pageCover, subscribeDialogs } from '../keys/open-dialogs.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { classes } from './classes.ts';

/**
 * Stands once at the root. What lies under a toast can be pressed, and a pointer that rests there doesn't keep it: only its
 * buttons take the pointer, unless it asks for a touch. It comes below the page's header, so that it covers neither its buttons
 * nor a total or the payment button. A phone has its search box and actions at the top and its main buttons at the bottom, so
 * there it stands between them. Over an open dialog it has the room that `Dialog` leaves free; on a phone and in a low window
 * the dialog's title is covered for a while.
 */
export function Toaster({ phoneTop = 'max(30dvh, 12rem)' }: { phoneTop?: string }) {
  const isPhone = useMobileViewport();
  // Each toast finds the page that is open by then. Without one, no dialog waits for this to be drawn.
  const { toasts } = useSonner();
  const cover = useSyncExternalStore(toasts.length > 0 ? subscribeDialogs : neverChanges, pageCover);
  const offset = cover ? overDialog : { top: isPhone ? phoneTop : belowHeader() };
  return (
    <Sonner
      position={isPhone ? 'top-center' : 'top-right'}
      offset={offset}
      mobileOffset={offset}
      gap={10}
      // A pointer can't spread them out, and a failure must not hide another.
      expand={toasts.some(({ type }) => type === 'error' || type === 'warning')}
      containerAriaLabel="Avisos"
      style={{ zIndex: 80, ...(isPhone && cover && besideCloseButton) }}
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
          toast: classes(
            'pointer-events-none flex w-full items-start gap-3 rounded-card bg-surface p-4 font-sans text-sm text-ink shadow-menu data-[expanded=false]:data-[front=false]:*:opacity-0',
            cover
              ? 'max-sm:gap-2 max-sm:px-3 max-sm:py-2 sm:w-120 sm:py-3 sm:max-md:inset-x-0 sm:max-md:mx-auto'
              : 'sm:w-88',
            cover === 'dialog' && 'md:translate-x-1/2',
            cover === 'sheet' && 'md:max-w-[calc(50vw-1rem)]',
          ),
          icon: 'shrink-0',
          content: 'min-w-0 flex-1',
          title: 'font-semibold',
          description: 'text-ink-muted in-data-[type=error]:text-white',
          // A finger that just misses the cross would press what lies beneath.
          closeButton:
            'pointer-events-auto relative order-last -m-1 shrink-0 cursor-pointer rounded-full p-1 after:absolute after:-inset-3 hover:bg-white/20 [&_svg]:size-4',
          actionButton: button,
          cancelButton: button,
          error: 'bg-danger! text-white!',
        },
      }}
    />
  );
}

const button =
  'pointer-events-auto order-last -my-1.5 h-8 shrink-0 cursor-pointer rounded-control px-2.5 font-medium text-accent-ink hover:bg-sunken in-data-[type=error]:text-white in-data-[type=error]:hover:bg-white/20';

const neverChanges = () => () => {};

/** Left of the middle, for a side sheet begins at the right with its title. Over any other dialog the toast moves to the middle. */
const overDialog = { top: 8, right: '50vw', left: 8 };
const besideCloseButton = { width: 'calc(100% - 3rem)' };

/** In a narrow window a header has its last buttons on a second line. A part below it that holds the next step is marked. */
function belowHeader(): number {
  const kept = [...document.querySelectorAll('main > header, [data-above-toasts]')];
  return Math.max(STRIP_HEIGHT, ...kept.map((part) => part.getBoundingClientRect().bottom)) + 12;
}

const STRIP_HEIGHT = 72;
