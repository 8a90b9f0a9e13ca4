/*
 * Holds the address form's entry and runs its three slow actions: looking up a postal code,
 * locating the device and saving. The entry lives in a store, so code that resumes after an await
 * can read the latest one. Each action takes a changer from duringThisVisit before it waits, and
 * that changer does nothing once the form has been opened anew or left. A changed postal code
 * starts a lookup, whether it was typed or came with the location.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { focusFirstError } from '../../../shell/form/first-error.ts';
import { createStore, useStore } from '../../../shell/store.ts';
import { type FoundAddress, locateAddress, lookupDeliveryCep } from './address-lookups.ts';
import { type AddressErrors, type EnderecoEntrega, validateEnderecoEntrega } from './endereco-entrega.ts';

interface AddressEntry {
  /** Of the saved address that is being edited; empty for a new one. */
  id: string;
  values: EnderecoEntrega;
  errors: AddressErrors;
  /** Above the save button. */
  message: string;
  cepHint: string;
  /** The form holds this postal code's address already. */
  knownCep: string;
  isLocating: boolean;
  isSaving: boolean;
}

export type SaveAddress = (address: EnderecoEntrega, editedId: string) => Promise<void>;

export type AddressForm = ReturnType<typeof useAddressForm>;

/** The address that is being typed, if any. What is answered late changes no other visit to the form. */
export function useAddressForm(first: EnderecoEntrega | null, onSalvar: SaveAddress) {
  // Only the first render's value counts; later the entry changes through show and the changers.
  const [entries] = useState(() => createStore(first && newEntry(first)));
  const entry = useStore(entries);
  // Only the identity of this object matters: show puts a new one here, which cuts off the
  // changers of the visit before.
  const visit = useRef({});
  const cepLookup = useRef<AbortController>(undefined);
  const form = useRef<HTMLFormElement>(null);
  const numberField = useRef<HTMLInputElement>(null);

  useEffect(() => () => cepLookup.current?.abort(), []);

  function show(next: AddressEntry | null) {
    visit.current = {};
    cepLookup.current?.abort();
    entries.set(next);
  }

  /** Changes the entry for as long as this visit lasts. */
  function duringThisVisit() {
    const begun = visit.current;
    return (changes: (entry: AddressEntry) => Partial<AddressEntry>) => {
      const latest = entries.get();
      // Merges into the latest entry, not the one from before the wait, so fields typed meanwhile
      // are kept.
      if (latest && visit.current === begun) entries.set({ ...latest, ...changes(latest) });
    };
  }

  function type(typed: Partial<EnderecoEntrega>) {
    duringThisVisit()(({ values, errors }) => ({
      values: { ...values, ...typed },
      errors: { ...errors, ...cleared(typed), ...(typed.semNumero && { numero: undefined }) },
      message: '',
    }));
    // entry is from the last render and still has the code before this change, while followCep
    // reads the new one from the store. Comparing digits means that "01310100" becoming
    // "01310-100" starts nothing.
    if (typed.cep !== undefined && onlyDigits(typed.cep) !== onlyDigits(entry?.values.cep)) void followCep();
  }

  async function followCep() {
    // Even an incomplete code ends the running lookup, whose answer would belong to a code no
    // longer in the field.
    cepLookup.current?.abort();
    const change = duringThisVisit();
    const asked = entries.get();
    const cep = onlyDigits(asked?.values.cep);
    if (!asked || cep.length !== 8 || cep === asked.knownCep) {
      // The searching hint must go, as its lookup has just been aborted and won't clear it.
      // Another hint stays until the field is emptied.
      return change(({ cepHint }) => ({ cepHint: cep === '' || cepHint === SEARCHING ? '' : cepHint }));
    }
    const lookup = new AbortController();
    cepLookup.current = lookup;
    const focusNumber = focusLater(numberField);
    // Forgetting the known code lets the customer return to it and have its address filled in
    // again.
    change(() => ({ cepHint: SEARCHING, knownCep: '' }));
    const { found, cepHint } = await lookupDeliveryCep(cep, lookup.signal).then(
      (address) => ({
        found: address,
        cepHint: address ? '' : 'Não achamos esse CEP. Confira ou preencha os campos abaixo.',
      }),
      () => ({ found: null, cepHint: 'Não deu pra consultar o CEP agora. Preencha os campos abaixo.' }),
    );
    // An aborted lookup may end in the failure branch above; its hint must not cover that of a
    // newer one.
    if (lookup.signal.aborted) return;
    change(({ values, errors }) => ({
      cepHint,
      values: { ...values, ...newsIn(found, asked.values, values) },
      errors: found ? { ...errors, ...cleared(found), cep: undefined } : errors,
    }));
    // Without a street there is still a field to fill in before the number.
    if (found?.rua) focusNumber();
  }

  async function locate() {
    const change = duringThisVisit();
    const asked = entries.get();
    if (!asked || asked.isLocating) return;
    const focusNumber = focusLater(numberField);
    change(() => ({ isLocating: true, message: '' }));
    try {
      const found = await locateAddress();
      let hasNewCep = false;
      // The callback runs at once or, if the visit is over, not at all; hasNewCep then stays false
      // and no lookup follows.
      change(({ values }) => {
        const news = newsIn(found, asked.values, values);
        hasNewCep = news.cep !== undefined && news.cep !== values.cep;
        return { values: { ...values, ...news, semNumero: false }, errors: {} };
      });
      focusNumber();
      // The lookup's non-empty parts then replace those from the location, except in fields
      // changed meanwhile.
      if (hasNewCep) void followCep();
    } catch (error) {
      change(() => ({ message: apiErrorMessage(error) }));
    } finally {
      change(() => ({ isLocating: false }));
    }
  }

  async function save() {
    const change = duringThisVisit();
    const typed = entries.get();
    // Ignores a second submit while the first is running.
    if (!typed || typed.isSaving) return;
    const { id, values } = typed;
    const errors = validateEnderecoEntrega(values);
    if (Object.keys(errors).length > 0) {
      // flushSync draws the errors at once, so that focusFirstError finds them in the form.
      flushSync(() => change(() => ({ errors, message: 'Confira os campos marcados.' })));
      return focusFirstError(form.current);
    }
    change(() => ({ errors, message: '', isSaving: true }));
    try {
      // Validation lets "sp" through, so the capitals are made here.
      await onSalvar({ ...values, estado: values.estado.toUpperCase() }, id);
    } catch (error) {
      change(() => ({ message: apiErrorMessage(error, 'Não deu pra salvar o endereço. Tente de novo.') }));
    } finally {
      change(() => ({ isSaving: false }));
    }
  }

  return {
    entry,
    ref: form,
    numberField,
    type,
    locate,
    save,
    // Marking the code as known keeps a saved address as it was stored, with no lookup on opening.
    open: (values: EnderecoEntrega, id = '') => show({ ...newEntry(values), id, knownCep: onlyDigits(values.cep) }),
    leave: () => show(null),
  };
}

