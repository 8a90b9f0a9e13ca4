import { useEffect } from 'react';
import { formatCentavos } from '../data/money.ts';
import { useStore } from '../shell/store.ts';
import { toast } from '../shell/ui/toast.ts';
import { doubtfulCentavos } from './current-sale.ts';

/** Whoever gives up a sale that the server may hold looks for it before they charge it again. */
export function useDoubtNotice(openSecondCopy: () => void): void {
  const centavos = useStore(doubtfulCentavos);
  useEffect(() => {
    if (centavos === null) return;
    doubtfulCentavos.set(null);
    toast.lastingError(
      'doubtful-sale',
      'A venda cancelada pode ter sido registrada',
      `A tentativa de ${formatCentavos(centavos)} ficou sem resposta. Confira em "2ª Via" antes de cobrar de novo.`,
      { label: 'Conferir', run: openSecondCopy },
    );
  }, [centavos]);
}
