import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import type { PagadorPix } from '../../../sale/payment/pix/cobranca-pix-record.ts';
import type { PixOnlineRequest } from '../../../sale/payment/pix/pix-charge.ts';
import { usePixOnline } from '../../../sale/payment/pix/use-pix-online.tsx';
import type { PagamentoVenda } from '../../../sale/venda-payload-record.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { usePermissions } from '../../../shell/use-permissions.ts';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { refreshAfterClosing } from '../../refresh-comandas.ts';
import { BatchSuccess } from '../../table/batch-success.tsx';
import { keepClosing } from '../follow-up/unfollowed-closings.ts';
import { bookComandaPix } from './book-comanda-pix.ts';
import {
  type ComandaPix,
  forgetComandaPix,
  keepComandaPix,
  latestComandaPix,
  paidBill,
  paysSeveral,
  useKeptComandaPix,
} from './kept-comanda-pix.ts';
import type { ComandaPixRequest } from './start-comanda-pix.ts';

interface ComandaPixOptions {
  onClosed: () => void;
  /** What follows a close is known. */
  isReady: boolean;
}

/**
 * Takes PIX Online for comandas as long as their screen is open, whatever becomes of the dialog in which a payment began, and
 * goes on with a charge that an earlier visit left. The screen draws `pixDialogs`.
 */
export function useComandaPix({ onClosed, isReady }: ComandaPixOptions) {
  const { temPermissao } = usePermissions();
  const { iniciarPixOnline, resumePixOnline, modal } = usePixOnline();
  const [batchSale, setBatchSale] = useState<VendaDaComanda | null>(null);
  const saving = useSave();
  const mayResume = isReady && temPermissao('comandas:fechar');
  const kept = useKeptComandaPix();

  useEffect(() => {
    if (!kept || !mayResume) return;
    const { charge } = kept;
    const created = { ...kept, origemId: '', valorCentavos: charge.valorCentavos, cliente: unknownPayer };
    return resumePixOnline({ ...pixRequest(created, kept), origemNome: paidBill(kept) }, charge);
  }, [kept?.charge.created.gateway_payment_id, mayResume]);

  function pixRequest(request: ComandaPixRequest, kept?: ComandaPix): PixOnlineRequest {
    const { comandaIds, numero, adicionais, extrasCentavos, origemId, valorCentavos, cliente } = request;
    let pix = kept;
    return {
      origemTipo: 'comanda_faturamento',
      origemId,
      origemNome: 'a comanda',
      valorCentavos,
      cliente,
      onKeep(charge) {
        if (charge) {
          pix = { comandaIds, numero, adicionais, extrasCentavos, charge };
          keepComandaPix(pix);
        } else if (pix) forgetComandaPix(pix);
      },
      onPagamentoConfirmado: async (pagamento) => pix && book(latestComandaPix(pix), pagamento),
    };
  }

  function book(pix: ComandaPix, pagamento: PagamentoVenda): Promise<boolean> {
    return saving.run({
      async write() {
        const booked = await bookComandaPix(pix, pagamento);
        if (!booked.isFirst) return booked;
        if (booked.excessCentavos > 0) tellExcess(pix, booked.excessCentavos);
        if (booked.closed && !paysSeveral(pix)) keepClosing(booked.closed);
        return booked;
      },
      success: ({ closed, openCentavos, isFirst }) => {
        if (closed && !isFirst) return ['Comanda fechada', 'A nota e o recibo continuam na outra aba.'];
        if (closed) return ['Comanda fechada', 'Comanda foi fechada e convertida em venda com sucesso!'];
        if (openCentavos === 0) return 'Pagamento registrado';
        return ['Pagamento registrado', 'A conta aumentou enquanto o cliente pagava. Cobre o restante.'];
      },
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao fechar comanda')),
      refresh: refreshAfterClosing,
      onSaved({ closed, isFirst }) {
        if (!closed || !isFirst) return;
        if (paysSeveral(pix)) setBatchSale(closed.venda);
        else onClosed();
      },
    });
  }

  return {
    startPix: (request: ComandaPixRequest) => iniciarPixOnline(pixRequest(request)),
    pixDialogs: (
      <>
        {modal}
        {batchSale && <BatchSuccess venda={batchSale} onClose={() => setBatchSale(null)} />}
      </>
    ),
  };
}

/** It stays on the screen: the register counts this cash as handed over. */
function tellExcess(pix: ComandaPix, centavos: number): void {
  toast.lastingError(
    `excess:${pix.charge.created.gateway_payment_id}`,
    `Devolva ${formatCentavos(centavos)} em dinheiro ao cliente`,
    `O PIX pagou mais do que ${paidBill(pix)} custou: a conta diminuiu enquanto ele pagava.`,
  );
}

/** A kept charge needs no payer: the gateway has it. */
const unknownPayer: PagadorPix = { id: null, nome: '', cpf_cnpj: '', telefone: null, email: null };