const SEARCHING = 'Buscando o CEP...';

function newEntry(values: EnderecoEntrega): AddressEntry {
  return { id: '', values, errors: {}, message: '', cepHint: '', knownCep: '', isLocating: false, isSaving: false };
}

/** What is found goes into the form, except where the customer has typed something else meanwhile. */
function newsIn(found: FoundAddress | null, asked: EnderecoEntrega, now: EnderecoEntrega): FoundAddress {
  const news = Object.entries(found ?? {}).filter(([name, text]) => {
    const field = name as keyof FoundAddress;
    // If the street was empty when asked and is "Rua B" now, the found street is dropped. Empty
    // finds are dropped too, so they blank no field.
    return text && asked[field] === now[field];
  });
  return Object.fromEntries(news);
}

/**
 * The keys are kept with undefined as their value, so that spreading them over the errors wipes
 * the old messages.
 */
function cleared(fields: object): AddressErrors {
  return Object.fromEntries(Object.keys(fields).map((name) => [name, undefined]));
}

/** Leads on to the house number, unless the customer has gone to another field by themselves. */
function focusLater(field: RefObject<HTMLInputElement | null>) {
  // Remembered at the time of the call, so this has to be called before the wait and the function
  // it returns after it.
  const begun = document.activeElement;
  return () =>
    setTimeout(() => {
      const focused = document.activeElement;
      // Focus moves if it is still where it began, or on something like a button or the page
      // itself.
      if (focused === begun || !focused?.matches('input, select')) field.current?.focus();
    }, 50);
}
