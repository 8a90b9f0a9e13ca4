/*
 * Draws two groups of a comanda's fields: the customer, and the stay for lodgings. Neither holds
 * the values; they read them from the form passed in and report each edit through its change, as a
 * partial update. The state kept here is the step of the customer search. Choosing a customer
 * writes several fields at once, and a filled cliente_id is what switches the name from a text box
 * to a fixed label.
 */
import { Search, UserCheck, X } from 'lucide-react';
import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerChoiceDialogs, type CustomerChoiceStep } from '../../customers/picker/customer-choice-dialogs.tsx';
import { formatCpf, formatPhoneBr } from '../../data/input-masks.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { type ComandaForm, customerFields } from './comanda-form.ts';

interface ComandaFieldsProps {
  /**
   * The part of a form's interface that these fields need, so a form with more values than
   * ComandaForm, such as one with a mesa_id, can be passed too.
   */
  form: { values: ComandaForm; change: (changes: Partial<ComandaForm>) => void };
}

/** Name, phone and CPF: typed by hand, or taken from a registered customer. */
export function ComandaCustomerFields({ form: { values, change } }: ComandaFieldsProps) {
  // null means that no dialog is open; the search button sets 'search', and the dialogs move the
  // step on through onStepChange.
  const [dialog, setDialog] = useState<CustomerChoiceStep>(null);
  // Arrives as one partial change, so a phone or CPF typed earlier is replaced only where the
  // customer's record has its own.
  const link = (cliente: Cliente) => change(customerFields(cliente));

  // Unlinking clears cliente_id alone: the name goes back into an editable box, and phone and CPF
  // keep what the link filled in. Those two stay editable while a customer is linked, so the
  // values sent may differ from the record's.
  return (
    <div className="grid gap-4 sm:grid-cols-2">
      <Field label="Nome" className="sm:col-span-2">
        {values.cliente_id ? (
          <LinkedCustomer nome={values.cliente_nome} onUnlink={() => change({ cliente_id: '' })} />
        ) : (
          <div className="flex gap-2">
            <TextField
              {...typedByHand}
              placeholder="Digite o nome ou busque um cadastrado"
              maxLength={80}
              value={values.cliente_nome}
              onChange={(event) => change({ cliente_nome: event.target.value })}
            />
            <Button
              icon={<Search />}
              title="Buscar cliente cadastrado"
              // Tab leads from a name that was typed to the telephone, which would be lost here.
              tabIndex={values.cliente_nome ? -1 : undefined}
              className="max-sm:w-10 max-sm:px-0"
              onClick={() => setDialog('search')}
            >
              <span className="max-sm:sr-only">Buscar</span>
            </Button>
          </div>
        )}
      </Field>
      <Field label="Telefone">
        <MaskedTextField
          inputMode="tel"
          placeholder="(11) 99999-0000"
          mask={formatPhoneBr}
          value={values.cliente_telefone}
          onValueChange={(cliente_telefone) => change({ cliente_telefone })}
        />
      </Field>
      <Field label="CPF">
        <MaskedTextField
          placeholder="000.000.000-00"
          mask={formatCpf}
          value={values.cliente_cpf}
          onValueChange={(cliente_cpf) => change({ cliente_cpf })}
        />
      </Field>
      <CustomerChoiceDialogs step={dialog} onStepChange={setDialog} onChoose={link} />
    </div>
  );
}

/**
 * The name can be empty here: linking a customer without one, before a name was typed, sets
 * cliente_id and leaves cliente_nome as it was.
 */
function LinkedCustomer({ nome, onUnlink }: { nome: string; onUnlink: () => void }) {
  return (
    <div className="flex h-10 items-center gap-2 rounded-control bg-canvas pl-3">
      <UserCheck className="size-4 shrink-0 text-ink-muted" />
      <span className="truncate font-medium" title={nome}>
        {nome || 'Cliente sem nome'}
      </span>
      <Badge tone="accent">cadastrado</Badge>
      <IconButton label="Desvincular cliente" className="ml-auto" onClick={onUnlink}>
        <X />
      </IconButton>
    </div>
  );
}

/** For lodgings. */
export function ComandaStayFields({ form: { values, change } }: ComandaFieldsProps) {
  // A date left empty goes out as null. Ticking the box makes comandaFormBody send tipo_comanda as
  // 'quarto_mensal', the value isMonthlyRoom looks for.
  return (
    <section className="rounded-card bg-canvas px-4 pt-3 pb-1">
      <h3 className="mb-3 font-semibold">Hospedagem</h3>
      <div className="mb-1 grid gap-4 sm:grid-cols-2">
        <Field label="Check-in previsto">
          <DateField
            withTime
            value={values.checkin_previsto}
            onValueChange={(checkin_previsto) => change({ checkin_previsto })}
          />
        </Field>
        <Field label="Check-out previsto">
          <DateField
            withTime
            value={values.checkout_previsto}
            onValueChange={(checkout_previsto) => change({ checkout_previsto })}
          />
        </Field>
      </div>
      <Checkbox checked={values.isMonthly} onCheckedChange={(isMonthly) => change({ isMonthly })}>
        Quarto mensal
      </Checkbox>
    </section>
  );
}
