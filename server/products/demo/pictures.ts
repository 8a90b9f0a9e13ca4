/*
 * Draws simple PNG pictures from outlines, stores them as image records and attaches them to demo
 * products. illustrate calls addPicture for each colour, which calls draw when the company has no
 * such picture yet; draw scales the outlines and fills them line by line between their crossings.
 * The products must have been added before, as illustrate updates them by a computed id.
 */
import { demoId } from '../../demo/demo-id.ts';
import { pngOf } from '../../frame/png.ts';
import type { Records } from '../../frame/records.ts';
import { imagens } from '../../shell/records/imagens.ts';
import { imagensProduto } from '../records/imagens-produto.ts';
import { produtos } from '../records/produtos.ts';
import { demoProduto } from './shelves.ts';

/** The first colour makes the product's main picture, the others its gallery. */
export function illustrate(company: Records, produto: string, drawing: Drawing, colours: string[]): void {
  const produto_id = demoProduto(company, produto);
  // With no colours the main picture is null and the gallery stays empty.
  const [url_imagem = null, ...others] = colours.map((colour) => addPicture(company, drawing, colour));
  company.update(produtos, produto_id, { url_imagem });
  for (const url of others) company.insert(imagensProduto, { produto_id, url });
}

/** Stores a drawing as if it had been uploaded, and answers its address. */
export function addPicture(company: Records, drawing: Drawing, colour: string, tipo = 'produto'): string {
  // The same company, drawing and colour give the same id, so a repeated call skips the drawing
  // and answers the existing picture's address.
  const id = demoId('imagem', `${company.companyId} ${drawing} ${colour}`);
  if (!company.find(imagens, id)) {
    const conteudo = draw(drawing, colour).toString('base64');
    company.insert(imagens, { id, tipo, content_type: 'image/png', conteudo });
  }
  return `/api/uploads/${tipo}/${id}.png`;
}

export type Drawing = keyof typeof drawings;

/** Three bottles and glasses of a shelf 300 long. */
const onShelf = (x: number) =>
  '12,70 12,50 16,45 16,33 20,33 20,45 24,50 24,70 42,70 40,54 56,54 54,70 72,70 72,47 76,43 76,30 80,30 80,43 84,47 84,70'
    .split(' ')
    .map((point) => point.replace(/^\d+/, (place) => String(Number(place) + x)))
    .join(' ');

/** Outlines as "x,y x,y" on a square of 100: the body in its colour, then a white detail. */
const drawings = {
  shirt: ['36,20 43,26 57,26 64,20 86,34 78,48 69,43 69,82 31,82 31,43 22,48 14,34', '55,38 63,38 63,47 55,47'],
  trousers: ['33,14 67,14 73,86 56,86 50,40 44,86 27,86', '33,19 67,19 67,21 33,21'],
  dress: ['39,14 44,14 50,24 56,14 61,14 60,42 78,86 22,86 40,42', '40,40 60,40 61,44 39,44'],
  shoe: ['14,34 26,40 36,38 42,30 56,46 80,52 87,60 87,70 13,70', '15,63 85,63 85,68 15,68'],
  bottle: ['45,12 55,12 55,28 65,42 65,88 35,88 35,42 45,28', '39,54 61,54 61,74 39,74'],
  person: [
    '50,18 60,21 66,30 66,42 60,50 56,54 56,58 74,64 84,76 84,92 16,92 16,76 26,64 44,58 44,54 40,50 34,42 34,30 40,21',
    '44,60 56,60 50,72',
  ],
  gift: ['34,20 50,34 66,20 66,34 82,34 82,48 78,48 78,82 22,82 22,48 18,48 18,34 34,34', '46,36 54,36 54,80 46,80'],
  skewer: [
    '48,8 52,8 52,20 62,20 62,36 52,36 52,40 64,40 64,56 52,56 52,60 62,60 62,74 52,74 52,94 48,94 48,74 38,74 38,60 48,60 48,56 36,56 36,40 48,40 48,36 38,36 38,20 48,20',
    '42,24 45,24 45,31 42,31',
  ],
  bowl: ['12,46 88,46 82,66 68,80 32,80 18,66', '18,51 82,51 81,55 19,55'],
  glass: ['28,18 72,18 65,86 35,86', '33,30 67,30 66,37 34,37'],
  pizza: ['50,90 14,26 30,17 50,14 70,17 86,26', '40,36 49,36 49,45 40,45'],
  rod: [
    '44,12 56,12 63,19 63,31 57,37 59,58 70,64 76,75 70,86 59,92 41,92 30,86 24,75 30,64 41,58 43,37 37,31 37,19',
    '46,20 50,18 54,20 56,25 54,30 50,32 50,64 58,67 62,75 58,83 50,86 42,83 38,75 42,67 50,64 50,32 46,30 44,25',
  ],
  car: [
    '6,56 20,50 32,32 66,32 80,50 94,55 94,68 86,68 84,74 78,77 72,74 70,68 32,68 30,74 24,77 18,74 16,68 6,68',
    '36,37 62,37 72,50 28,50',
  ],
  phone: ['32,10 68,10 72,14 72,86 68,90 32,90 28,86 28,14', '33,18 67,18 67,78 33,78'],
  shelf: [`0,100 0,70 ${[0, 100, 200].map(onShelf).join(' ')} 300,70 300,100`, '0,73 300,73 300,74 0,74'],
};

/** The others are square. */
const WIDTHS: Partial<Record<Drawing, number>> = { shelf: 300 };

/**
 * Height in pixels. An outline unit is a hundredth of it, 4 pixels, so the shelf of 300 units
 * comes out 1200 wide and the others 400.
 */
const SIDE = 400;

function draw(drawing: Drawing, colour: string): Buffer {
  const outlines = drawings[drawing].map((outline) =>
    outline.split(' ').map((point) => point.split(',').map((value) => (Number(value) * SIDE) / 100) as Point),
  );
  const width = ((WIDTHS[drawing] ?? 100) * SIDE) / 100;
  const lines = Array.from({ length: SIDE }, (_, y) => {
    // Zero bytes mean colour 0, the background; the extra byte in front is the filter type that
    // PNG puts before each line, 0 for none.
    const line = Buffer.alloc(1 + width);
    outlines.forEach((outline, layer) => {
      // Halfway between whole numbers, so a line never passes exactly through a corner: the
      // corners lie on multiples of 4.
      const edges = crossings(outline, y + 0.5);
      // An outline is closed, so crossings come in pairs, in and out. Layer 0 writes colour 1, and
      // the white detail writes colour 2 over it.
      for (let edge = 0; edge < edges.length; edge += 2) line.fill(layer + 1, edges[edge], edges[edge + 1]);
    });
    return line;
  });
  return pngOf(lines, ['#eef1f5', colour, '#ffffff']);
}

type Point = [x: number, y: number];

/** Where a line of the picture, whose first byte is no pixel, enters and leaves an outline, from left to right. */
function crossings(outline: Point[], y: number): number[] {
  return outline
    .flatMap(([x1, y1], place) => {
      // For the first point, at(-1) answers the last one, which closes the outline.
      const [x2, y2] = outline.at(place - 1) as Point;
      // An edge counts when just one end lies above the line, which also drops level edges and so
      // a division by zero. The shirt's detail runs from x 220 to 252, so at 160.5 its two upright
      // edges give 221 and 253, and bytes 221 to 252 are filled.
      return y1 < y === y2 < y ? [] : [1 + Math.round(x1 + ((y - y1) * (x2 - x1)) / (y2 - y1))];
    })
    .sort((a, b) => a - b);
}
