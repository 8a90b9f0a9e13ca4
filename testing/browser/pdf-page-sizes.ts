/** In millimetres, page by page: 80x167. */
export function pdfPageSizes(pdf: Buffer): string[] {
  const boxes = pdf.toString('latin1').matchAll(/\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/g);
  return Array.from(boxes, ([, ...points]) => points.map((side) => Math.round((Number(side) / 72) * 25.4)).join('x'));
}
