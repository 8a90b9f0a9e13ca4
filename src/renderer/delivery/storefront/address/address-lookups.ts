/*
 * Turns a postal code or the device's position into address parts that the form can fill in. A
 * typed code goes to findCep; a position comes from the browser and goes on to a reverse geocoding
 * request, whose answer addressOfPlace translates into the form's field names. The location path
 * throws errors that can be shown as they are, while a failed postal code lookup passes on
 * whatever findCep rejects with.
 */
import { geocoderAddress } from '../../../../settings.ts';
import { findCep } from '../../../customers/lookup-cep.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { maskCep } from '../../../data/input-masks.ts';
import { withinTime } from '../../../data/time-limit.ts';
import type { EnderecoEntrega } from './endereco-entrega.ts';

/** What a lookup knows of an address; empty where it knows nothing. */
export type FoundAddress = Partial<Pick<EnderecoEntrega, 'cep' | 'rua' | 'numero' | 'bairro' | 'cidade' | 'estado'>>;

/** Null for a postal code that belongs to no place. */
export async function lookupDeliveryCep(typed: string, signal: AbortSignal): Promise<FoundAddress | null> {
  const cep = onlyDigits(typed);
  // Asks only for a full code: "01310" has 5 digits, so it gives null without a request.
  const found = cep.length === 8 ? await findCep(cep, signal) : null;
  // The code itself is left out, so merging the result can't replace what was typed.
  return found && { rua: found.endereco, bairro: found.bairro, cidade: found.cidade, estado: found.estado };
}

/** Where the device stands, as an address. Errors are worded for the customer. */
export async function locateAddress(): Promise<FoundAddress> {
  if (!navigator.geolocation) {
    throw new Error('Seu aparelho não permite pegar a localização. Preencha o endereço abaixo.');
  }
  const { coords } = await currentPosition().catch((cause) => {
    throw new Error('Não conseguimos sua localização. Libere o acesso no navegador ou preencha o endereço abaixo.', {
      cause,
    });
  });
  return reverseGeocodeAddress(coords.latitude, coords.longitude);
}

function currentPosition(): Promise<GeolocationPosition> {
  return new Promise((resolve, reject) => {
    // Without a timeout the browser may wait without end for a position.
    navigator.geolocation.getCurrentPosition(resolve, reject, { enableHighAccuracy: true, timeout: 12_000 });
  });
}

export async function reverseGeocodeAddress(latitude: number, longitude: number): Promise<FoundAddress> {
  const query = { lat: String(latitude), lon: String(longitude), format: 'jsonv2', addressdetails: '1', zoom: '18' };
  const url = `${geocoderAddress}/reverse?${new URLSearchParams(query)}`;
  // The body is read inside the promise, so the time limit below covers it too.
  const asked = fetch(url, { headers: { 'Accept-Language': 'pt-BR,pt;q=0.9' } }).then(async (answer) => {
    return { isFound: answer.ok, place: answer.ok ? (await answer.json())?.address : null };
  });
  const { isFound, place } = await withinTime(asked, 10_000).catch((cause) => {
    throw new Error('Não deu pra usar a localização. Preencha o endereço abaixo.', { cause });
  });
  // Thrown after the catch above, which would otherwise replace its message with the general one.
  if (!isFound) throw new Error('Não deu pra descobrir o endereço pela localização.');
  return addressOfPlace(place ?? {});
}

function addressOfPlace(place: Record<string, string | undefined>): FoundAddress {
  const first = (...names: string[]) => names.map((name) => place[name]).find(Boolean) ?? '';
  // For the state, "BR-SP" splits into "BR" and "SP", and the last part after the first is kept;
  // an empty code leaves no part and gives an empty string.
  return {
    rua: first('road', 'pedestrian', 'footway', 'path'),
    numero: first('house_number'),
    bairro: first('suburb', 'neighbourhood', 'city_district'),
    cidade: first('city', 'town', 'village', 'municipality'),
    // BR-SP
    estado: first('ISO3166-2-lvl4', 'ISO3166-2-lvl6').split('-').slice(1).at(-1) ?? '',
    cep: maskCep(first('postcode')),
  };
}
