import type { Empresa } from '../../data/company/empresa-record.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { getCounterPrintContext, receiptCompany } from '../../printing/print-context.ts';
import { printDocument } from '../../printing/print-document.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { saveHtmlAsPdf } from '../../printing/save-html-as-pdf.ts';
import type { PaperModel } from '../../sales/details/reprint-model-chooser.tsx';
import { a4Listing } from './listagem-vendas-a4.ts';
import { type ListagemVendas, type ListagemVendasCabecalho, listingHeader } from './listagem-vendas-record.ts';
import { thermalListing } from './listagem-vendas-thermal.ts';

/** True when it was printed; a failure has been shown to the user by then. */
export async function imprimirListagemVendas(
  listagem: ListagemVendas,
  modelo: PaperModel = 'termica',
): Promise<boolean> {
  const print = modelo === 'a4' ? imprimirListagemVendasA4 : imprimirListagemVendasTermica;
  return (await withFailureToast('Erro ao imprimir', () => print(listagem))).ok;
}

/** False also when the user gave up. */
export async function salvarListagemVendasPdf(listagem: ListagemVendas): Promise<boolean> {
  const { ok, canceled } = await withFailureToast('Erro ao salvar PDF', async () =>
    saveHtmlAsPdf(await gerarListagemVendasA4Html(listagem), 'Listagem de Vendas.pdf'),
  );
  return ok && !canceled;
}

async function imprimirListagemVendasTermica(listagem: ListagemVendas) {
  const paper = await getCounterPrintContext();
  return printDocument({ html: thermalListing(listagem, obterCabecalhoListagemVendas(paper.company), paper) });
}

async function imprimirListagemVendasA4(listagem: ListagemVendas) {
  const html = await gerarListagemVendasA4Html(listagem);
  return printDocument({ html, tipo: 'documentos', pageSizeMm: { width: 210, height: 297 } });
}

async function gerarListagemVendasA4Html(listagem: ListagemVendas): Promise<string> {
  return a4Listing(listagem, obterCabecalhoListagemVendas(await receiptCompany()));
}

function obterCabecalhoListagemVendas(company: Partial<Empresa>): ListagemVendasCabecalho {
  return listingHeader(company, getStoredUser()?.nome, new Date());
}
