/*
 * Lists the favorite types and picks their icons; an empty type gets the map pin, as 'Outro' does.
 */
import { Briefcase, House, type LucideIcon, MapPin } from 'lucide-react';
import type { TipoFavorito } from '../api/delivery-customer-record.ts';

export const FAVORITE_TYPES = ['Casa', 'Trabalho', 'Outro'] as const;

export function favoriteTypeIcon(type: TipoFavorito): LucideIcon {
  if (type === 'Casa') return House;
  return type === 'Trabalho' ? Briefcase : MapPin;
}
