import type { StorefrontCompany } from '../api/public-store-record.ts';

export type StoreAddress = Pick<StorefrontCompany, 'endereco' | 'bairro' | 'cep' | 'cidade' | 'estado'>;

/** Where an order is picked up; empty when the store names no address. */
export function storeAddressLine({ endereco, bairro, cidade, estado }: StoreAddress): string {
  const city = [cidade, estado].filter(Boolean).join(' - ');
  return [endereco, bairro, city].filter(Boolean).join(', ');
}
