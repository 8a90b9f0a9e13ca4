import { toastApiError } from '../../data/api-error.ts';
import { buscarEmpresaAtual } from '../../data/company/empresa.ts';
import { describePrintFailure } from '../../printing/print-result.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Contrato, contractCompanySnapshot, contractCustomerSnapshot } from '../contrato-record.ts';
import { buildContractPrintHtml } from '../document/build-contract-print-html.ts';

/** Answers whether the contract was printed. What went wrong, the user has been told by then. */
export async function printContract(read: () => Promise<Contrato> | Contrato): Promise<boolean> {
  try {
    const [contrato, empresa] = await Promise.all([read(), buscarEmpresaAtual()]);
    const result = await buildContractPrintHtml({
      contrato,
      empresa: contractCompanySnapshot(empresa),
      cliente: contractCustomerSnapshot(contrato.cliente),
    });
    if (!result.ok) toast.error('Falha ao imprimir contrato', describePrintFailure(result));
    return result.ok;
  } catch (error) {
    toastApiError(toast.error, error, 'Erro', 'Não foi possível preparar a impressão do contrato.');
    return false;
  }
}
