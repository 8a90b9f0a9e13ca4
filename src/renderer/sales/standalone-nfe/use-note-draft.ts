/*
 * Holds the state of one standalone note and fills it from three look-ups: a returned sale, a CNPJ
 * and a CEP. Sections call the functions returned here; these write to the form and, where an
 * answer is needed, hand a request to `useLookup`. All three share one slot, so starting one
 * overtakes another, and edits that make a pending answer pointless abandon it first. Form errors
 * are reported apart from `error`, which holds the message of the last failed action.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { lookupCep } from '../../customers/lookup-cep.ts';
import { lookupCnpj } from '../../customers/lookup-cnpj.ts';
import { apiErrorMessage } from '../../data/api-error.ts';
import { onlyDigits } from '../../data/digits.ts';
import { useForm } from '../../shell/form/use-form.ts';
import { fillAroundTyping } from '../../shell/ui/fields/fill-around-typing.ts';
import type { OperacaoNotaAvulsa } from '../relatorio-fiscal-record.ts';
import { buscarVendaNotaAvulsa, destinatariosNotaAvulsaQuery } from './nota-avulsa.ts';
import { type DestinatarioNotaAvulsa, type DestinatarioRecebido, kindOf } from './nota-avulsa-record.ts';
import { blankNote, checkNote, withKind, withRecipient, withReturnedSale } from './note-form.ts';
import { companyAsRecipient, withCepAddress } from './note-recipient.ts';

export type NoteDraft = ReturnType<typeof useNoteDraft>;

/** The form of one opening, the look-ups that fill it, and its one error line. */
export function useNoteDraft(initialSaleNumber?: string) {
  const form = useForm({ initial: blankNote(initialSaleNumber), check: checkNote, showsErrorsAtOnce: true });
  const { data: recentRecipients = [] } = useQuery(destinatariosNotaAvulsaQuery());
  const [error, setError] = useState<string | null>(null);
  const lookup = useLookup();

  const loadInitialSale = useEffectEvent(loadSale);
  // The empty list runs this on mount only, to load the sale the note was opened with; `loadSale`
  // does nothing if there is no number. The effect event lets it call `loadSale` without listing
  // it as a dependency.
  useEffect(() => loadInitialSale(), []);

  function chooseKind(operacao: OperacaoNotaAvulsa) {
    // Choosing the current kind again leaves a running look-up alone.
    if (operacao !== form.values.operacao) lookup.abandon();
    setError(null);
    form.change((values) => withKind(operacao, values));
  }

  function typeSaleNumber(saleNumber: string) {
    lookup.abandon();
    form.change({ saleNumber });
  }

  function loadSale() {
    const saleNumber = form.values.saleNumber.trim();
    if (!saleNumber) return;
    setError(null);
    lookup.start('sale', buscarVendaNotaAvulsa(saleNumber), {
      found: (sale) => form.change(withReturnedSale(sale)),
      failed(reason) {
        // The sale found before must not stay in the note beside an error about another number.
        form.change({ returnedSale: null });
        setError(apiErrorMessage(reason));
      },
    });
  }

  function chooseRecipient(record: DestinatarioRecebido) {
    lookup.abandon();
    form.change(withRecipient(record));
  }

  /** Typing counts as editing: the first letter of a name would otherwise turn the fields into the recipient's card. */
  function editRecipient(changes: Partial<DestinatarioNotaAvulsa>) {
    // The function form merges into the recipient as it is when the change is applied, so
    // `typeDocument` and `typeCep` can follow other changes without overwriting them.
    form.change(({ recipient }) => ({ recipient: { ...recipient, ...changes }, isEditingRecipient: true }));
  }

  function typeDocument(documentText: string) {
    lookup.abandon();
    form.change({ documentText });
    // The field keeps the text as typed while the recipient gets digits only: "123.456.789-09" is
    // stored as 12345678909.
    editRecipient({ documento: onlyDigits(documentText) });
  }

  function lookUpDocument() {
    const { documento } = form.values.recipient;
    // Without the check for an empty document, it would match a recent recipient that has none.
    const recent = documento && recentRecipients.find((known) => onlyDigits(known.documento) === documento);
    setError(null);
    // The order saves requests: a known recipient is reused as it is, a CPF is taken without a
    // look-up, and only 14 digits go on to `lookupCnpj`.
    if (recent) return chooseRecipient(recent);
    if (documento.length === 11) return chooseRecipient({ documento });
    if (documento.length !== 14) return setError('Digite um CPF (11 números) ou CNPJ (14 números).');

    lookup.start('cnpj', lookupCnpj(documento), {
      // Editing stays on, so the company's data appears in the fields to be checked instead of as
      // a card.
      found: (company) => form.change({ ...withRecipient(companyAsRecipient(company)), isEditingRecipient: true }),
      failed(reason) {
        form.change(withRecipient({ documento }));
        setError(`${apiErrorMessage(reason, 'Não achei esse CNPJ.')} Preencha os dados à mão.`);
      },
    });
  }

  function typeCep(typed: string) {
    const cep = onlyDigits(typed);
    lookup.abandon();
    editRecipient({ cep });
    if (cep.length !== 8) return;
    // No `failed` is given: a CEP that can't be looked up only ends the waiting, and the address
    // is typed by hand.
    lookup.start('cep', lookupCep(cep), {
      found: (address) => form.change(({ recipient }) => ({ recipient: withCepAddress(recipient, address) })),
    });
  }

  return {
    form,
    kind: kindOf(form.values.operacao),
    blockingReason: Object.values(form.errors).find(Boolean),
    error,
    setError,
    awaited: lookup.awaited,
    abandonLookup: lookup.abandon,
    recentRecipients,
    chooseKind,
    typeSaleNumber,
    loadSale,
    chooseRecipient,
    editRecipient,
    typeDocument,
    lookUpDocument,
    typeCep,
  };
}

type Subject = 'sale' | 'cnpj' | 'cep';

interface Outcomes<Answer> {
  found: (answer: Answer) => void;
  failed?: (reason: unknown) => void;
}

/** One look-up at a time. The answer to one that was abandoned or overtaken belongs to another note, and is dropped. */
function useLookup() {
  // A ref, because `settle` runs long after the render that created it and must see the current
  // request, not the one of that render.
  const latest = useRef<Promise<unknown>>(null);
  const [awaited, setAwaited] = useState<Subject | null>(null);

  function abandon() {
    latest.current = null;
    setAwaited(null);
  }

  function start<Answer>(subject: Subject, request: Promise<Answer>, { found, failed }: Outcomes<Answer>) {
    latest.current = request;
    setAwaited(subject);
    function settle(outcome: () => void) {
      // Compares the promises themselves: if CEP A is asked and then B, `latest` holds B, so A's
      // answer stops here and leaves B's waiting mark untouched.
      if (latest.current !== request) return;
      abandon();
      fillAroundTyping(outcome);
    }
    // Both handlers go to one `then`, so an exception thrown inside `found` is not reported as a
    // failed request.
    request.then(
      (answer) => settle(() => found(answer)),
      (reason) => settle(() => failed?.(reason)),
    );
  }

  return { awaited, start, abandon };
}
