/** What the server answers instead of doing what was asked. `more` travels along, such as `detalhe` or a `codigo`. */
export class Refusal extends Error {
  readonly status: number;
  readonly erro: string;
  readonly more: Record<string, unknown>;

  constructor(
    status: number,
    erro: string,
    mensagem: string,
    more: { detalhe?: string; [field: string]: unknown } = {},
  ) {
    super(mensagem);
    this.status = status;
    this.erro = erro;
    this.more = more;
  }

  get body(): Record<string, unknown> {
    return { erro: this.erro, mensagem: this.message, detalhe: null, ...this.more };
  }
}
