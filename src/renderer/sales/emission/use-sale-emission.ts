import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorDetail, apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { companyFiscalFlags, fiscalDocumentsPending } from '../../sale/fiscal-needs.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import { saveNfePreviewPdf } from '../save-fiscal-pdf.ts';
import type { VendaBusca } from '../venda-record.ts';
import { vincularClienteVenda } from '../vendas.ts';
import { type EmissionStep, startEmission } from './emission-flow.ts';
import { openDanfe } from './open-danfe.ts';
import { useIssuedNotes } from './use-issued-notes.ts';

export type SaleEmission = ReturnType<typeof useSaleEmission>;

/** What can be done about the notes of a list of `listed` sales. Each sale is given as `withIssuedNotes` answers it. */
export function useSaleEmission(listed: number | undefined) {
  const flags = companyFiscalFlags(useQuery(empresaAtualQuery()).data);
  const [step, setStep] = useState<EmissionStep | null>(null);
  const { withIssuedNotes, rememberNote, forgetNote } = useIssuedNotes(listed);
  const links = useSave();
  const previews = useSave();
  const danfes = useSave();

  function preview({ id }: VendaBusca) {
    const generate = () => previews.run({ row: id, write: () => saveNfePreviewPdf(id), failure: explain });

    function explain(error: unknown) {
      const reason = apiErrorDetail(error, 'Confira o cliente e os dados fiscais da venda.');
      if (!reason.toLowerCase().includes('vincule um cliente')) toast.error('Erro ao gerar a prévia da NF-e', reason);
      // A late refusal must not take the place of a note that is being issued meanwhile.
      else setStep((shown) => shown ?? { name: 'recipient', choose: link, leave: () => setStep(null) });
    }

    function link(cliente: { id: string }) {
      setStep(null);
      void links.run({
        row: id,
        write: () => vincularClienteVenda(id, cliente.id),
        failure: (error) =>
          toast.error('Não foi possível vincular o cliente', apiErrorMessage(error, 'Tente novamente.')),
        refresh: refreshAfterSale,
        onSaved: generate,
      });
    }

    void generate();
  }

  return {
    flags,
    step,
    withIssuedNotes,
    forgetNote,
    emit: (sale: VendaBusca) =>
      startEmission(sale, fiscalDocumentsPending(sale, flags), {
        show: setStep,
        onIssued: (kind) => rememberNote(sale.id, kind),
      }),
    preview,
    isPreviewing: (vendaId: string) => links.isSavingRow(vendaId) || previews.isSavingRow(vendaId),
    openDanfe: (sale: VendaBusca) =>
      danfes.run({
        row: sale.id,
        write: () => openDanfe(sale),
        failure: (error) =>
          toast.error('Erro ao abrir o DANFE', apiErrorDetail(error, 'Não foi possível gerar o DANFE.')),
      }),
    isOpeningDanfe: danfes.isSavingRow,
  };
}
