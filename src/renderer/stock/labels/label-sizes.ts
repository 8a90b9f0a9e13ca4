export interface LabelSize {
  id: string;
  nome: string;
  /** One label, in millimetres. */
  largura: number;
  altura: number;
  /** The same in inches, as the printers' drivers round them. */
  larguraIn: number;
  alturaIn: number;
  /** Letters and the inner margin, in pixels. */
  fontSizeNome: number;
  fontSizePreco: number;
  fontSizeInfo: number;
  padding: number;
  layout: 'vertical' | 'gondola';
  /** Labels side by side on the roll. */
  colunas: number;
  modelo: 'padrao' | 'roupa';
}

export const LABEL_SIZES: readonly [LabelSize, ...LabelSize[]] = [
  {
    id: '50x30',
    nome: '50 x 30 mm (TP260)',
    largura: 50,
    altura: 30,
    larguraIn: 1.97,
    alturaIn: 1.18,
    fontSizeNome: 11,
    fontSizePreco: 22,
    fontSizeInfo: 8,
    padding: 4,
    layout: 'vertical',
    colunas: 1,
    modelo: 'padrao',
  },
  {
    id: '105x30',
    nome: '105 x 30 mm (Gôndola — Titan TT611)',
    largura: 105,
    altura: 30,
    larguraIn: 4.134,
    alturaIn: 1.181,
    fontSizeNome: 14,
    fontSizePreco: 32,
    fontSizeInfo: 6,
    padding: 3,
    layout: 'gondola',
    colunas: 1,
    modelo: 'padrao',
  },
  {
    id: 'roupa-50x75-2col',
    nome: '50 x 75 mm — 2 colunas, roupa (rolo L42 Pro Full)',
    largura: 50,
    altura: 75,
    larguraIn: 1.969,
    alturaIn: 2.953,
    fontSizeNome: 12,
    fontSizePreco: 16,
    fontSizeInfo: 8,
    padding: 4,
    layout: 'vertical',
    colunas: 2,
    modelo: 'roupa',
  },
];

export function labelSizeOf(id: string): LabelSize {
  return LABEL_SIZES.find((size) => size.id === id) ?? LABEL_SIZES[0];
}

export const PIXELS_PER_INCH = 96;
