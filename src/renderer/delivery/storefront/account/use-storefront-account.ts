import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { filledFields } from '../../../data/filled-fields.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { fetchSession, logOut, readCustomerToken, updateProfile } from '../api/delivery-customer.ts';
import { type DeliveryCustomerSession, toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import type { Storefront, StorefrontAccount, StorefrontAddress } from '../page/storefront-state.ts';
import { maskDeliveryDocument, maskDeliveryPhone } from '../rules/delivery-input-rules.ts';
import { STORE_CREDIT_METHOD_ID } from '../rules/payment-method-rules.ts';
import { type CustomerProfile, profileToSave } from './account-checks.ts';
import { type AccountEntry, emptyAccountEntry } from './account-entry.ts';

/** Who orders: a guest, or a customer with an account at this store. */
export function useStorefrontAccount(storefront: Storefront, address: StorefrontAddress): StorefrontAccount {
  const { slug, read, change, openSheet } = storefront;
  const [entry, setEntry] = useState(emptyAccountEntry);
  const profileOnServer = useProfileSaving(storefront);
  const isSessionChecked = useSessionCheck(slug, (session) => {
    // Who has signed in meanwhile stays.
    if (read().cliente) return;
    if (session) return applyCustomerSession(session);
    change({ enderecoSelecionadoId: '' });
    address.showDeviceAddresses();
  });

  function applyCustomerSession({ cliente, enderecos }: DeliveryCustomerSession) {
    const { dadosCliente } = read();
    const own = {
      nome: cliente.nome ?? '',
      telefone: maskDeliveryPhone(cliente.telefone ?? ''),
      email: cliente.email ?? '',
      cpf: maskDeliveryDocument(cliente.cpf ?? ''),
    };
    profileOnServer.current = profileText(own, own);
    change({ cliente, dadosCliente: { ...dadosCliente, ...filledFields(own) }, enderecoSelecionadoId: '' });
    address.showAccountAddresses(enderecos);
    const principal = enderecos.find((saved) => saved.principal) ?? enderecos[0];
    if (principal) address.selectAddress(toEnderecoSalvo(principal), principal.id, true);
  }

  function openAuthSheet(modo: AccountEntry['modo'] = 'login') {
    const { cliente, dadosCliente } = read();
    const telefone = maskDeliveryPhone(cliente?.telefone || dadosCliente.telefone);
    setEntry({ ...emptyAccountEntry, modo, nome: cliente?.nome || dadosCliente.nome, telefone });
    openSheet('login');
  }

  async function logoutCustomer() {
    const told = logOut(slug).then(
      () => true,
      () => false,
    );
    const { dadosCliente } = read();
    const { formaPagamentoId } = dadosCliente;
    change({
      cliente: null,
      enderecoSelecionadoId: '',
      dadosCliente: {
        ...dadosCliente,
        // The next one to sign in here would get them into their own profile.
        email: '',
        cpf: '',
        formaPagamentoId: formaPagamentoId === STORE_CREDIT_METHOD_ID ? '' : formaPagamentoId,
      },
    });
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

const TYPING_PAUSE_MS = 600;

/** Keeps the account's profile in step with the checkout. The answered ref holds what the server has. */
function useProfileSaving({ slug, state, read, change }: Storefront) {
  const onServer = useRef('');
  const { cliente, dadosCliente, openSheets } = state;
  const isBeingTyped = openSheets.has('guest-data') || openSheets.has('document');
  const profile = cliente && !isBeingTyped ? profileText(dadosCliente, cliente) : '';

  const save = useEffectEvent(async () => {
    onServer.current = profile;
    try {
      const saved = await updateProfile(slug, JSON.parse(profile));
      const isLatest = onServer.current === profile && read().cliente?.id === saved.cliente.id;
      if (isLatest) change({ cliente: saved.cliente });
    } catch {
      // The next change tries again.
      if (onServer.current === profile) onServer.current = '';
    }
  });
  useEffect(() => {
    if (!profile || profile === onServer.current) return;
    const timer = setTimeout(save, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [profile]);
  return onServer;
}

function profileText(typed: CustomerProfile, known: CustomerProfile): string {
  return JSON.stringify(profileToSave(typed, known));
}
