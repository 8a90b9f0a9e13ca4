import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage, mayHaveBeenTaken } from '../../data/api-error.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { formatDateBR } from '../../data/dates.ts';
import { todayAfterNight } from '../../data/days.ts';
import { formatCentavos } from '../../data/money.ts';
import { canBeInMixed, isCash } from '../../data/payment-codes.ts';
import { autoPrintBilledSale } from '../../sale/finished/auto-print-billed-sale.ts';
import { changeText } from '../../sale/payment/change-text.ts';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { faturarMesEstadia, fecharEstadia, refreshLodging } from '../hospedagem.ts';
import type { Estadia, PagamentoEstadia } from '../hospedagem-record.ts';
import { dayKey } from '../occupancy.ts';
import { GuestFacts } from './guest-facts.tsx';
import { OwedElsewhereNotice } from './owed-elsewhere-notice.tsx';

interface BillingStepProps {
  estadia: Estadia;
  /** A monthly guest pays the month and stays. */
  isMonthEnd: boolean;
  onLeave: () => void;
  onClosed: () => void;
}

export function BillingStep({ estadia, isMonthEnd, onLeave, onClosed }: BillingStepProps) {
  const { id, status, cliente_id, itens } = estadia;
  const total_centavos = estadia.a_cobrar_centavos ?? estadia.total_centavos;
  const isOwing = total_centavos > 0;
  const [metodo, setMetodo] = useState<string | null>(null);
  const [recebido, setRecebido] = useState<number | null>(total_centavos);
  const [shownTotal, setShownTotal] = useState(total_centavos);
  const methods = useQuery({ ...formasPagamentoQuery(), enabled: isOwing });
  const saving = useSave();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const isBusy = saving.isSaving || checkingStatus;
  const words = isMonthEnd ? monthWords : status === 'aberta' ? closingWords : owingWords;
  // Whatever else pays, pays the total.
  const isInCash = isCash(metodo);
  const recebido_centavos = isInCash ? (recebido ?? 0) : total_centavos;
  const troco_centavos = Math.max(0, recebido_centavos - total_centavos);

  // Something was posted or removed meanwhile: what was typed was meant for another amount.
  if (shownTotal !== total_centavos) {
    setShownTotal(total_centavos);
    setRecebido(total_centavos);
    setMetodo(null);
  }

  function confirm() {
    // An empty account makes no sale.
    if (!isOwing) void bill(itens.length > 0 ? [paidBy('dinheiro')] : []);
    else if (metodo) void ensureCaixaAberto(() => bill([paidBy(metodo)]));
  }

  const paidBy = (method: string): PagamentoEstadia => ({
    ...{ metodo: method, valor_centavos: total_centavos, recebido_centavos, troco_centavos },
    ...(cliente_id && { cliente_id }),
  });

  function bill(pagamentos: PagamentoEstadia[]) {
    return saving.run({
      async write(once) {
        const billed = await (isMonthEnd ? faturarMesEstadia : fecharEstadia)(id, once({ pagamentos }));
        void autoPrintBilledSale(billed?.venda_id);
      },
      success: [words.success, itens.length > 0 ? `${changeText(pagamentos)}${words.sold}` : 'O quarto está livre.'],
      failure: (error) =>
        mayHaveBeenTaken(error)
          ? toast.error(words.unanswered, 'O servidor não respondeu. Confira a estadia antes de tentar de novo.')
          : toast.error(words.failure, apiErrorMessage(error, 'Verifique se o caixa está aberto.')),
      refresh: () => {
        refreshLodging();
        refreshAfterSale();
      },
      onSaved: isMonthEnd ? onLeave : onClosed,
    });
  }

  return (
    <>
      <DialogBody ref={useEnterInField(confirm)} isLocked={isBusy} isSteady className="space-y-4">
        <GuestFacts estadia={estadia} />
        <div>
          <h3 className="font-semibold">{words.title}</h3>
          {isMonthEnd && (
            <p className="text-ink-muted">
              Gera a venda do consumo deste ciclo e zera a conta — o quarto continua ocupado.
            </p>
          )}
        </div>
        <p className="flex items-baseline justify-between gap-4">
          Total: <span className="money text-total font-semibold">{formatCentavos(total_centavos)}</span>
        </p>
        {status === 'aberta' && <OwedElsewhereNotice estadia={estadia} />}
        {hasStayedOn(estadia) && (
          <Notice tone="warning">
            A saída prevista era {formatDateBR(estadia.checkout_previsto).slice(0, 'dd/mm'.length)}. As noites a mais
            não entram sozinhas na conta.
          </Notice>
        )}
        {isOwing ? (
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="Forma de pagamento">
              <Select
                autoFocus
                placeholder="Selecione"
                options={(methods.data ?? [])
                  .filter(({ codigo }) => canBeInMixed(codigo))
                  .map(({ codigo, nome }) => ({ value: codigo, label: nome }))}
                value={metodo}
                onValueChange={setMetodo}
              />
            </Field>
            {isInCash && (
              <Field
                label="Valor recebido (R$)"
                hint={troco_centavos > 0 && `Troco: ${formatCentavos(troco_centavos)}`}
              >
                <MoneyField value={recebido} onValueChange={setRecebido} />
              </Field>
            )}
          </div>
        ) : (
          <p className="text-ink-muted">Não há nada a pagar.</p>
        )}
        <FailedReadNotice query={methods}>Não foi possível carregar as formas de pagamento.</FailedReadNotice>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isBusy} onClick={onLeave}>
          Voltar
        </Button>
        <SaveButton loading={isBusy} disabled={isOwing && !metodo} onSave={confirm}>
          {words.confirm}
        </SaveButton>
      </DialogFooter>
      {caixaGuardModal}
    </>
  );
}

/** For more nights than the agreed value covers. A monthly guest's rent comes by itself. */
function hasStayedOn({ status, tipo, checkout_previsto }: Estadia): boolean {
  const exit = dayKey(checkout_previsto);
  return status === 'aberta' && tipo !== 'mensal' && exit !== '' && exit < todayAfterNight();
}

const closingWords = {
  title: 'Fechar estadia',
  confirm: 'Confirmar fechamento',
  success: 'Estadia fechada',
  sold: 'A venda foi gerada com sucesso.',
  failure: 'Não foi possível fechar a estadia',
  unanswered: 'A estadia pode ter sido fechada',
};

/** For a guest who has left. */
const owingWords = {
  title: 'Cobrar consumo',
  confirm: 'Confirmar cobrança',
  success: 'Consumo cobrado',
  sold: 'A venda foi gerada com sucesso.',
  failure: 'Não foi possível cobrar o consumo',
  unanswered: 'O consumo pode ter sido cobrado',
};

const monthWords = {
  title: 'Faturar mês',
  confirm: 'Confirmar faturamento',
  success: 'Mês faturado',
  sold: 'A venda foi gerada e o quarto continua ocupado.',
  failure: 'Não foi possível faturar o mês',
  unanswered: 'O mês pode ter sido faturado',
};
