// Printers of the desktop edition leave no margins, so the text keeps its own, on each sheet again.
export const documentStyles = `
  @page { size: A4; margin: 0; }
  * { box-sizing: border-box; print-color-adjust: exact; }
  body { width: 210mm; margin: 0 auto; padding: 8mm; box-decoration-break: clone; color: #1c2733; background: #fff;
    font: 8.5pt/1.45 Arial, Helvetica, sans-serif; overflow-wrap: anywhere; }
  h1, h2 { margin: 0; }
  header { display: flex; align-items: center; justify-content: space-between; gap: 16px; padding-bottom: 10px;
    border-bottom: 2px solid #1f3a5f; }
  .company { display: flex; align-items: center; gap: 14px; color: #55606c; }
  .company h1 { margin-bottom: 2px; color: #1c2733; font-size: 14pt; line-height: 1.2; }
  .logo { display: flex; flex: none; align-items: center; justify-content: center; min-width: 60px; height: 60px;
    border-radius: 6px; color: #fff; background: #1f3a5f; font-size: 20pt; font-weight: bold; }
  .logo:has(img) { background: none; }
  .logo img { min-width: 60px; max-width: 190px; height: 60px; object-fit: contain; }
  .number { flex: none; max-width: 60mm; text-align: right; color: #55606c; }
  .number strong { display: block; color: #1f3a5f; font-size: 15pt; line-height: 1.2; }
  section { margin-top: 12px; }
  h2 { margin-bottom: 4px; color: #1f3a5f; font-size: 9.5pt; break-after: avoid; }
  .box { padding: 8px 12px; border: 1px solid #d5dbe1; border-radius: 6px; break-inside: avoid; }
  .facts { display: grid; grid-template-columns: repeat(3, 1fr); gap: 2px 16px; }
  .wide { grid-column: span 2; }
  .thing { margin-top: 6px; padding-top: 6px; border-top: 1px solid #e6eaee; }
  .thing + .thing { margin-top: 2px; padding-top: 0; border: 0; }
  table { width: 100%; border-collapse: collapse; }
  tr { break-inside: avoid; }
  th, td { padding: 5px 6px; text-align: left; vertical-align: top; white-space: nowrap; }
  th { color: #fff; background: #1f3a5f; font-size: 8pt; }
  td { border-bottom: 1px solid #e6eaee; }
  .name { width: 100%; white-space: normal; }
  small { display: block; color: #55606c; font-size: 7.5pt; }
  .value { text-align: right; font-variant-numeric: tabular-nums; }
  .summary { display: flex; justify-content: space-between; align-items: flex-start; gap: 24px; break-inside: avoid; }
  .payment { display: grid; gap: 6px; }
  .payment > div { white-space: pre-line; }
  .tag { display: inline-block; padding: 2px 8px; border-radius: 4px; color: #1f3a5f; background: #e4ecf6; font-weight: bold; }
  .totals { flex: none; width: 75mm; padding: 8px 12px; border-radius: 6px; background: #f3f5f8; font-variant-numeric: tabular-nums; }
  .totals > div { display: flex; justify-content: space-between; gap: 12px; white-space: nowrap; }
  .totals > .total { margin-top: 6px; padding-top: 6px; border-top: 2px solid #1f3a5f; font-size: 13pt; font-weight: bold; }
  .notes { break-inside: auto; white-space: pre-line; }
  .signatures { display: flex; gap: 16mm; margin: 0 8mm; padding-top: 18mm; break-inside: avoid; }
  .signatures > div { flex: 1; padding-top: 4px; border-top: 1px solid #1c2733; text-align: center; }
  footer { margin-top: 14px; padding-top: 6px; border-top: 1px solid #d5dbe1; color: #55606c; font-size: 7.5pt; text-align: center;
    break-before: avoid; }
  @media screen { main { padding: 5mm; border: 1px solid #d5dbe1; } }
`;
