import { addressSummaryLines } from '../address/address-lines.ts';
import type { AddressLines } from '../bag/cart-sheet-props.ts';
import type { StorefrontState } from '../page/storefront-state.ts';

/** Where the order goes; null for a pickup, and while street or number are missing. */
export function deliveryAddressLines(state: StorefrontState): AddressLines | null {
  const { tipoEntrega, dadosCliente, detalhesEndereco, confirmacaoEndereco } = state;
  const isWhole = dadosCliente.endereco.trim() && confirmacaoEndereco.numero.trim();
  if (tipoEntrega === 'retirar' || !isWhole) return null;
  return addressSummaryLines({
    ...detalhesEndereco,
    rua: detalhesEndereco.rua || dadosCliente.endereco,
    numero: confirmacaoEndereco.numero,
    complemento: confirmacaoEndereco.complemento,
    referencia: confirmacaoEndereco.pontoReferencia,
  });
}
