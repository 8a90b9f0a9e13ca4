/*
 * Defines the address as the form holds it, and converts and checks it. toEnderecoEntrega opens a
 * saved address in the form, splitting the stored number into a text and a "no number" flag;
 * storedNumero joins the two again for saving. Validation goes through storedNumero as well, so
 * the flag alone satisfies the number check.
 */
import { BRAZILIAN_STATES } from '../../../data/brazilian-states.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { maskCep } from '../../../data/input-masks.ts';
import type { EnderecoSalvo, TipoFavorito } from '../api/delivery-customer-record.ts';
import { cleanStreetLine } from './address-lines.ts';

/** A delivery address as it is typed. */
export interface EnderecoEntrega {
  cep: string;
  rua: string;
  numero: string;
  semNumero: boolean;
  complemento: string;
  bairro: string;
  cidade: string;
  /** "SP". */
  estado: string;
  referencia: string;
  apelido: TipoFavorito;
}

export type AddressErrors = Partial<Record<keyof EnderecoEntrega, string>>;

export const UF_CODES: readonly string[] = BRAZILIAN_STATES.map(({ uf }) => uf);

/** Stands in place of a house number. */
const NO_NUMBER = 'S/N';

export function emptyEnderecoEntrega(cidade = '', estado = ''): EnderecoEntrega {
  return {
    cep: '',
    rua: '',
    numero: '',
    semNumero: false,
    complemento: '',
    bairro: '',
    cidade,
    estado,
    referencia: '',
    apelido: '',
  };
}

export function toEnderecoEntrega(saved: EnderecoSalvo): EnderecoEntrega {
  // Both " s/n " and "S/N" set the flag, and the number field then opens empty.
  const semNumero = saved.numero.trim().toUpperCase() === NO_NUMBER;
  return {
    cep: maskCep(saved.cep),
    rua: cleanStreetLine(saved.endereco, saved),
    numero: semNumero ? '' : saved.numero,
    semNumero,
    complemento: saved.complemento,
    bairro: saved.bairro,
    cidade: saved.cidade,
    estado: saved.estado.toUpperCase(),
    referencia: saved.pontoReferencia,
    apelido: saved.tipoFavorito,
  };
}

/**
 * The flag wins over any number still in the field; without it, a blank number gives an empty
 * string.
 */
export function storedNumero({ semNumero, numero }: EnderecoEntrega): string {
  return semNumero ? NO_NUMBER : numero.trim();
}

/** Names every wrong field. */
export function validateEnderecoEntrega(address: EnderecoEntrega): AddressErrors {
  const cep = onlyDigits(address.cep);
  // Accepts " sp " as "SP" but changes nothing, so callers have to put the state into capitals
  // themselves.
  const isState = UF_CODES.includes(address.estado.trim().toUpperCase());
  // Each row holds a field, whether it is right, and the message if it isn't. The postal code may
  // be empty, but "01310" fails with its 5 digits.
  const checks: [keyof EnderecoEntrega, boolean, string][] = [
    ['cep', cep === '' || cep.length === 8, 'O CEP tem 8 números.'],
    ['rua', address.rua.trim() !== '', 'Informe a rua.'],
    ['numero', storedNumero(address) !== '', 'Informe o número ou marque “Sem número”.'],
    ['bairro', address.bairro.trim() !== '', 'Informe o bairro.'],
    ['cidade', address.cidade.trim() !== '', 'Informe a cidade.'],
    ['estado', isState, 'Escolha o estado.'],
  ];
  // Only failed rows remain, so an empty object means that the address is valid.
  return Object.fromEntries(checks.filter(([, isRight]) => !isRight).map(([field, , message]) => [field, message]));
}
