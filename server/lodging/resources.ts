import type { Resource } from '../frame/resource.ts';
import { hospedagemEstadiasResource } from './resources/hospedagem-estadias.ts';
import { hospedagemQuartosResource } from './resources/hospedagem-quartos.ts';
import { hospedagemReservasResource } from './resources/hospedagem-reservas.ts';

export const lodgingResources: Resource[] = [
  hospedagemEstadiasResource,
  hospedagemQuartosResource,
  hospedagemReservasResource,
];
