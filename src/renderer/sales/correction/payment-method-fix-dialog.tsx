import { PencilLine } from 'lucide-react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatCurrency } from '../../data/money.ts';
import { isOnlinePayment } from '../../data/payment-codes.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { toastFailedChange } from '../after-sale/failure-toast.ts';
import { OwnerPasswordField, useConsentKeys } from '../after-sale/owner-password-field.tsx';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import { NON_CORRECTABLE_PAYMENT_METHODS, type PagamentoVendaDetalhe } from '../venda-record.ts';
import { corrigirFormaPagamento } from '../vendas.ts';

interface PaymentMethodFixDialogProps {
  saleId: string;
  numeroVenda?: number | string;
  pagamento: Pick<PagamentoVendaDetalhe, 'id' | 'metodo' | 'valor'>;
  formas: readonly FormaPagamento[];
  onClose: () => void;
  onCorrigido: () => void;
}

/** Puts right the method under which a payment was noted; its amount stays. */
export function PaymentMethodFixDialog({
  saleId,
  numeroVenda,
  pagamento,
  formas,
  onClose,
  onCorrigido,
}: PaymentMethodFixDialogProps) {
  const form = useForm({ initial: { metodo: '', senha: '' }, check: (body) => ({ body, errors: {} }) });
  const saving = useSave();
  const keys = useConsentKeys(correct);
  const { metodo, senha } = form.body;
  const isComplete = metodo !== '' && senha !== '';
  const nameOf = (code: string) => formas.find(({ codigo }) => codigo === code)?.nome ?? code;
  const options = formas
    .filter(({ codigo, ativo }) => ativo !== false && codigo !== pagamento.metodo)
    // What an online method takes is noted by the gateway, never by hand.
    .filter(({ codigo }) => !NON_CORRECTABLE_PAYMENT_METHODS.includes(codigo) && !isOnlinePayment(codigo))
    .map(({ codigo, nome }) => ({ value: codigo, label: nome }));

  function correct() {
    if (!isComplete) return;
    void saving.run({
      write: () => corrigirFormaPagamento(saleId, pagamento.id, metodo, senha),
      success: ['Forma de pagamento corrigida', `${nameOf(pagamento.metodo)} → ${nameOf(metodo)}`],
      failure: (error) => toastFailedChange(error, 'Não foi possível corrigir', 'Tente novamente.'),
      refresh: refreshAfterSale,
      onSaved: onCorrigido,
    });
  }

  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<PencilLine />}
      title="Corrigir forma de pagamento"
      subtitle={numeroVenda ? `Venda #${numeroVenda}` : undefined}
      saveText="Corrigir"
      disabled={!isComplete}
      loading={saving.isSaving}
      onSave={correct}
      onClose={() => !saving.isSaving && onClose()}
    >
      <div ref={keys} className="space-y-4">
        <FactList>
          <Fact label="Lançado como">
            {nameOf(pagamento.metodo)} · {formatCurrency(pagamento.valor)}
          </Fact>
        </FactList>
        <Field
          label="Forma correta"
          hint={options.length === 0 && 'Nenhuma outra forma de pagamento ativa na empresa.'}
        >
          <Select placeholder="Selecione" options={options} {...form.field('metodo')} />
        </Field>
        <OwnerPasswordField {...form.text('senha')} />
        <p className="text-xs text-ink-muted">
          O valor não muda, só a forma. A taxa da forma nova é recalculada e a troca fica registrada no histórico. Não é
          possível corrigir se a venda tiver NFC-e/NF-e autorizada ou se o caixa desse pagamento já foi fechado.
        </p>
      </div>
    </FormModal>
  );
}
