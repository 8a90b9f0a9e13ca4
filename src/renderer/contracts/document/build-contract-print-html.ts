import { printDocument } from '../../printing/print-document.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import type { Contrato, ContratoCliente, ContratoEmpresa } from '../contrato-record.ts';
import { contractPage } from './contract-page.ts';

interface ContractToPrint {
  contrato: Contrato;
  empresa?: ContratoEmpresa | null;
  /** The contract's own one without it. */
  cliente?: ContratoCliente | null;
}

/** Prints the contract on A4. Failures are answered. */
export function buildContractPrintHtml({ contrato, empresa, cliente }: ContractToPrint): Promise<PrintResult> {
  return printDocument({
    html: contractPage(contrato, empresa, cliente),
    tipo: 'contrato',
    pageSizeMm: { width: 210, height: 297 },
  });
}
