import { documentStyles } from '../../quotes/document/document-styles.ts';

/** The sheet of quotes, for longer texts. */
export const contractStyles = `${documentStyles}
  body { font-size: 9.5pt; }
  header { align-items: flex-start; break-inside: avoid; }
  h1 { margin-bottom: 4px; font-size: 14pt; line-height: 1.2; text-transform: uppercase; }
  h2 { text-transform: uppercase; }
  strong { font-weight: bold; }
  .boxes { display: grid; grid-template-columns: 1.15fr 1fr; gap: 10px; margin-top: 12px; break-inside: avoid; }
  .boxes > .box { margin: 0; }
  .clauses { white-space: pre-line; text-align: justify; orphans: 3; widows: 3; }
  .term { break-before: page; }
  .term p { margin: 0 0 6px; text-align: justify; }
  td.notes { margin: 0; white-space: normal; min-width: 50mm; }
`;
