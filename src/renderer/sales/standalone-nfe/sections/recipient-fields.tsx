/*
 * Shows the recipient of a note either as a read-only card or as fields to fill in. The card needs
 * a name and `isEditingRecipient` off; otherwise there is a document look-up, with shortcuts to
 * recent recipients and the name and address fields below it as they become useful. Nothing is
 * kept here: values are read from the draft's form, and changes go back through the draft's
 * functions or `form.change`. The card's button turns `isEditingRecipient` on, "Pronto" turns it
 * off, and typing in a field turns it on again.
 */
import { Check, LoaderCircle, Pencil } from 'lucide-react';
import { formatCpfCnpj } from '../../../data/cpf-and-phone.ts';
import { formatCep } from '../../../data/input-masks.ts';
import { textBinding } from '../../../shell/form/text-binding.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { DestinatarioNotaAvulsa } from '../nota-avulsa-record.ts';
import { isRecipientComplete } from '../note-recipient.ts';
import type { NoteDraft } from '../use-note-draft.ts';
import { LookupField } from './lookup-field.tsx';

export function RecipientFields({ draft }: { draft: NoteDraft }) {
  const { form, recentRecipients } = draft;
  const { recipient, documentText, isEditingRecipient } = form.values;
  // Both conditions matter: a recipient without a name stays in the fields even with editing off,
  // since the card would have no heading to show.
  if (recipient.nome && !isEditingRecipient) {
    return <RecipientCard recipient={recipient} onEdit={() => form.change({ isEditingRecipient: true })} />;
  }

  // Recent recipients, four at most, are offered only until there is a name. Name and address open
  // from 11 digits, the length of a CPF, so they are already there while the last digits of a
  // 14-digit CNPJ are typed. A name alone opens them too, which keeps them in place when the
  // document is cleared to type another.
  return (
    <>
      <LookupField
        placeholder="CNPJ ou CPF"
        value={documentText}
        onValueChange={draft.typeDocument}
        isBusy={draft.awaited === 'cnpj'}
        onLookUp={draft.lookUpDocument}
      />
      {!recipient.nome && recentRecipients.length > 0 && (
        <div className="flex flex-wrap items-center gap-2">
          <span className="text-ink-muted">Usados:</span>
          {recentRecipients.slice(0, 4).map((recent) => (
            <Button
              key={`${recent.documento} ${recent.nome}`}
              size="sm"
              title={recent.nome ?? undefined}
              className="max-w-56 rounded-full max-sm:h-10"
              onClick={() => draft.chooseRecipient(recent)}
            >
              <span className="truncate">{recent.nome}</span>
            </Button>
          ))}
        </div>
      )}
      {(recipient.documento.length >= 11 || recipient.nome) && <NameAndAddress draft={draft} />}
    </>
  );
}

function RecipientCard({ recipient, onEdit }: { recipient: DestinatarioNotaAvulsa; onEdit: () => void }) {
  const { nome, documento, ie, endereco, numero, bairro, cidade, uf } = recipient;
  // Empty parts of the street line are dropped before joining, so an address without a number
  // reads "Rua A, Centro" rather than "Rua A, , Centro". City and UF are printed as they are.
  return (
    <div className="flex items-center gap-3 rounded-card bg-canvas px-4 py-3">
      <div className="min-w-0 flex-1 break-words">
        <p className="font-medium">{nome}</p>
        <p className="text-ink-muted">
          {formatCpfCnpj(documento)}
          {ie && ` · IE ${ie}`}
        </p>
        <p className="text-ink-muted">
          {[endereco, numero, bairro].filter(Boolean).join(', ')} · {cidade}/{uf}
        </p>
      </div>
      <Button icon={<Pencil />} onClick={onEdit}>
        Alterar
      </Button>
    </div>
  );
}

function NameAndAddress({ draft }: { draft: NoteDraft }) {
  const { recipient } = draft.form.values;
  // Fields bound with `text` write through `draft.editRecipient`, which stores the value and turns
  // editing on in one change. CEP is bound by hand because `draft.typeCep` also reduces it to
  // digits and may start a look-up.
  const text = textBinding(recipient, draft.editRecipient);
  // "Pronto" exists only while `isRecipientComplete` holds, so the fields can't be closed with it
  // on a half-filled recipient. It changes no data, only the editing flag.
  return (
    <div className="grid grid-cols-6 items-end gap-x-3 gap-y-4">
      <Field required label="Nome / razão social" className="col-span-6 sm:col-span-4">
        <TextField {...text('nome')} />
      </Field>
      <Field
        label={
          <>
            Inscrição estadual <span className="font-normal text-ink-muted">(se tiver)</span>
          </>
        }
        className="col-span-6 sm:col-span-2"
      >
        <TextField {...text('ie')} />
      </Field>
      <Field required label="CEP" className="col-span-6 sm:col-span-2">
        <MaskedTextField
          mask={formatCep}
          value={recipient.cep}
          onValueChange={draft.typeCep}
          action={draft.awaited === 'cep' && <LoaderCircle className="mr-2 size-4 animate-spin text-ink-muted" />}
        />
      </Field>
      <Field required label="Endereço" className="col-span-4 sm:col-span-3">
        <TextField {...text('endereco')} />
      </Field>
      <Field label="Número" className="col-span-2 sm:col-span-1">
        <TextField {...text('numero')} />
      </Field>
      <Field label="Bairro" className="col-span-6 sm:col-span-2">
        <TextField {...text('bairro')} />
      </Field>
      <Field required label="Cidade" className="col-span-4 sm:col-span-3">
        <TextField {...text('cidade')} />
      </Field>
      <Field required label="UF" className="col-span-2 sm:col-span-1">
        <TextField maxLength={2} {...text('uf', (typed) => typed.toUpperCase())} />
      </Field>
      {isRecipientComplete(recipient) && (
        <Button
          icon={<Check />}
          className="col-span-6 sm:justify-self-end"
          onClick={() => draft.form.change({ isEditingRecipient: false })}
        >
          Pronto
        </Button>
      )}
    </div>
  );
}
