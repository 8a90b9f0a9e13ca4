import { CircleCheck, CircleExclamationPoint, Info } from 'lucide-react';
import { Toaster as Sonner } from 'sonner';

/** Stands once at the root. Below the top strip, so that it never covers a total or the payment button. */
export function Toaster() {
  return (
    <Sonner
      position="top-right"
      offset={{ top: 84 }}
      mobileOffset={{ top: 84 }}
      gap={10}
      containerAriaLabel="Avisos"
      style={{ zIndex: 60 }}
      icons={{
        success: <CircleCheck className="size-5 text-success" />,
        info: <Info className="size-5 text-accent" />,
        error: <CircleExclamationPoint className="size-5" />,
      }}
      toastOptions={{
        unstyled: true,
        classNames: {
          toast:
            'pointer-events-auto flex w-full items-start gap-3 rounded-card bg-surface p-4 font-sans text-sm text-ink shadow-menu data-[expanded=false]:data-[front=false]:*:opacity-0 sm:w-88',
          icon: 'shrink-0',
          content: 'min-w-0 flex-1',
          title: 'font-semibold',
          description: 'text-ink-muted in-data-[type=error]:text-white',
          error: 'bg-danger! text-white!',
        },
      }}
    />
  );
}
