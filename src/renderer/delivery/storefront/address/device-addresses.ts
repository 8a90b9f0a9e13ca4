import { type EnderecoSalvo, toEnderecoSalvo } from '../api/delivery-customer-record.ts';

const DEVICE_ADDRESSES_KEY = 'tolvarin_enderecos';

/** Those that guests have saved on this device, the newest first. */
export function readDeviceAddresses(): readonly EnderecoSalvo[] {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(DEVICE_ADDRESSES_KEY) ?? '[]');
    return Array.isArray(stored) ? stored.map((address) => ({ ...toEnderecoSalvo({ id: '' }), ...address })) : [];
  } catch {
    forgetDeviceAddresses();
    return [];
  }
}

export function writeDeviceAddresses(addresses: readonly EnderecoSalvo[]): void {
  try {
    localStorage.setItem(DEVICE_ADDRESSES_KEY, JSON.stringify(addresses));
  } catch {
    // A private window may keep nothing; the page has them until it is closed.
  }
}

function forgetDeviceAddresses() {
  try {
    localStorage.removeItem(DEVICE_ADDRESSES_KEY);
  } catch {
    // Nothing is kept here anyway.
  }
}
