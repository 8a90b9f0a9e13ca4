import type { PermissionCode } from '../../src/renderer/data/session/permission-code.ts';
import type { Empresa } from '../settings/records/empresas.ts';
import { type Account, companiesOf, findAccount, menusOf, permissionsOf } from '../shell/accounts.ts';
import { acessos } from '../shell/records/acessos.ts';
import type { Sessao } from '../shell/records/sessoes.ts';
import type { Permissao } from '../staff/records/permissoes.ts';
import type { Records } from './records.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

/** The logged-in user of a call, and the company it is made for. */
export class Caller {
  readonly account: Account;
  readonly sessao: Sessao;
  readonly #store: Store;
  readonly #companyId: string | undefined;
  readonly #authorId: string | undefined;

  constructor(store: Store, account: Account, sessao: Sessao, companyId: string | undefined, authorId?: string) {
    this.#store = store;
    this.account = account;
    this.sessao = sessao;
    this.#companyId = companyId;
    this.#authorId = authorId;
  }

  /** The owner's user id, also for staff: the `usuario_id` of all that is done in a company. */
  get ownerId(): string {
    return this.account.usuario_id ?? this.account.id;
  }

  /**
   * On whom the work is booked. A station that worked without a connection names who did it, and another login may send it;
   * the rights are those of the login.
   */
  get author(): Account {
    const author = this.#authorId ? findAccount(this.#store.everything, { id: this.#authorId }) : undefined;
    const worksHere = author && companiesOf(this.#store.everything, author).some(({ id }) => id === this.#companyId);
    return worksHere ? author : this.account;
  }

  get companies(): Empresa[] {
    return companiesOf(this.#store.everything, this.account);
  }

  get company(): Records {
    if (!this.#companyId) throw new Refusal(400, 'EMPRESA_NAO_INFORMADA', 'Selecione uma empresa para continuar.');
    this.demandCompany(this.#companyId);
    return this.#store.company(this.#companyId);
  }

  /** The company that the user last chose: what counts where a call can't name one. */
  get currentCompanyId(): string | undefined {
    const chosen = this.#store.everything.find(acessos, this.account.id)?.ultima_empresa_id;
    return (this.companies.find(({ id }) => id === chosen) ?? this.companies[0])?.id;
  }

  get permissoes(): Permissao[] {
    return permissionsOf(this.company, this.account);
  }

  get menus(): string[] {
    return menusOf(this.permissoes, this.account);
  }

  demandCompany(companyId: string): void {
    if (this.companies.some(({ id }) => id === companyId)) return;
    throw new Refusal(403, 'EMPRESA_NAO_AUTORIZADA', 'Você não tem acesso a esta empresa.');
  }

  may(chave: PermissionCode): boolean {
    return this.permissoes.some((permissao) => permissao.chave === chave);
  }

  /** One of several is enough. */
  demandPermission(...chaves: PermissionCode[]): void {
    if (!chaves.some((chave) => this.may(chave))) throw notPermitted();
  }

  /** For what staff may never do, such as creating companies. */
  demandOwner(): void {
    if (this.account.papel === 'colaborador') throw notPermitted();
  }

  /** The same user at work in another company than the one the call names. */
  within(companyId: string): Caller {
    return new Caller(this.#store, this.account, this.sessao, companyId, this.#authorId);
  }
}

function notPermitted(): Refusal {
  return new Refusal(403, 'PERMISSAO_NEGADA', 'Você não tem permissão para realizar esta ação.');
}
