import { MapPin } from 'lucide-react';
import type { EnderecoClientePayload } from '../../cliente-record.ts';
import {
  atualizarEnderecoCliente,
  clientesKey,
  criarEnderecoCliente,
  enderecosClienteQuery,
  removerEnderecoCliente,
} from '../../clientes.ts';
import type { CepAddress } from '../../lookup-cep.ts';
import { joinFilled, type ListKind } from '../lists/list-kind.ts';

export const addressList: ListKind<EnderecoClientePayload> = {
  noun: 'endereço',
  Icon: MapPin,
  texts: {
    heading: 'Endereços do Cliente',
    loading: 'Carregando endereços...',
    formSubtitle: 'O endereço principal passa a ser usado nos módulos do sistema',
  },
  query: enderecosClienteQuery,
  // The lists of customers carry the main address.
  alsoStale: clientesKey,
  create: criarEnderecoCliente,
  update: atualizarEnderecoCliente,
  remove: removerEnderecoCliente,
  valuesOf: (entry) => ({
    endereco: entry?.endereco ?? '',
    numero: entry?.numero ?? '',
    complemento: entry?.complemento ?? '',
    ponto_referencia: entry?.ponto_referencia ?? '',
    bairro: entry?.bairro ?? '',
    cidade: entry?.cidade ?? '',
    estado: entry?.estado?.toUpperCase() ?? '',
    cep: entry?.cep ?? '',
    principal: Boolean(entry?.principal),
    nome: entry?.nome,
    tipo_favorito: entry?.tipo_favorito,
  }),
  errorsOf: ({ endereco }) => ({ endereco: endereco.trim() ? null : 'Informe o endereço.' }),
  beside: (other, saved) => (saved.principal ? { ...other, principal: false } : other),
  cardOf: ({ endereco, numero, principal, bairro, cidade, estado, complemento, ponto_referencia }) => ({
    title: joinFilled(', ', [endereco, numero]),
    badge: principal ? 'Principal' : '',
    lines: [
      joinFilled(', ', [bairro, cidade, estado]) || 'Sem bairro/cidade/estado',
      complemento ? `Complemento: ${complemento}` : '',
      ponto_referencia ? `Ponto de referência: ${ponto_referencia}` : '',
    ],
  }),
};

/** Takes over what is known of the postal code, as long as it stands in the form. */
export function withCepAddress(address: EnderecoClientePayload, found: CepAddress): EnderecoClientePayload {
  if (address.cep !== found.cep) return address;
  return {
    ...address,
    endereco: found.endereco || address.endereco,
    bairro: found.bairro || address.bairro,
    cidade: found.cidade || address.cidade,
    estado: found.estado.toUpperCase() || address.estado,
  };
}
