import { TextPromptDialog } from '../../../shell/text-prompt-dialog.tsx';
import { chosenPayment } from '../payment/chosen-payment.ts';
import { maskDeliveryDocument } from '../rules/delivery-input-rules.ts';
import { addressOneLine } from '../rules/delivery-text-rules.ts';
import { DeliveryTimePicker } from '../time/delivery-time-picker.tsx';
import { slotMinutes, waitMinutes } from './schedule-slot.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';
import type { Coupon } from './use-coupon.ts';

const LONGEST_NOTE = 1000;

interface CheckoutPromptsProps {
  storefront: OpenStorefront;
  checkout: Checkout;
  coupon: Coupon;
}

/** What the bag asks for in a small dialog of its own: note, document, coupon and time. */
export function CheckoutPrompts({ storefront, checkout, coupon }: CheckoutPromptsProps) {
  const { state, changeCliente, closeSheet } = storefront;
  const { dadosCliente, openSheets } = state;
  const closeNote = () => closeSheet('note');
  return (
    <>
      <TextPromptDialog
        open={openSheets.has('note')}
        title="Observação"
        description="Adicione uma observação ao seu pedido no campo abaixo"
        label="Observação"
        placeholder="Ex: Sem cebola, bem passado..."
        confirmLabel="Adicionar"
        multiline
        value={dadosCliente.observacaoPedido}
        onChange={(typed) => changeCliente({ observacaoPedido: typed.slice(0, LONGEST_NOTE) })}
        onConfirm={closeNote}
        onClose={closeNote}
      />
      <DocumentPrompt storefront={storefront} onConfirm={checkout.confirmDocument} />
      <TextPromptDialog
        open={openSheets.has('coupon')}
        title="Cupom de desconto"
        description="Adicione o cupom de desconto no campo abaixo"
        label="Código do cupom"
        placeholder="#"
        confirmLabel="Aplicar cupom"
        cancelLabel="Não, obrigado"
        loading={coupon.isChecking}
        value={coupon.typed}
        onChange={coupon.type}
        onConfirm={coupon.applyTyped}
        onCancel={coupon.giveUp}
        onClose={coupon.leave}
      />
      <TimePicker {...storefront} />
    </>
  );
}

function DocumentPrompt({ storefront, onConfirm }: { storefront: OpenStorefront; onConfirm: () => void }) {
  const { store, state, changeCliente, closeSheet } = storefront;
  const { cpf, formaPagamentoId } = state.dadosCliente;
  const isRequired = chosenPayment(formaPagamentoId, store.formas_pagamento).isOnline;
  return (
    <TextPromptDialog
      open={state.openSheets.has('document')}
      {...(isRequired ? requiredDocument : optionalDocument)}
      placeholder="000.000.000-00"
      mask={maskDeliveryDocument}
      value={cpf}
      onChange={(typed) => changeCliente({ cpf: typed })}
      onConfirm={onConfirm}
      onClose={() => closeSheet('document')}
    />
  );
}

const requiredDocument = {
  title: 'CPF ou CNPJ para pagamento online',
  description: 'Informe um CPF ou CNPJ valido para concluir o pagamento online.',
  label: 'CPF ou CNPJ obrigatório',
  confirmLabel: 'Salvar documento',
};

const optionalDocument = {
  title: 'CPF ou CNPJ',
  description: 'Informe um CPF ou CNPJ valido para incluir no pedido.',
  label: 'CPF ou CNPJ',
  confirmLabel: 'Adicionar',
};

function TimePicker({ store, state, change, closeSheet }: OpenStorefront) {
  const { empresa, horarios_funcionamento } = store;
  const isPickup = state.tipoEntrega === 'retirar';
  const delivery = addressOneLine({
    ...state.detalhesEndereco,
    ...state.confirmacaoEndereco,
    endereco: state.dadosCliente.endereco,
  });
  const pickup = [empresa.bairro, empresa.cidade, empresa.estado].filter(Boolean).join(', ');
  const close = () => closeSheet('time');
  const choose = (agendamentoDataHora: string) => {
    change({ agendamentoDataHora });
    close();
  };
  return (
    <DeliveryTimePicker
      open={state.openSheets.has('time')}
      tipoEntrega={state.tipoEntrega}
      enderecoPrincipal={
        isPickup ? empresa.endereco || 'Retirada na loja' : delivery.principal || 'Endereco de entrega'
      }
      enderecoSecundario={isPickup ? pickup : delivery.referencia}
      horariosFuncionamento={horarios_funcionamento}
      tempoEntregaMinutos={slotMinutes(state, store)}
      esperaMinutos={waitMinutes(state, store)}
      value={state.agendamentoDataHora}
      onConfirm={choose}
      onClear={() => choose('')}
      onClose={close}
    />
  );
}
