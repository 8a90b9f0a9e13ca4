import { formatCurrency, formatDecimal2, toCentavos } from '../../data/money.ts';
import { type Content, type Html, html, trustedHtml } from '../../printing/html.ts';
import { componentsStartingPrice } from '../../products/grupo-componentes-record.ts';
import type { Produto } from '../../products/produto-record.ts';
import { renderBarcodeSvg } from './barcode-svg.ts';
import type { LabelSize } from './label-sizes.ts';

export type LabelPrintItem = Pick<Produto, 'nome' | 'preco' | 'codigo_barras' | 'codigo' | 'grupos_componentes'>;

interface LabelTemplate {
  build: (item: LabelPrintItem, size: LabelSize, diasTroca?: number, empresaNome?: string) => Html;
  styles: (size: LabelSize) => string;
}

export function templateOf({ modelo, layout }: LabelSize): LabelTemplate {
  if (modelo === 'roupa') return { build: buildClothingLabel, styles: clothingStyles };
  if (layout === 'gondola') return { build: buildGondolaLabel, styles: gondolaStyles };
  return { build: buildStandardLabel, styles: standardStyles };
}

/** What only its options give a price costs at least the cheapest choice. */
export function labelPrice({ preco, grupos_componentes }: LabelPrintItem): { prefix: string; reais: number } {
  const starting = componentsStartingPrice(toCentavos(preco), grupos_componentes);
  return starting === null ? { prefix: '', reais: preco } : { prefix: 'a partir de ', reais: starting / 100 };
}

function buildStandardLabel(item: LabelPrintItem, { altura, fontSizeInfo }: LabelSize): Html {
  const { prefix, reais } = labelPrice(item);
  return html`<div class="label">
    <div class="name">${item.nome}</div>
    <div class="price">${prefix && html`<span class="from">${prefix}</span>`}${formatCurrency(reais)}</div>
    ${barcode(item, Math.max(altura * 0.5, 12), fontSizeInfo + 3)}
  </div>`;
}

/**
 * A long name is cut after its second line: a third would squeeze the barcode until it no longer scans. As a column that is full
 * it leaves nothing of the third line in sight, whose accents reach into the second. Firefox prints what `hidden` would hide.
 */
const twoLines = 'columns: 1; column-fill: auto; overflow: clip;';

const standardStyles = ({ padding, fontSizeNome, fontSizePreco }: LabelSize) => `
  .label { display: flex; flex-direction: column; justify-content: space-between; padding-top: ${2 * padding}px; }
  .name { flex: none; padding-bottom: ${Math.max(padding / 4, 1)}px; border-bottom: 1px solid #000;
    font-size: ${fontSizeNome}px; font-weight: 700; line-height: 1.2; }
  .name:has(~ .barcode) { ${twoLines} box-sizing: content-box; max-height: 2.4em; }
  .price { display: grid; flex: 1 0 auto; place-content: center; font-size: ${fontSizePreco}px; font-weight: 600;
    line-height: 1.15; }
  .barcode { flex: 0 1 auto; align-items: end; }
`;

function buildGondolaLabel(item: LabelPrintItem, { altura, fontSizeInfo }: LabelSize): Html {
  const { prefix, reais } = labelPrice(item);
  return html`<div class="label">
    <div class="product">
      <div class="name">${item.nome}</div>
      ${barcode(item, Math.max(altura * 0.48, 11), fontSizeInfo)}
    </div>
    <div class="price">
      ${prefix && html`<span class="from">${prefix}</span>`}
      <div><span class="sign">R$</span>${formatDecimal2(reais)}</div>
    </div>
  </div>`;
}

/** The barcode keeps its distance from the rule, which a scanner would take for one of its bars. */
const gondolaStyles = ({ padding, fontSizeNome, fontSizePreco }: LabelSize) => `
  .label { display: grid; grid-template: 100% / minmax(0, 1.45fr) 1fr; }
  .product { display: flex; flex-direction: column; padding: 2mm ${padding}px 0 0; }
  .name { ${twoLines} flex: none; box-sizing: content-box; height: 2.2em; margin-bottom: calc(9mm - 2.2em - 2px);
    padding-bottom: 2px; font-size: ${fontSizeNome}px; font-weight: 900; line-height: 1.1; }
  .barcode { flex: 1; align-items: center; padding-inline: 3mm; }
  .price { display: grid; place-content: center; padding-left: ${padding}px; border-left: 1px solid #000;
    font-size: ${fontSizePreco}px; font-weight: 900; white-space: nowrap; }
  .sign { margin-right: 2px; font-size: ${Math.round(fontSizePreco * 0.42)}px; font-weight: 700; }
`;

function buildClothingLabel(item: LabelPrintItem, size: LabelSize, diasTroca?: number, empresaNome?: string): Html {
  const exchange = `TROCA SOMENTE COM ESTA ETIQUETA - ${diasTroca} ${diasTroca === 1 ? 'DIA' : 'DIAS'}`;
  const { prefix, reais } = labelPrice(item);
  return html`<div class="label">
    <div class="upper">
      <div class="company">** ${empresaNome} **</div>
      <div class="name">${item.nome}</div>
      ${barcode(item, Math.max(size.altura * 0.16, 9), size.fontSizeInfo, false)}
      ${Boolean(diasTroca) && html`<div class="exchange">${exchange}</div>`}
    </div>
    <div class="lower">
      ${item.codigo && html`<div class="code">${item.codigo}</div>`}
      <div class="price">À VISTA: ${prefix}${formatCurrency(reais)}</div>
    </div>
  </div>`;
}

/** The tag is torn in two along the dashed rule. */
const clothingStyles = ({ padding, fontSizeNome, fontSizePreco, fontSizeInfo }: LabelSize) => `
  .label { display: grid; grid-template: minmax(0, 3fr) minmax(0, 1fr) / 100%; padding-inline: 0; }
  .upper, .lower { display: flex; flex-direction: column; justify-content: space-evenly; padding-inline: ${padding}px;
    overflow: hidden; }
  .lower { border-top: 1px dashed #000; }
  .company { font-size: ${fontSizeNome}px; font-weight: 700; letter-spacing: 0.3px; }
  .name { overflow: hidden; font-size: ${fontSizeNome}px; font-weight: 700; line-height: 1.15; }
  .barcode { flex: none; }
  .exchange { font-size: ${Math.round((fontSizeNome + fontSizeInfo) / 2)}px; font-weight: 600; line-height: 1.15; }
  .code { font-size: ${fontSizeInfo}px; }
  .price { font-size: ${fontSizePreco}px; font-weight: 700; }
`;

function barcode({ codigo_barras }: LabelPrintItem, height: number, fontSize: number, showsDigits = true): Content {
  const svg = codigo_barras && renderBarcodeSvg(codigo_barras, height, fontSize, showsDigits);
  return svg && html`<div class="barcode">${trustedHtml(svg)}</div>`;
}
