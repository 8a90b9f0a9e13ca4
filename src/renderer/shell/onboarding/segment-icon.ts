/*
 * Finds the icon for a line of business by its key.
 */
import {
  BedDouble,
  KeyRound,
  type LucideIcon,
  Scissors,
  ShoppingBasket,
  Smartphone,
  Store,
  Utensils,
  Wrench,
} from 'lucide-react';

/**
 * The keys come from the server, so one that is not in the map gets the general shop icon instead
 * of failing.
 */
export function segmentIcon(chave: string): LucideIcon {
  return icons.get(chave) ?? Store;
}

const icons = new Map<string, LucideIcon>([
  ['mercado', ShoppingBasket],
  ['restaurante', Utensils],
  ['hospedagem', BedDouble],
  ['barbearia', Scissors],
  ['salao', Scissors],
  ['assistencia_tecnica', Smartphone],
  ['oficina_mecanica', Wrench],
  ['locacao', KeyRound],
]);
