/*
 * Renders the CSC step, where the company enters the id and the secret code that NFC-e needs. An
 * open form shows the two fields; a closed one shows only a notice that a code is stored, with a
 * button to replace it. What is typed, its validity and `canSave` come from the `form` object,
 * while saving and navigation come from `moves`. Explanations surround the fields, and the portal
 * instructions need a known state.
 */
import { ExternalLink, KeyRound, Pencil } from 'lucide-react';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { buttonClasses } from '../../../shell/ui/button-classes.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { CSC_LENGTH } from '../configuracao-fiscal-record.ts';
import { cscPortalOf } from '../sefaz-portals.ts';
import { Explanation } from '../wizard/explanation.tsx';
import { StepButtons } from '../wizard/step-buttons.tsx';
import { StoredSecret } from '../wizard/stored-secret.tsx';
import { digitsUpTo } from '../wizard/typed-numbers.ts';
import type { CscForm } from './use-csc-form.ts';
import type { StepMoves } from './wizard-steps.ts';

export function CscStep({ form, uf, moves }: { form: CscForm; uf?: string | null; moves: StepMoves }) {
  // On wide screens each child is put in the first column, and the important modifiers move the
  // instructions to the second. They span three rows because three blocks stand to their left: the
  // introduction, the fields or the notice, and the safety notes. A block added on the left needs
  // a larger span.
  return (
    <>
      <SectionCard icon={KeyRound} title="Configuração NFCe — CSC">
        <div className="grid items-start gap-x-5 gap-y-4 xl:grid-cols-2 xl:*:col-start-1">
          <AboutCsc />
          {uf && (
            <div className="xl:col-start-2! xl:row-span-3 xl:row-start-1">
              <HowToGetCsc uf={uf} />
            </div>
          )}
          {form.isOpen ? <CscFields form={form} /> : <StoredCsc onReplace={form.replace} />}
          <CscSafety />
        </div>
      </SectionCard>
      <StepButtons onBack={moves.back}>
        <SaveButton
          busy={moves.isSaving && (moves.isLast ? 'Finalizando...' : 'Salvando...')}
          disabled={!form.canSave}
          onSave={moves.saveAndGoOn}
        >
          {moves.isLast ? 'Finalizar Configuração' : 'Próximo'}
        </SaveButton>
      </StepButtons>
    </>
  );
}

/**
 * The stored code cannot be shown, as the server never answers it, so this offers replacement
 * instead of editing. `onReplace` is the form's `replace`, which brings the empty-handed user back
 * to `CscFields`.
 */
function StoredCsc({ onReplace }: { onReplace: () => void }) {
  return (
    <StoredSecret title="Código CSC Configurado" text="Seu CSC está salvo e criptografado. Você já pode emitir NFCe!">
      <Button icon={<Pencil />} onClick={onReplace}>
        Alterar Código CSC
      </Button>
    </StoredSecret>
  );
}

/**
 * Cancelling is offered only when a code is stored, since otherwise there is no earlier state to
 * return to.
 */
function CscFields({ form }: { form: CscForm }) {
  const idLabel = (
    <>
      ID do CSC <span className="font-normal text-ink-muted">(número do portal da SEFAZ)</span>
    </>
  );
  // The two marks come from separate flags, so an untouched field can show neither.
  // `isHalfTypedCsc` makes the same distinction: an empty code is not half-typed.
  const codeLabel = (
    <>
      Código CSC (36 caracteres)
      {form.isValid && <span className="float-right text-success-ink"> ✓ válido</span>}
      {form.isHalfTyped && <span className="float-right text-danger-ink"> ✗ inválido</span>}
    </>
  );
  // The id passes a mask made for up to six digits, the code passes `asCscCode`. That function
  // trims before it cuts to 36 characters: a pasted leading space would otherwise take one place
  // and push out the last character. Upper case does not affect validity, because `isValidCsc`
  // ignores case.
  return (
    <div ref={form.ref} className="grid gap-x-5 gap-y-4 md:max-xl:grid-cols-2">
      <Field label={idLabel} required hint="Número sequencial gerado com o CSC no portal da SEFAZ">
        <MaskedTextField mask={digitsUpTo(6)} placeholder="Ex: 1 ou 000001" {...form.field('csc_id')} />
      </Field>
      <Field label={codeLabel} required hint={<CodeHint form={form} />}>
        <TextField
          spellCheck={false}
          placeholder="XXXXXXXX-XXXX-XXXX-XXXX-XXXXXXXXXXXX"
          className="font-mono"
          {...form.text('csc_codigo', asCscCode)}
        />
      </Field>
      {form.isStored && (
        <Button variant="quiet" onClick={form.cancel} className="justify-self-start">
          ← Cancelar alteração
        </Button>
      )}
    </div>
  );
}

