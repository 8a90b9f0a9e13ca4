import { toastApiError } from '../../data/api-error.ts';
import { buscarEmpresaAtual } from '../../data/company/empresa.ts';
import { describePrintFailure } from '../../printing/print-result.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Contrato, contractCompanySnapshot, contractCustomerSnapshot } from '../contrato-record.ts';

/** Answers whether the contract was printed. What went wrong, the user has been told by then. */
export async function printContract(read: () => Promise<Contrato> | Contrato): Promise<boolean> {
  try {
    // The list doesn't wait for the paper.
    const document = import('../document/build-contract-print-html.ts');
    const [contrato, empresa, { buildContractPrintHtml }] = await Promise.all([read(), buscarEmpresaAtual(), document]);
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
