import { Archive, Building, Car, CircleCheck, Laptop, Package, Wrench } from 'lucide-react';
import type { BemPatrimonial } from './patrimonio-record.ts';

const otherCategory = { value: 'outro', label: 'Outro', Icon: Package } as const;

export const BEM_CATEGORIAS = [
  { value: 'veiculo', label: 'Veículo', Icon: Car },
  { value: 'imovel', label: 'Imóvel', Icon: Building },
  { value: 'equipamento', label: 'Equipamento', Icon: Wrench },
  { value: 'tecnologia', label: 'Tecnologia', Icon: Laptop },
  otherCategory,
] as const;

export function bemCategoria(categoria: BemPatrimonial['categoria']) {
  return BEM_CATEGORIAS.find(({ value }) => value === categoria) ?? otherCategory;
}

export const BEM_STATUS_STYLES = [
  { value: 'ativo', label: 'Ativo', tone: 'success', Icon: CircleCheck },
  { value: 'vendido', label: 'Vendido', tone: 'neutral', Icon: Archive },
] as const;

export function bemStatus(status: BemPatrimonial['status']) {
  return BEM_STATUS_STYLES.find(({ value }) => value === status) ?? BEM_STATUS_STYLES[0];
}
