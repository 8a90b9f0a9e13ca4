export interface Page<T> {
  data: T[];
  page: number;
  perPage: number;
  total: number;
}

/** As it comes in the query. */
export interface AskedPage {
  page?: string | undefined;
  perPage?: string | undefined;
}

export function readPage(asked: AskedPage): { page: number; perPage: number } {
  return {
    page: Math.max(1, Math.trunc(Number(asked.page)) || 1),
    perPage: Math.max(1, Math.trunc(Number(asked.perPage)) || 30),
  };
}

/** For lists that had to be read whole; Records.page reads no more than its page. */
export function pageOf<T>(all: readonly T[], asked: AskedPage): Page<T> {
  const { page, perPage } = readPage(asked);
  return { data: all.slice((page - 1) * perPage, page * perPage), page, perPage, total: all.length };
}
