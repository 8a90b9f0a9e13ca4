import { formatCentavos } from '../../../src/renderer/data/money.ts';
import { formatNumberBR } from '../../../src/renderer/data/numbers.ts';
import type { Records } from '../../frame/records.ts';
import { fiscalConfigurationOf } from '../../settings/records/configuracoes-fiscais.ts';

/** The foot of a note for goods: the taxes that its total holds, and what the company wants on every note. */
export function additionalData(company: Records, totalCentavos: number): string {
  const { percentual_imposto_aproximado: percent, informacoes_complementares } = fiscalConfigurationOf(company) ?? {};
  const taxes = formatCentavos(Math.round((totalCentavos * (percent ?? 0)) / 100));
  const lines = [
    percent ? `Valor aproximado dos tributos: ${taxes} (${formatNumberBR(percent)}%)` : '',
    informacoes_complementares ?? '',
  ];
  return withoutAccents(lines.filter(Boolean).join(' - '));
}

/** The tax authority takes nothing else. */
function withoutAccents(text: string): string {
  const plain = text.normalize('NFD').replace(/\p{M}/gu, '');
  return plain
    .replace(/[^\w .,:;/()%$@+-]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}
