/*
 * Handles login and logout, and tells a session who its user is and what it may open. A login goes
 * through the attempt counter, the account, the password and the account's state in that order,
 * and a session is opened once all of them pass. The other routes work on the caller of an
 * existing session.
 */
import { companiesOf, findAccountByLogin, loginUser } from '../accounts.ts';
import { passwordMatches } from '../frame/password.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Resource } from '../frame/resource.ts';
import { LoginAttempts } from '../login-attempts.ts';
import { acessos } from '../records/acessos.ts';
import { sessoes } from '../records/sessoes.ts';

export const authResource: Resource = ({ routes, publicRoutes, store, sessions }) => {
  const { everything } = store;
  // One counter for all logins of this server, so it must be created outside the handler.
  const attempts = new LoginAttempts();

  publicRoutes.post('/auth/login', ({ body, request }) => {
    const { nome_usuario = '', senha = '', clientDeviceId } = body;
    attempts.demandRoom(String(nome_usuario));

    const account = findAccountByLogin(everything, String(nome_usuario));
    if (!account) {
      attempts.failed(nome_usuario);
      throw new Refusal(401, 'USUARIO_NAO_ENCONTRADO', 'Usuário não encontrado.');
    }
    const acesso = everything.get(acessos, account.id);
    if (!passwordMatches(String(senha), acesso.senha)) {
      attempts.failed(nome_usuario);
      throw new Refusal(401, 'SENHA_INCORRETA', 'Senha incorreta.');
    }
    // Checked after the password, so the state of an account is told to those who know its
    // password. Neither refusal counts as a failed attempt.
    if (!account.ativo) throw new Refusal(403, 'USUARIO_INATIVO', 'Usuário inativo.');
    if (account.bloqueado) throw new Refusal(403, 'USUARIO_BLOQUEADO', 'Usuário bloqueado.');

    attempts.succeeded(nome_usuario);
    return {
      ...sessions.open(account, { id: clientDeviceId, agente: request.headers['user-agent'] }),
      usuario: loginUser(account),
      empresas: companiesOf(everything, account),
      ultima_empresa_id: acesso.ultima_empresa_id,
    };
  });

  routes.post('/auth/logout', ({ caller }) => everything.remove(sessoes, caller.sessao.id));

  routes.get('/auth/user', ({ caller }) => loginUser(caller.account));

  // Several permissions can belong to one menu, and the set names each menu once.
  routes.get('/auth/menus', ({ caller: { permissoes } }) => ({
    menus: [...new Set(permissoes.map(({ menu }) => menu))],
    permissoes: permissoes.map(({ chave }) => chave),
  }));

  routes.post('/auth/salvar-ultima-empresa', ({ caller, body }) => {
    // Must come before the update, or a company that the caller can't enter could be stored and
    // handed back at the next login.
    caller.demandCompany(body.empresa_id);
    everything.update(acessos, caller.account.id, { ultima_empresa_id: body.empresa_id });
  });
};
