import { type Content, html, trustedHtml } from './html.ts';

interface PrintablePage {
  title: string;
  /** CSS without any text from outside. */
  styles: string;
  body: Content;
}

/** A complete document, as the printer and the PDF file take it. */
export function printablePage({ title, styles, body }: PrintablePage): string {
  return `<!doctype html>${html`<html lang="pt-BR">
    <head>
      <meta charset="utf-8">
      <title>${title}</title>
      <style>${trustedHtml(styles)}</style>
    </head>
    <body>${body}</body>
  </html>`}`;
}