/** A code copied from the portal often brings a space along. */
const asCscCode = (typed: string) => typed.trim().toUpperCase().slice(0, CSC_LENGTH);

/**
 * Tells three states apart, in this order: a valid code is confirmed, one that is not half-typed
 * gets the neutral prompt, and what remains is the error.
 */
function CodeHint({ form }: { form: CscForm }) {
  if (form.isValid) {
    return <span className="text-success-ink">Código CSC válido! Você está pronto para emitir NFCe.</span>;
  }
  if (!form.isHalfTyped) return 'Cole aqui o código gerado no portal da SEFAZ';
  return (
    <span className="text-danger-ink">
      Deve ter 36 caracteres no formato UUID. Ex: <code>A5F3-...</code>
    </span>
  );
}

function AboutCsc() {
  return (
    <Explanation title="🔐 O que é o Código CSC?">
      <p>
        O <b>Código de Segurança do Contribuinte (CSC)</b> é um código secreto e único, fornecido pela SEFAZ e
        obrigatório para emitir NFC-e.
      </p>
      <p>
        <b>⚠️ Atenção:</b> o CSC não é a senha do certificado, e só é gerado no portal da SEFAZ do seu estado.
      </p>
    </Explanation>
  );
}

function CscSafety() {
  return (
    <Explanation title="🔒 Segurança do CSC:">
      <ul>
        <li>Mantenha o CSC em segredo</li>
        <li>Ele é armazenado criptografado</li>
        <li>Um CSC perdido pode ser gerado de novo no portal da SEFAZ</li>
      </ul>
    </Explanation>
  );
}

/**
 * The state appears in the text and picks the portal address, so the caller renders this only when
 * it is known. The second list starts at 5 because the first has four items; adding or removing a
 * step there means changing `start` too.
 */
function HowToGetCsc({ uf }: { uf: string }) {
  return (
    <Explanation title="Como obter o CSC:">
      <h4 className="font-medium text-ink">Parte 1: Credenciamento do CNPJ</h4>
      <ol className="list-decimal pl-5">
        <li>Acesse o Portal da SEFAZ/{uf}</li>
        <li>
          No menu, clique em <b>Credenciamento</b> → <b>com validade jurídica</b>
        </li>
        <li>Selecione o CNPJ e preencha os dados obrigatórios</li>
        <li>Confirme o credenciamento</li>
      </ol>
      <h4 className="font-medium text-ink">Parte 2: Gerar o CSC</h4>
      <ol start={5} className="list-decimal pl-5">
        <li>
          No menu, clique em <b>Gerenciar Cód Segurança</b> → <b>com validade jurídica</b>
        </li>
        <li>
          Clique em <b>Novo Código de Segurança</b>
        </li>
        <li>Copie o código gerado e cole no campo abaixo</li>
      </ol>
      <a href={cscPortalOf(uf)} target="_blank" rel="noreferrer" className={buttonClasses('secondary', 'md', 'mt-1')}>
        <ExternalLink />
        Abrir Portal SEFAZ/{uf}
      </a>
    </Explanation>
  );
}
