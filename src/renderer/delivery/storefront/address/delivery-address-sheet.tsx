/*
 * Shows one of two views in the same sheet: the saved addresses, or the form for a new or edited
 * one. The entry held by useAddressForm decides, with null meaning the list. With nothing saved
 * the form is there at once; otherwise the footer button or an edit opens it, and going back
 * returns to the list.
 */
import { Plus } from 'lucide-react';
import { useId } from 'react';
import type { EnderecoSalvo } from '../api/delivery-customer-record.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { AddressFields } from './address-fields.tsx';
import { emptyEnderecoEntrega, toEnderecoEntrega } from './endereco-entrega.ts';
import { SavedAddressList } from './saved-address-list.tsx';
import { type SaveAddress, useAddressForm } from './use-address-form.ts';

interface DeliveryAddressSheetProps {
  enderecosSalvos: readonly EnderecoSalvo[];
  /** Of the address in use. */
  selecionadoId: string;
  /** Of a new address. */
  cidadePadrao: string;
  estadoPadrao: string;
  onClose: () => void;
  onSelecionarSalvo: (address: EnderecoSalvo) => void;
  onRemoverSalvo: (address: EnderecoSalvo) => Promise<void>;
  /** Closes the sheet when it has succeeded; its error says why not. */
  onSalvar: SaveAddress;
}

/** Where to deliver: one of the saved addresses, or the form. Mounted once per opening. */
export function DeliveryAddressSheet({
  enderecosSalvos,
  selecionadoId,
  cidadePadrao,
  estadoPadrao,
  onClose,
  onSelecionarSalvo,
  onRemoverSalvo,
  onSalvar,
}: DeliveryAddressSheetProps) {
  // Ties the submit button in the footer to the form in the sheet's body, which doesn't contain
  // it.
  const formId = useId();
  const blank = emptyEnderecoEntrega(cidadePadrao, estadoPadrao);
  const hasSaved = enderecosSalvos.length > 0;
  // The first argument counts only at the first render, so removing the last saved address leaves
  // an empty list and doesn't jump to the form.
  const form = useAddressForm(hasSaved ? null : blank, onSalvar);
  const { entry } = form;

  if (!entry) {
    return (
      <StorefrontSheet
        open
        titulo="Onde entregar?"
        onVoltar={onClose}
        rodape={
          <StorefrontPrimaryButton onClick={() => form.open(blank)}>
            <Plus className="size-5" />
            Novo endereço
          </StorefrontPrimaryButton>
        }
      >
        <div key="list" ref={showFromTop}>
          <SavedAddressList
            addresses={enderecosSalvos}
            selectedId={selecionadoId}
            onSelect={onSelecionarSalvo}
            onEdit={(address) => form.open(toEnderecoEntrega(address), address.id)}
            onRemove={onRemoverSalvo}
          />
        </div>
      </StorefrontSheet>
    );
  }
  // Going back is ignored while a save is running. In AddressFields the id has to follow the
  // spread, because entry has an id of its own, the saved address's, which would otherwise replace
  // the form's.
  return (
    <StorefrontSheet
      open
      titulo={entry.id ? 'Editar endereço' : 'Novo endereço'}
      onVoltar={() => !entry.isSaving && (hasSaved ? form.leave : onClose)()}
      rodape={
        <>
          {entry.message && (
            <p role="alert" className="mb-3 text-sm font-medium text-danger-ink">
              {entry.message}
            </p>
          )}
          <StorefrontPrimaryButton tipo="submit" form={formId} carregando={entry.isSaving}>
            {entry.isSaving ? 'Conferindo endereço...' : 'Usar este endereço'}
          </StorefrontPrimaryButton>
        </>
      }
    >
      <div key="form" ref={showFromTop}>
        <AddressFields form={form} {...entry} id={formId} />
      </div>
    </StorefrontSheet>
  );
}

/** The sheet's body scrolls; what is drawn in it next begins at its top. */
function showFromTop(view: Element | null) {
  // React calls this with the element when it is mounted and with null when it goes. The keys
  // "list" and "form" make the two views separate elements, so it runs at each switch; being one
  // constant function, it doesn't run again while the customer types.
  view?.parentElement?.scrollTo(0, 0);
}
