import { formatCentavos, toCentavos } from '../../data/money.ts';
import type { SuccessInfoItem } from '../../shell/success-dialog.tsx';
import type { VendaDaComanda } from '../comanda-fechamento-record.ts';

export function closedSaleFacts({ numero_venda, total_centavos, valorTotal }: VendaDaComanda): SuccessInfoItem[] {
  const total = total_centavos ?? toCentavos(valorTotal);
  const facts: SuccessInfoItem[] = [];
  if (numero_venda) facts.push({ label: 'Venda', value: `#${numero_venda}` });
  if (total) facts.push({ label: 'Total', value: formatCentavos(total), color: 'success', highlight: true });
  return facts;
}
