/*
 * Draws each saved address as a card: a large button that selects it, and below it a row of
 * actions. Two ids, kept for the whole list, decide whether a card's row shows a spinner, the
 * question before removing, or the usual buttons. The first tap on the remove button only asks;
 * the second calls remove, which waits for onRemove.
 */
import { CircleCheck, LoaderCircle } from 'lucide-react';
import { useState } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import type { EnderecoSalvo } from '../api/delivery-customer-record.ts';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { addressSummaryLines } from './address-lines.ts';
import { favoriteTypeIcon } from './favorite-types.ts';

interface SavedAddressListProps {
  addresses: readonly EnderecoSalvo[];
  selectedId: string;
  onSelect: (address: EnderecoSalvo) => void;
  onEdit: (address: EnderecoSalvo) => void;
  onRemove: (address: EnderecoSalvo) => Promise<void>;
}

export function SavedAddressList({ addresses, selectedId, onSelect, onEdit, onRemove }: SavedAddressListProps) {
  // Empty when nothing is asked. As there is one id for all cards, asking about a second address
  // withdraws the question on the first.
  const [questionedId, setQuestionedId] = useState('');
  const [removingId, setRemovingId] = useState('');

  // Expects onRemove to resolve even when the removal fails, as removeSavedAddress does by
  // catching its errors. A rejection would skip the last line and leave the spinner turning. After
  // a failure the card is still listed and gets its usual buttons back.
  async function remove(address: EnderecoSalvo) {
    setQuestionedId('');
    setRemovingId(address.id);
    await onRemove(address);
    setRemovingId('');
  }

  // The spinner is tested before the question, so a card being removed offers no buttons. The
  // actions stand beside the selecting button, not inside it, because HTML allows no button within
  // another.
  return (
    <ul aria-label="Endereços salvos" className="flex flex-col gap-3 p-4">
      {addresses.map((address) => (
        <li
          key={address.id}
          className={classes(
            'rounded-card bg-surface shadow-card',
            address.id === selectedId && 'outline-2 outline-(--delivery-primary)',
          )}
        >
          <SavedAddress address={address} isSelected={address.id === selectedId} onSelect={() => onSelect(address)} />
          <div className="flex min-h-12 items-center justify-end gap-1 border-t border-line px-2">
            {removingId === address.id ? (
              <LoaderCircle className="m-2 size-5 animate-spin text-ink-muted" />
            ) : questionedId === address.id ? (
              <>
                <span className="mr-auto pl-2 font-medium">Remover este endereço?</span>
                <StorefrontTextButton onClick={() => setQuestionedId('')}>Não</StorefrontTextButton>
                <StorefrontTextButton perigo onClick={() => remove(address)}>
                  Remover
                </StorefrontTextButton>
              </>
            ) : (
              <>
                <StorefrontTextButton onClick={() => onEdit(address)}>Editar</StorefrontTextButton>
                <StorefrontTextButton perigo onClick={() => setQuestionedId(address.id)}>
                  Remover
                </StorefrontTextButton>
              </>
            )}
          </div>
        </li>
      ))}
    </ul>
  );
}

interface SavedAddressProps {
  address: EnderecoSalvo;
  isSelected: boolean;
  onSelect: () => void;
}

/**
 * The check mark takes the place of the type's icon when the address is selected, and aria-pressed
 * tells screen readers the same.
 */
function SavedAddress({ address, isSelected, onSelect }: SavedAddressProps) {
  const { endereco, pontoReferencia, tipoFavorito } = address;
  // addressSummaryLines is given the form's names for the street and the reference, which a saved
  // address calls endereco and pontoReferencia.
  const lines = addressSummaryLines({ ...address, rua: endereco, referencia: pontoReferencia });
  const Icon = isSelected ? CircleCheck : favoriteTypeIcon(tipoFavorito);
  // The type, detail and reference lines are left out when empty, but the title has a fallback, so
  // the button is never without text.
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      onClick={onSelect}
      className="flex w-full items-start gap-3 rounded-card p-4 text-left hover:bg-canvas"
    >
      <Icon className="mt-0.5 size-5 shrink-0 text-(--delivery-primary)" />
      <span className="flex min-w-0 flex-1 flex-col wrap-anywhere">
        {tipoFavorito && <span className="text-xs text-ink-muted">{tipoFavorito}</span>}
        <span className="text-base font-medium">{lines.titulo || 'Endereço sem rua'}</span>
        {lines.detalhe && <span className="text-ink-muted">{lines.detalhe}</span>}
        {lines.referencia && <span className="text-ink-muted">Ref.: {lines.referencia}</span>}
      </span>
    </button>
  );
}
