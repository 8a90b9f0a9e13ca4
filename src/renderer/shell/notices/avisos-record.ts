/** Something the server wants the user to know. */
export interface Aviso {
  id: string;
  descricao: string;
  lido: boolean;
  /** A path of the interface. */
  link?: string | null;
  /** "critico", "alerta", or another value for plain information. */
  nivel: string;
  /** "venda_vencida", "lembrete" or another kind. */
  tipo: string;
  /** Names other kinds. */
  etiqueta?: string | null;
}
