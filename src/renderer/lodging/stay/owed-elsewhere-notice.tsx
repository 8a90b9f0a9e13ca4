import { useQuery } from '@tanstack/react-query';
import type { Comanda } from '../../comandas/comanda-record.ts';
import { comandasAbertasQuery } from '../../comandas/comandas.ts';
import { COMANDAS_REFETCH_MS } from '../../comandas/polled.ts';
import { batchTotal } from '../../comandas/table/batch.ts';
import { useMesaWording } from '../../comandas/use-mesa-wording.ts';
import { clienteQuery } from '../../customers/clientes.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Estadia } from '../hospedagem-record.ts';

/** What a guest owes that isn't on the stay's account. What can't be read is left out. */
export function OwedElsewhereNotice({ estadia: { quarto_numero, cliente_id } }: { estadia: Estadia }) {
  const { isLodging } = useMesaWording();
  const { data: open = [] } = useQuery({
    ...comandasAbertasQuery(),
    // Who may not read them isn't refused again and again.
    refetchInterval: ({ state }) => state.status !== 'error' && COMANDAS_REFETCH_MS,
  });
  const { data: guest } = useQuery({ ...clienteQuery(cliente_id ?? ''), enabled: Boolean(cliente_id) });

  // In a lodging, the tables of the comandas are the rooms.
  const isOnRoom = ({ mesa_numero }: Comanda) =>
    isLodging && mesa_numero && plainNumber(mesa_numero) === plainNumber(quarto_numero);
  const isOfGuest = (comanda: Comanda) => cliente_id && comanda.cliente_id === cliente_id;
  const onComandas = batchTotal(open.filter((comanda) => isOnRoom(comanda) || isOfGuest(comanda)));
  const debt = toCentavos(guest?.saldo_devedor);
  if (onComandas === 0 && debt <= 0) return null;
  return (
    <Notice tone="warning">
      {onComandas > 0 && <p>{`Em aberto em Comandas: ${formatCentavos(onComandas)}.`}</p>}
      {debt > 0 && <p>{`Em aberto em Clientes, Pendentes: ${formatCentavos(debt)}.`}</p>}
    </Notice>
  );
}

/** "03" is room 3. */
function plainNumber(numero: string): string {
  return numero
    .trim()
    .replace(/^0+(?=.)/, '')
    .toLowerCase();
}
