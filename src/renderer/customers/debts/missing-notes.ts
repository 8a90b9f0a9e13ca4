import { toastApiError } from '../../data/api-error.ts';
import { buscarEmpresaAtual } from '../../data/company/empresa.ts';
import { type CompanyFiscalFlags, companyFiscalFlags, fiscalDocumentsPending } from '../../sale/fiscal-needs.ts';
import { readSale } from '../../sales/many-sales.ts';
import { emitirNfceAgora, emitirNfeAgora, emitirNfseAgora } from '../../sales/notas-fiscais.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type PaymentBatch, paidSales } from './payment-batch.ts';

/** Issues the notes that the paid sales still lack, and tells of each. Fails only when the company can't be read. */
export async function issueMissingNotes(batch: PaymentBatch): Promise<void> {
  const flags = companyFiscalFlags(await buscarEmpresaAtual());
  for (const [vendaId, numero] of paidSales(batch)) {
    const label = `Venda #${numero}`;
    await issueNotesOfSale({ vendaId, clienteId: batch.clienteId, label }, flags).catch((error) =>
      toastApiError(toast.error, error, `Erro ao emitir NF — ${label}`, 'Você pode tentar de novo em Buscar Vendas.'),
    );
  }
}

async function issueNotesOfSale(
  { vendaId, clienteId, label }: { vendaId: string; clienteId: string; label: string },
  flags: CompanyFiscalFlags,
): Promise<void> {
  const sale = await readSale(vendaId);
  const lacks = fiscalDocumentsPending(sale, flags);
  if (lacks.precisaEscolherProduto) {
    toast.info(label, 'Escolha NFC-e ou NF-e em Financeiro > Buscar Vendas.');
    return;
  }
  if (!lacks.faltaAlguma) toast.info(label, 'Nenhuma nota pendente pra essa venda.');
  if (lacks.precisaNFCe) {
    await emitirNfceAgora(vendaId, sale.clienteDocumento, sale.clienteNome);
    toast.success(`NFC-e emitida — ${label}`);
  }
  if (lacks.precisaNFe) {
    await emitirNfeAgora(vendaId, clienteId);
    toast.success(`NF-e emitida — ${label}`);
  }
  if (lacks.precisaNFSe) {
    const { status } = await emitirNfseAgora(vendaId);
    if (status !== 'autorizada') throw new Error(`Status inesperado: ${status}`);
    toast.success(`NFS-e emitida — ${label}`);
  }
}
