/** Markup that is safe to stand in a page. Only `html` and `trustedHtml` make it. */
export class Html {
  readonly #markup: string;

  constructor(markup: string) {
    this.#markup = markup;
  }

  toString(): string {
    return this.#markup;
  }
}

/** What a template takes in its gaps: lists stand one after another, and what is missing leaves nothing. */
export type Content = Html | string | number | false | null | undefined | readonly Content[];

/**
 * A template of a printed page. Every text in its gaps is escaped, so this is the road for all text from outside. A gap in
 * an attribute needs double quotes around it.
 */
export function html(template: TemplateStringsArray, ...gaps: Content[]): Html {
  return new Html(String.raw({ raw: template }, ...gaps.map(escaped)));
}

/** Markup that Tolvarin made itself, such as a drawing or a style sheet. Never for text from outside. */
export function trustedHtml(markup: string): Html {
  return new Html(markup);
}

/** Leaves the single quote as it is. */
export function escapeReceiptHtml(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;');
}

function escaped(content: Content): string {
  if (content instanceof Html) return content.toString();
  if (isList(content)) return content.map(escaped).join('');
  return content == null || content === false ? '' : escapeReceiptHtml(String(content));
}

function isList(content: Content): content is readonly Content[] {
  return Array.isArray(content);
}
