import type { LojaIfood, StatusLojaIfood } from './loja-ifood-record.ts';

/** Whether the store takes delivery orders now, and if not, iFood's first reason. */
export function storeStatus(entries: readonly StatusLojaIfood[]): { isOpen: boolean; text: string; reason?: string } {
  const entry = entries.find(({ operation }) => operation?.toUpperCase() === 'DELIVERY') ?? entries[0];
  if (!entry) return { isOpen: false, text: 'Status em tempo real indisponível' };

  const operation = entry.operation ? ` (${entry.operation.toLowerCase()})` : '';
  if (entry.available) return { isOpen: true, text: `Loja aberta agora${operation}` };
  const message = entry.validations?.find(({ state }) => state && state !== 'OK')?.message;
  return { isOpen: false, text: `Loja fechada agora${operation}`, reason: message?.title || message?.description };
}

export function hasActiveDelivery({ operations }: LojaIfood): boolean {
  return operations?.some(({ salesChannels }) => salesChannels?.some(({ enabled }) => enabled)) ?? false;
}

/** Those that have a value. */
export function storeFacts(loja: LojaIfood) {
  return [
    { label: 'Nome', value: loja.name || loja.corporateName },
    { label: 'ID da loja', value: loja.id },
    { label: 'Categoria', value: loja.mainCategory },
    { label: 'Telefone', value: loja.phoneNumber },
    { label: 'Endereço', value: addressLine(loja) },
  ].filter(({ value }) => value);
}

function addressLine({ address }: LojaIfood): string {
  const line = `${address?.streetName ?? ''}, ${address?.streetNumber ?? ''} — ${address?.city ?? ''}`;
  return line.trim().replace(/^,\s*/, '').replace(/\s*—$/, '');
}
