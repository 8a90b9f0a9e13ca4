import { demoId } from '../../demo/demo-id.ts';
import { squarePng } from '../../frame/png.ts';
import type { Records } from '../../frame/records.ts';
import { imagens } from '../../shell/records/imagens.ts';
import { imagensProduto } from '../records/imagens-produto.ts';
import { produtos } from '../records/produtos.ts';
import { demoProduto } from './shelves.ts';

/** The first colour makes the product's main picture, the others its gallery. */
export function illustrate(company: Records, produto: string, drawing: Drawing, colours: string[]): void {
  const produto_id = demoProduto(company, produto);
  const [url_imagem = null, ...others] = colours.map((colour) => addPicture(company, drawing, colour));
  company.update(produtos, produto_id, { url_imagem });
  for (const url of others) company.insert(imagensProduto, { produto_id, url });
}

/** Stores a drawing as if it had been uploaded, and answers its address. */
export function addPicture(company: Records, drawing: Drawing, colour: string): string {
  const id = demoId('imagem', `${company.companyId} ${drawing} ${colour}`);
  if (!company.find(imagens, id)) {
    const conteudo = draw(drawing, colour).toString('base64');
    company.insert(imagens, { id, tipo: 'produto', content_type: 'image/png', conteudo });
  }
  return `/api/uploads/produto/${id}.png`;
}

type Drawing = keyof typeof drawings;

/** Outlines as "x,y x,y" on a square of 100: the body in its colour, then a white detail. */
const drawings = {
  shirt: ['36,20 43,26 57,26 64,20 86,34 78,48 69,43 69,82 31,82 31,43 22,48 14,34', '55,38 63,38 63,47 55,47'],
  trousers: ['33,14 67,14 73,86 56,86 50,40 44,86 27,86', '33,19 67,19 67,21 33,21'],
  dress: ['39,14 44,14 50,24 56,14 61,14 60,42 78,86 22,86 40,42', '40,40 60,40 61,44 39,44'],
  shoe: ['14,34 26,40 36,38 42,30 56,46 80,52 87,60 87,70 13,70', '15,63 85,63 85,68 15,68'],
  bottle: ['45,12 55,12 55,28 65,42 65,88 35,88 35,42 45,28', '39,54 61,54 61,74 39,74'],
  gift: ['34,20 50,34 66,20 66,34 82,34 82,48 78,48 78,82 22,82 22,48 18,48 18,34 34,34', '46,36 54,36 54,80 46,80'],
};

const SIDE = 400;

function draw(drawing: Drawing, colour: string): Buffer {
  const outlines = drawings[drawing].map((outline) =>
    outline.split(' ').map((point) => point.split(',').map((value) => (Number(value) * SIDE) / 100) as Point),
  );
  const lines = Array.from({ length: SIDE }, (_, y) => {
    const line = Buffer.alloc(1 + SIDE);
    outlines.forEach((outline, layer) => {
      const edges = crossings(outline, y + 0.5);
      for (let edge = 0; edge < edges.length; edge += 2) line.fill(layer + 1, edges[edge], edges[edge + 1]);
    });
    return line;
  });
  return squarePng(lines, ['#eef1f5', colour, '#ffffff']);
}

type Point = [x: number, y: number];

/** Where a line of the picture enters and leaves an outline, from left to right. */
function crossings(outline: Point[], y: number): number[] {
  return outline
    .flatMap(([x1, y1], place) => {
      const [x2, y2] = outline.at(place - 1) as Point;
      return y1 < y === y2 < y ? [] : [Math.round(x1 + ((y - y1) * (x2 - x1)) / (y2 - y1))];
    })
    .sort((a, b) => a - b);
}
