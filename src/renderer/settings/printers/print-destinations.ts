import { A4_PRINT_DESTINATIONS } from '../../data/company/impressao-record.ts';
import type { PreparationStation } from '../../products/cadastros-record.ts';

/** A kind of document that has a printer of its own. */
export interface PrintDestination {
  key: string;
  title: string;
  description: string;
}

const FIXED_FORMAT_DESTINATIONS = ['etiqueta', ...A4_PRINT_DESTINATIONS];

/** A station that is switched off keeps its printer, so all of them count. */
export function buildPrintDestinations(
  stations: readonly Pick<PreparationStation, 'codigo' | 'nome'>[],
): PrintDestination[] {
  return [
    { key: 'balcao', title: 'Impressora de Venda', description: 'POS, abatimentos e faturamentos.' },
    { key: 'comanda', title: 'Comanda', description: 'Comandas abertas, fechadas e reimpressoes.' },
    ...stations.map(({ codigo, nome }) => ({
      key: codigo,
      title: nome,
      description: `Pedidos destinados a ${nome.toLowerCase()}.`,
    })),
    { key: 'delivery', title: 'Delivery', description: 'Comprovante do pedido delivery ao aceitar.' },
    { key: 'etiqueta', title: 'Etiqueta', description: 'Etiquetas de produtos.' },
    { key: 'contrato', title: 'Contrato', description: 'Impressão do contrato e termo de responsabilidade.' },
    { key: 'orcamento', title: 'Orçamento', description: 'Impressão de orçamentos e propostas comerciais.' },
    { key: 'documentos', title: 'Documentos A4', description: 'Relatorios, listas e documentos administrativos.' },
  ];
}

export function takesPaperWidth(destino: string): boolean {
  return !FIXED_FORMAT_DESTINATIONS.includes(destino);
}

/** Orders print by themselves. So does a sale's receipt, a comanda's too, in the way that is chosen for the counter. */
export function hasAutoPrintSwitch(destino: string): boolean {
  return destino !== 'balcao' && destino !== 'comanda' && takesPaperWidth(destino);
}

/** Of labels each print job says how many. */
export function takesCopies(destino: string): boolean {
  return destino !== 'etiqueta';
}
