import { Lock, X } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import type { Comanda } from '../comanda-record.ts';
import { isMonthlyRoom, monthlyDueState } from '../monthly-due-state.ts';
import { UnsentMark } from '../ordering/unsent-notice.tsx';
import type { MesaWording } from '../use-mesa-wording.ts';
import { DueBadge, Tile } from './tile.tsx';
import { runningTotal } from './tile-figures.ts';

interface ComandaTileProps {
  comanda: Comanda;
  wording: MesaWording;
  onOpen: () => void;
}

export function ComandaTile({ comanda, wording: { MESA }, onOpen }: ComandaTileProps) {
  const { status, mesa_numero, cliente_nome } = comanda;
  const { color, label } = COMANDA_TILE_STYLES[status] ?? { color: 'bg-ink-muted', label: status };
  const isMonthly = isMonthlyRoom(comanda);
  return (
    <Tile color={isMonthly ? 'bg-violet' : color} state={label} onOpen={onOpen}>
      <span className="flex h-5 w-full items-center gap-1 [&>svg]:size-4 [&>svg]:shrink-0">
        <span className="flex-1 truncate text-2xs font-medium">
          {mesa_numero ? `${MESA} ${mesa_numero}` : `SEM ${MESA}`}
        </span>
        {isMonthly && <DueBadge state={monthlyDueState(comanda.checkin_previsto)} />}
        {status === 'aberta' && <UnsentMark comandaIds={[comanda.id]} />}
        {status === 'fechada' && <Lock />}
        {status === 'cancelada' && <X />}
      </span>
      <Identity {...comanda} />
      <span className="mt-auto w-full truncate text-xs font-medium" title={cliente_nome ?? undefined}>
        {cliente_nome || <span className="text-2xs tracking-tighter">SEM NOME DE CLIENTE</span>}
      </span>
      <b className="money text-base">{formatCentavos(runningTotal(comanda))}</b>
    </Tile>
  );
}

const COMANDA_TILE_STYLES: Record<string, { color: string; label: string }> = {
  aberta: { color: 'bg-success-strong', label: 'Aberta' },
  fechada: { color: 'bg-ink-faint', label: 'Fechada' },
  cancelada: { color: 'bg-danger', label: 'Cancelada' },
};

const LONGEST_CODE_IN_LINE = 8;

/** A comanda on a card is known by the card. */
function Identity({ numero, cartao_codigo_barras, cartao_numero }: Comanda) {
  const code = String(cartao_codigo_barras || cartao_numero || '');
  if (!code) return <span className="money text-2xl/7 font-bold">#{numero}</span>;
  return (
    <>
      {code.length > LONGEST_CODE_IN_LINE ? (
        <>
          <span className="text-2xs">Cartão</span>
          <span className="line-clamp-2 text-sm/4 font-bold break-all">{code}</span>
        </>
      ) : (
        <span className="whitespace-nowrap">
          <span className="text-2xs font-medium">CARTÃO</span> <b className="text-sm/7">{code}</b>
        </span>
      )}
      <span className="text-2xs">Comanda #{numero}</span>
    </>
  );
}
