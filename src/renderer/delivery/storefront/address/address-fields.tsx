/*
 * Draws the form for a delivery address. Values and errors come in from outside, and each edit
 * goes out through form.type as an object with just the changed field. The text inputs get their
 * value, error and handler from one helper, while the checkbox, the state list and the favorite
 * types call form.type themselves. Submitting goes to form.save. The form object also receives the
 * elements of the form and of the number input through its refs.
 */
import { LoaderCircle, LocateFixed } from 'lucide-react';
import { maskCep } from '../../../data/input-masks.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontField } from '../kit/storefront-field.tsx';
import { storefrontFieldClass } from '../kit/storefront-field-class.ts';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { type AddressErrors, type EnderecoEntrega, UF_CODES } from './endereco-entrega.ts';
import { FAVORITE_TYPES, favoriteTypeIcon } from './favorite-types.ts';
import type { AddressForm } from './use-address-form.ts';

interface AddressFieldsProps {
  /**
   * Set on the form element, so that a submit button elsewhere on the page can name it.
   */
  id: string;
  form: AddressForm;
  values: EnderecoEntrega;
  errors: AddressErrors;
  /**
   * Shown under the CEP as its hint; the text is decided by the parent.
   */
  cepHint: string;
  /**
   * Disables the location button and turns its icon into a spinner, so a second request can't
   * start from it meanwhile.
   */
  isLocating: boolean;
}

/**
 * With semNumero set, the number input is disabled and shown empty whatever values.numero holds.
 * This works because the empty valor is spread after the helper's props; in the other order, an 80
 * typed before would still be seen. Ticking the box sends semNumero alone, so what becomes of the
 * number is up to form.type.
 */
export function AddressFields({ id, form, values, errors, cepHint, isLocating }: AddressFieldsProps) {
  // Makes the three props that tie an input to one key of the address. field('rua') shows
  // values.rua and errors.rua, and typing calls form.type({ rua: text }).
  const field = (name: TextName) => ({
    valor: values[name],
    erro: errors[name],
    onValueChange: (text: string) => form.type({ [name]: text }),
  });
  // The browser's own validation is off, so that the messages from errors are the ones seen. The
  // location button is of type button, since a plain one inside a form would submit it. In the
  // state list, UF has an empty value and stands for no choice; the other options have their code
  // as both text and value.
  return (
    <form
      id={id}
      ref={form.ref}
      noValidate
      className="flex flex-col gap-4 p-4"
      onSubmit={(event) => {
        // Without this the browser would send the form itself and load the page anew.
        event.preventDefault();
        // Nothing here waits for the result. Messages for the fields arrive later through errors.
        void form.save();
      }}
    >
      <button
        type="button"
        disabled={isLocating}
        onClick={form.locate}
        className="flex h-12 items-center justify-center gap-2 rounded-card border border-dashed border-(--delivery-primary-soft-border) bg-(--delivery-primary-soft) font-semibold text-(--delivery-primary)"
      >
        {isLocating ? <LoaderCircle className="size-5 animate-spin" /> : <LocateFixed className="size-5" />}
        {isLocating ? 'Pegando sua localização...' : 'Usar minha localização'}
      </button>
      <StorefrontTextField
        rotulo="CEP"
        opcional
        dica={cepHint}
        mask={maskCep}
        inputMode="numeric"
        autoComplete="postal-code"
        placeholder="00000-000"
        {...field('cep')}
      />
      <StorefrontTextField
        rotulo="Rua"
        autoComplete="address-line1"
        maxLength={200}
        placeholder="Ex.: Rua das Flores"
        {...field('rua')}
      />
      <div className="flex items-start gap-4">
        <div className="min-w-0 flex-1">
          <StorefrontTextField
            rotulo="Número"
            ref={form.numberField}
            inputMode="numeric"
            autoComplete="off"
            maxLength={10}
            disabled={values.semNumero}
            placeholder={values.semNumero ? 'Sem número' : 'Ex.: 80'}
            {...field('numero')}
            {...(values.semNumero && { valor: '' })}
          />
        </div>
        <label className="mt-6.5 flex h-12 cursor-pointer items-center gap-2.5 font-medium">
          <input
            type="checkbox"
            // Tab leads from a number to the complement, which would be typed over this one.
            tabIndex={values.numero && !values.semNumero ? -1 : undefined}
            checked={values.semNumero}
            onChange={(event) => form.type({ semNumero: event.currentTarget.checked })}
            className="size-5 accent-(--delivery-primary)"
          />
          Sem número
        </label>
      </div>
      <StorefrontTextField
        rotulo="Complemento"
        opcional
        autoComplete="address-line2"
        maxLength={120}
        placeholder="Apto, bloco, casa dos fundos..."
        {...field('complemento')}
      />
      <StorefrontTextField
        rotulo="Bairro"
        autoComplete="address-level3"
        maxLength={80}
        placeholder="Ex.: Centro"
        {...field('bairro')}
      />
      <div className="grid grid-cols-[1fr_6rem] items-start gap-3">
        <StorefrontTextField rotulo="Cidade" autoComplete="address-level2" maxLength={80} {...field('cidade')} />
        <StorefrontField rotulo="Estado" erro={errors.estado}>
          {(fieldId, messageId) => (
            <select
              id={fieldId}
              value={values.estado}
              onChange={(event) => form.type({ estado: event.currentTarget.value })}
              autoComplete="address-level1"
              aria-invalid={errors.estado ? true : undefined}
              aria-describedby={messageId}
              className={classes(storefrontFieldClass(Boolean(errors.estado)), 'px-3')}
            >
              <option value="">UF</option>
              {UF_CODES.map((code) => (
                <option key={code}>{code}</option>
              ))}
            </select>
          )}
        </StorefrontField>
      </div>
      <StorefrontTextField
        rotulo="Ponto de referência"
        opcional
        autoComplete="off"
        maxLength={120}
        placeholder="Ex.: portão azul, ao lado da padaria"
        {...field('referencia')}
      />
      <FavoriteTypes chosen={values.apelido} onChoose={(apelido) => form.type({ apelido })} />
    </form>
  );
}

