import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { toast } from '../../../shell/ui/toast.ts';
import { clearCustomerToken, fetchSession, logOut, readCustomerToken } from '../api/delivery-customer.ts';
import { type DeliveryCustomerSession, toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import { whenSessionEnds } from '../api/public-delivery-call.ts';
import { emptyDraft } from '../page/checkout-draft.ts';
import type { Storefront, StorefrontAccount, StorefrontAddress } from '../page/storefront-state.ts';
import { maskDeliveryDocument, maskDeliveryPhone } from '../rules/delivery-input-rules.ts';
import { type AccountEntry, emptyAccountEntry } from './account-entry.ts';

/** Who orders: a guest, or a customer with an account at this store. */
export function useStorefrontAccount(storefront: Storefront, address: StorefrontAddress): StorefrontAccount {
  const { slug, state, read, change, openSheet } = storefront;
  const [entry, setEntry] = useState(emptyAccountEntry);
  /** Whose session has ended in the middle of an order. */
  const interrupted = useRef('');
  /** Until then, what stands in the checkout is of an earlier visit, or of a customer who has signed out. */
  const hasSeenCheckout = useRef(false);
  useEffect(() => {
    if (state.etapaSacola === 'finalizacao') hasSeenCheckout.current = true;
  }, [state.etapaSacola]);

  const isSessionChecked = useSessionCheck(slug, (session) => {
    // Who has signed in meanwhile stays.
    if (read().cliente) return;
    if (session) return applyCustomerSession(session);
    change({ enderecoSelecionadoId: '' });
    address.showDeviceAddresses();
  });
  useEndOfSession((message) => {
    const { cliente } = read();
    if (!cliente) return;
    clearCustomerToken();
    interrupted.current = cliente.id;
    openAuthSheet('login', message);
    change({ cliente: null, enderecoSelecionadoId: '' });
    address.showDeviceAddresses();
  });

  function applyCustomerSession({ cliente, enderecos }: DeliveryCustomerSession) {
    const isBack = interrupted.current === cliente.id;
    const isOwnOrder = interrupted.current ? isBack : hasSeenCheckout.current;
    interrupted.current = '';
    if (!isOwnOrder) beginCheckout();
    const { dadosCliente } = read();
    const own = {
      nome: cliente.nome || dadosCliente.nome,
      telefone: maskDeliveryPhone(cliente.telefone || dadosCliente.telefone),
      email: cliente.email || dadosCliente.email,
      cpf: maskDeliveryDocument(cliente.cpf || dadosCliente.cpf),
    };
    // The order may be for somebody else.
    change({ cliente, dadosCliente: { ...dadosCliente, ...(!isBack && own) }, enderecoSelecionadoId: '' });
    address.showAccountAddresses(enderecos);
    const principal = enderecos.find((saved) => saved.principal) ?? enderecos[0];
    if (principal) address.selectAddress(toEnderecoSalvo(principal), principal.id, true);
  }

  function beginCheckout() {
    const { dadosCliente, tipoEntrega, agendamentoDataHora } = emptyDraft;
    change({
      cupomAplicado: null,
      dadosCliente,
      tipoEntrega,
      agendamentoDataHora,
      valorTroco: '',
      trocoDefinido: false,
    });
    address.forgetSelectedAddress();
  }

  function openAuthSheet(modo: AccountEntry['modo'] = 'login', erro = '') {
    const { cliente, dadosCliente } = read();
    const telefone = maskDeliveryPhone(cliente?.telefone || dadosCliente.telefone);
    setEntry({ ...emptyAccountEntry, modo, erro, nome: cliente?.nome || dadosCliente.nome, telefone });
    openSheet('login');
  }

  async function logoutCustomer() {
    const told = logOut(slug).then(
      () => true,
      () => false,
    );
    const { dadosCliente } = read();
    // The next one to sign in here would order with them.
    change({ cliente: null, enderecoSelecionadoId: '', dadosCliente: { ...dadosCliente, email: '', cpf: '' } });
    hasSeenCheckout.current = false;
    address.showDeviceAddresses();
    if (await told) toast.success('Sessao encerrada', 'Voce saiu da sua conta delivery.');
  }

  return {
    isSessionChecked,
    openAuthSheet,
    logoutCustomer,
    entry,
    changeEntry: (changes) => setEntry((latest) => ({ ...latest, ...changes })),
    applyCustomerSession,
  };
}

/** Whether it is known who is there. Without a session, for whatever reason, the page goes on with a guest. */
function useSessionCheck(slug: string, onChecked: (session: DeliveryCustomerSession | null) => void): boolean {
  const [checkedSlug, setCheckedSlug] = useState<string>();
  const finish = useEffectEvent((session: DeliveryCustomerSession | null) => {
    onChecked(session);
    setCheckedSlug(slug);
  });
  useEffect(() => {
    let isGone = false;
    const session = slug && readCustomerToken() ? fetchSession(slug).catch(() => null) : Promise.resolve(null);
    void session.then((found) => !isGone && finish(found));
    return () => {
      isGone = true;
    };
  }, [slug]);
  return checkedSlug === slug;
}

/** The store knows the customer no more, and says so to whichever call came first. */
function useEndOfSession(onEnd: (message: string) => void): void {
  const end = useEffectEvent(onEnd);
  useEffect(() => whenSessionEnds(end), []);
}
