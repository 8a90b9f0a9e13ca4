import { formatDateBR } from '../../data/dates.ts';
import { Button } from '../../shell/ui/button.tsx';
import { GuestName } from '../guest-name.tsx';
import type { Estadia } from '../hospedagem-record.ts';

/** Who stays, and from when to when. */
export function GuestFacts({ estadia, onEdit }: { estadia: Estadia; onEdit?: () => void }) {
  const { cliente_nome, cliente_telefone, checkin_previsto, checkout_previsto } = estadia;
  return (
    <section className="flex items-start gap-2 rounded-card bg-canvas px-4 py-3">
      <div className="min-w-0 flex-1">
        <GuestName nome={cliente_nome || 'Hóspede'} telefone={cliente_telefone} />
        {checkin_previsto && (
          <p className="text-ink-muted">
            Check-in: {formatDateBR(checkin_previsto)}
            {checkout_previsto ? ` → Saída prevista: ${formatDateBR(checkout_previsto)}` : ' → sem saída prevista'}
          </p>
        )}
      </div>
      {onEdit && (
        <Button variant="quiet" size="sm" className="-mr-2 text-accent-ink max-sm:h-10" onClick={onEdit}>
          Editar
        </Button>
      )}
    </section>
  );
}