/**
 * The keys that the helper can serve. semNumero is a checkbox and apelido a set of buttons, so
 * both are left out. The state is among them but has a list of its own, which doesn't use the
 * helper.
 */
type TextName = Exclude<keyof EnderecoEntrega, 'semNumero' | 'apelido'>;

interface FavoriteTypesProps {
  chosen: EnderecoEntrega['apelido'];
  /**
   * An empty string means that no type is chosen.
   */
  onChoose: (type: EnderecoEntrega['apelido']) => void;
}

/** The chosen one pressed again is chosen no more. */
function FavoriteTypes({ chosen, onChoose }: FavoriteTypesProps) {
  return (
    <fieldset>
      <legend className="mb-1.5 text-sm font-medium">
        Salvar como <span className="font-normal text-ink-faint">(opcional)</span>
      </legend>
      <div className="flex gap-2">
        {FAVORITE_TYPES.map((type) => {
          // Needs a capital letter: JSX takes a lowercase name for an HTML tag.
          const Icon = favoriteTypeIcon(type);
          // At most one button is pressed, as each compares itself with the same value. With an
          // empty chosen, none is.
          const isChosen = type === chosen;
          return (
            <button
              key={type}
              type="button"
              aria-pressed={isChosen}
              onClick={() => onChoose(isChosen ? '' : type)}
              className={classes(
                'flex h-12 min-w-0 flex-1 items-center justify-center gap-1.5 rounded-card border px-1 font-medium',
                isChosen
                  ? 'border-(--delivery-primary) bg-(--delivery-primary-soft) text-(--delivery-primary)'
                  : 'border-line-strong bg-surface text-ink-muted',
              )}
            >
              <Icon className="size-4.5 shrink-0" />
              {type}
            </button>
          );
        })}
      </div>
    </fieldset>
  );
}
