/** A day on which the company takes no appointments. */
export interface Feriado {
  id: string;
  descricao: string;
  /** yyyy-mm-dd. Some answers add a time, which doesn't count. */
  data: string;
}
