import { LoaderCircle } from 'lucide-react';
import { useEffect } from 'react';

interface OrderOnItsWayProps {
  titulo: string;
  /** Of the order's own page. */
  endereco: string;
}

/** Stands in place of the store while an order's own page loads, so that nobody takes the order for lost or orders it again. */
export function OrderOnItsWay({ titulo, endereco }: OrderOnItsWayProps) {
  useEffect(() => {
    window.addEventListener('pageshow', beginAnew);
    return () => window.removeEventListener('pageshow', beginAnew);
  }, []);
  return (
    <main className="flex min-h-dvh flex-col items-center justify-center gap-2 p-6 text-center">
      <LoaderCircle className="size-8 animate-spin text-(--delivery-primary)" />
      <div role="status">
        <h1 className="mt-2 text-xl font-semibold">{titulo}</h1>
        <p className="mt-1 text-ink-muted">Abrindo o acompanhamento...</p>
      </div>
      <a href={endereco} className="flex h-12 items-center font-semibold text-(--delivery-primary)">
        Ver o pedido
      </a>
    </main>
  );
}

/** Whoever goes back from the order may get this page as it was left. */
function beginAnew({ persisted }: PageTransitionEvent): void {
  if (persisted) window.location.reload();
}
