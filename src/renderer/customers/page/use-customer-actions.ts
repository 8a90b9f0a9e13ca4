import {
  HandCoins,
  History,
  MessageCircle,
  Pencil,
  Plus,
  ReceiptText,
  Send,
  ShoppingBag,
  Trash2,
  Wallet,
} from 'lucide-react';
import { onlyDigits } from '../../data/digits.ts';
import { whatsappChatLink } from '../../data/international-phone.ts';
import { isOfflineMode, useOfflineMode } from '../../data/offline-mode.ts';
import { openOutside } from '../../data/open-outside.ts';
import type { Action } from '../../shell/page/action.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente } from '../cliente-record.ts';

/** What the page has open. */
export type PageDialog = { name: 'new'; customer?: undefined } | { name: CustomerDialogName; customer: Cliente };

type CustomerDialogName = 'edit' | 'sales' | 'debtPayments' | 'pending' | 'charge' | 'credit' | 'creditHistory';

/** In the order and with the words of the row menu. */
export type CustomerActions = Record<CustomerDialogName | 'chat' | 'remove', Action>;

export function useCustomerActions(open: (dialog: PageDialog) => void, askToDelete: (customer: Cliente) => void) {
  const isOffline = useOfflineMode();

  /** The card keeps these buttons enabled, and so they tell why nothing opens. */
  const onlineOnly = (name: string, run: () => void) => ({
    disabled: isOffline,
    run: () =>
      isOfflineMode()
        ? toast.error('Ação indisponível offline', `${name} fica disponível apenas com conexão ao servidor.`)
        : run(),
  });

  const create: Action = {
    label: 'Novo Cliente',
    icon: Plus,
    ...onlineOnly('Criar cliente', () => open({ name: 'new' })),
  };

  function ofCustomer(customer: Cliente): CustomerActions {
    const opens = (name: CustomerDialogName) => () => open({ name, customer });
    const phone = customer.telefone ?? '';
    return {
      edit: { label: 'Editar', icon: Pencil, ...onlineOnly('Editar cliente', opens('edit')) },
      sales: { label: 'Histórico de vendas', icon: ShoppingBag, run: opens('sales') },
      debtPayments: { label: 'Histórico de abatimentos', icon: ReceiptText, run: opens('debtPayments') },
      pending: { label: 'Pendentes', icon: HandCoins, run: opens('pending') },
      charge: { label: 'Cobrar no WhatsApp', icon: Send, hidden: customer.saldo_devedor <= 0, run: opens('charge') },
      credit: { label: 'Crédito', icon: Wallet, run: opens('credit') },
      creditHistory: { label: 'Histórico de crédito', icon: History, run: opens('creditHistory') },
      chat: {
        label: 'WhatsApp',
        icon: MessageCircle,
        disabled: onlyDigits(phone).length < 10 && 'Cliente sem telefone cadastrado',
        run: () => openOutside(whatsappChatLink(phone)),
      },
      remove: {
        label: 'Excluir',
        icon: Trash2,
        danger: true,
        ...onlineOnly('Excluir cliente', () => askToDelete(customer)),
      },
    };
  }

  return { create, ofCustomer };
}
