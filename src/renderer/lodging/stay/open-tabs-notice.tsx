import { useQuery } from '@tanstack/react-query';
import { comandasAbertasQuery } from '../../comandas/comandas.ts';
import { batchTotal } from '../../comandas/table/batch.ts';
import { useMesaWording } from '../../comandas/use-mesa-wording.ts';
import { formatCentavos } from '../../data/money.ts';
import { Notice } from '../../shell/ui/notice.tsx';

/** In a lodging, the tables of the tabs are the rooms. What is noted there isn't on the stay's account. */
export function OpenTabsNotice({ quarto }: { quarto: string }) {
  const { isLodging } = useMesaWording();
  const { data: open = [] } = useQuery({ ...comandasAbertasQuery(), enabled: isLodging });
  const owed = batchTotal(
    open.filter(({ mesa_numero }) => mesa_numero && plainNumber(mesa_numero) === plainNumber(quarto)),
  );
  if (owed === 0) return null;
  return <Notice tone="warning">{`Em aberto em Comandas, Quarto ${quarto}: ${formatCentavos(owed)}.`}</Notice>;
}

/** "03" is room 3. */
function plainNumber(numero: string): string {
  return numero
    .trim()
    .replace(/^0+(?=.)/, '')
    .toLowerCase();
}
