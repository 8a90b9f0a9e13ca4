import { type ReactNode, useId } from 'react';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { productRow } from '../item-rows.ts';
import type { NoteDraft } from '../use-note-draft.ts';
import { FiscalDetails } from './fiscal-details.tsx';
import { ItemList } from './item-list.tsx';
import { KindCards } from './kind-cards.tsx';
import { LookupField } from './lookup-field.tsx';
import { ProductSearch } from './product-search.tsx';
import { RecipientFields } from './recipient-fields.tsx';
import { ShippingFields } from './shipping-fields.tsx';

/** The questions of a stand-alone NF-e; the first one decides which follow. */
export function NoteSections({ draft }: { draft: NoteDraft }) {
  const { form, kind } = draft;
  return (
    <>
      <Section number={1} title="O que você está fazendo?">
        <KindCards chosen={kind?.value} onChoose={draft.chooseKind} />
      </Section>
      {kind && (
        <>
          {kind.saida ? <OutgoingSections draft={draft} /> : <ReturnSections draft={draft} />}
          <Field
            label={
              <>
                Observação <span className="font-normal text-ink-muted">(sai na nota)</span>
              </>
            }
          >
            <TextArea
              rows={2}
              placeholder={kind.value === 'remessa_conserto' ? 'Ex.: Atendimento 12345 — peça com defeito' : 'Opcional'}
              {...form.text('observacao')}
            />
          </Field>
          <FiscalDetails form={form} kind={kind} />
        </>
      )}
    </>
  );
}

function OutgoingSections({ draft }: { draft: NoteDraft }) {
  const { form } = draft;
  return (
    <>
      <Section number={2} title="Pra quem vai a nota?">
        <RecipientFields draft={draft} />
      </Section>
      <Section number={3} title="O que vai?">
        <ProductSearch
          onChoose={(product) => form.change(({ rows }) => ({ rows: [...rows, productRow(product, Date.now())] }))}
        />
        <ItemList emptyText="Nenhum produto ainda." {...form.field('rows')} />
      </Section>
      <Section number={4} title="Envio">
        <ShippingFields form={form} />
      </Section>
    </>
  );
}

function ReturnSections({ draft }: { draft: NoteDraft }) {
  const { saleNumber, returnedSale } = draft.form.values;
  return (
    <>
      <Section number={2} title="Qual venda está voltando?">
        <LookupField
          placeholder="Número da venda"
          value={saleNumber}
          onValueChange={draft.typeSaleNumber}
          isBusy={draft.awaited === 'sale'}
          onLookUp={draft.loadSale}
        />
        {returnedSale && (
          <p className="text-ink-muted">
            Venda #{returnedSale.numero_venda} — a devolução vai referenciar a nota dela.
          </p>
        )}
      </Section>
      <Section number={3} title="Quem está devolvendo?">
        <RecipientFields draft={draft} />
      </Section>
      <Section number={4} title="O que voltou?">
        <ItemList emptyText="Busque a venda pra trazer os produtos." {...draft.form.field('rows')} />
      </Section>
    </>
  );
}

function Section({ number, title, children }: { number: number; title: string; children: ReactNode }) {
  const titleId = useId();
  return (
    <section aria-labelledby={titleId} className="space-y-3">
      <h3 className="flex items-center gap-2 font-semibold">
        <span className="flex size-6 items-center justify-center rounded-full bg-sunken text-xs text-ink-muted">
          {number}
        </span>
        <span id={titleId}>{title}</span>
      </h3>
      {children}
    </section>
  );
}
