import {
  Beer,
  Coffee,
  Flame,
  Hamburger,
  IceCreamCone,
  type LucideIcon,
  Martini,
  Pizza,
  Utensils,
  Wine,
} from 'lucide-react';

/** The server names a station's icon by its class in an icon font, such as "fas fa-cocktail". */
export function StationIcon({ iconClass, otherwise = Flame }: { iconClass?: string; otherwise?: LucideIcon }) {
  const Icon = icons.find(([glyph]) => glyph.test(iconClass ?? ''))?.[1] ?? otherwise;
  return <Icon />;
}

const icons: [RegExp, LucideIcon][] = [
  [/utensils/, Utensils],
  [/wine/, Wine],
  [/cocktail|martini|glass/, Martini],
  [/beer/, Beer],
  [/coffee|mug/, Coffee],
  [/pizza/, Pizza],
  [/burger/, Hamburger],
  [/ice-cream/, IceCreamCone],
];
