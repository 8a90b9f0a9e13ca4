/** What a thermal printer is told, in printing order. */
export type ThermalSegment =
  /** One printed line of printable ASCII. */
  | { t: 'l'; v: string }
  /** A blank line. */
  | { t: 'b'; v?: undefined }
  /** A divider: dashes over the whole width. */
  | { t: 'd'; v: string }
  | { t: 'a'; v: 'L' | 'C' | 'R' }
  /** Bold on or off. */
  | { t: 'E'; v: 1 | 0 }
  | { t: 'S'; v: CharacterSize }
  /** Spacing of what follows. */
  | { t: 'LS'; v: SpacingMode }
  /** A QR code of this text. */
  | { t: 'Q'; v: string };

export type CharacterSize = 'N' | 'M' | 'L' | 'XL' | 'XXL';

export type SpacingMode = 'sale' | 'comanda' | 'preparo' | 'normal';
