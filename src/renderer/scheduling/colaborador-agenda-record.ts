/** A member of staff as the agenda knows them. */
export interface ColaboradorAgenda {
  id: string;
  nome: string;
  email: string | null;
  telefone: string | null;
  /** An address that a page can show; empty without a picture. */
  url_imagem_perfil: string;
  /** Services are assigned to them. */
  disponivel: boolean;
}

/** A service that a member of staff may perform. */
export interface ServicoColaborador {
  /** The service's. */
  id: string;
  atribuido: boolean;
}
