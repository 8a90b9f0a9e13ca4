import { Car } from 'lucide-react';
import { formatNumberBR } from '../../../data/numbers.ts';
import type { VeiculoClientePayload } from '../../cliente-record.ts';
import {
  atualizarVeiculoCliente,
  criarVeiculoCliente,
  removerVeiculoCliente,
  veiculosClienteQuery,
} from '../../clientes.ts';
import { joinFilled, type ListKind } from '../lists/list-kind.ts';

export const vehicleList: ListKind<VeiculoClientePayload> = {
  noun: 'veículo',
  Icon: Car,
  texts: {
    heading: 'Veículos',
    loading: 'Carregando veículos...',
    formSubtitle: 'Usado para agilizar o preenchimento de orçamentos',
  },
  query: veiculosClienteQuery,
  create: criarVeiculoCliente,
  update: atualizarVeiculoCliente,
  remove: removerVeiculoCliente,
  valuesOf: (entry) => ({
    nome: entry?.nome ?? '',
    cor: entry?.cor ?? '',
    placa: entry?.placa ?? '',
    km: entry?.km ?? undefined,
    ano: entry?.ano ?? undefined,
  }),
  errorsOf: ({ nome }) => ({ nome: nome.trim() ? null : 'Informe o nome do veículo.' }),
  cardOf: ({ nome, placa, cor, km, ano }) => ({
    title: nome,
    badge: placa,
    lines: [
      joinFilled(' · ', [
        cor && `Cor: ${cor}`,
        km != null && `${formatNumberBR(km)} km`,
        Boolean(ano) && `Ano: ${ano}`,
      ]) || 'Sem cor/km/ano informados',
    ],
  }),
};
