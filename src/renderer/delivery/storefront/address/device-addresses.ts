/*
 * Keeps the guests' addresses in localStorage as one JSON array, read and written whole.
 */
import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import { type EnderecoSalvo, toEnderecoSalvo } from '../api/delivery-customer-record.ts';

const DEVICE_ADDRESSES_KEY = 'tolvarin_enderecos';

/** Those that guests have saved on this device, the newest first. */
export function readDeviceAddresses(): readonly EnderecoSalvo[] {
  const stored = readKeptRecord('localStorage', DEVICE_ADDRESSES_KEY);
  // Anything but an array counts as no addresses. The blanks beneath each record fill in fields
  // that it lacks.
  return Array.isArray(stored) ? stored.map((address) => ({ ...toEnderecoSalvo({ id: '' }), ...address })) : [];
}

export function writeDeviceAddresses(addresses: readonly EnderecoSalvo[]): void {
  keepText('localStorage', DEVICE_ADDRESSES_KEY, JSON.stringify(addresses));
}
