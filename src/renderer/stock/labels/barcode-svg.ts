import JsBarcode from 'jsbarcode';

/** A drawing that stretches to its box; empty for a code that no symbology carries. */
export function renderBarcodeSvg(code: string, height: number, fontSize: number, displayValue = true): string {
  // EAN-13 would add a check digit to twelve digits, and a scanner would read a code that no product has.
  const formats = /^\d{13}$/.test(code) ? ['EAN13', 'CODE128'] : ['CODE128'];
  for (const format of formats) {
    const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
    let isDrawn = false;
    JsBarcode(svg, code, { ...look, format, height, fontSize, displayValue, valid: (isValid) => (isDrawn = isValid) });
    if (!isDrawn) continue;
    svg.removeAttribute('width');
    svg.removeAttribute('height');
    return svg.outerHTML;
  }
  return '';
}

const look = {
  width: 1,
  textMargin: 1,
  margin: 0,
  marginLeft: 3,
  marginRight: 3,
  marginBottom: 3,
  flat: true,
  lineColor: '#000000',
  background: '#ffffff',
};
