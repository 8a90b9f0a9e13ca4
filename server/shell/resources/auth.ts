/*
 * Serves login, logout, the user's own profile and password, the list of devices and the closing
 * of an account. Login alone is public; the other routes act on the caller whom the session
 * identifies. The password hash and the last company lie in acessos under the account's id, apart
 * from the personal data in usuarios or colaboradores, so each change knows which record to touch.
 * Sessions are records too, and ending one means removing it.
 */
import { hashPassword, passwordMatches } from '../../frame/password.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { type Account, companiesOf, findAccountByLogin, loginUser } from '../accounts.ts';
import { describeDevice } from '../device-description.ts';
import { LoginAttempts } from '../login-attempts.ts';
import { acessos } from '../records/acessos.ts';
import { sessoes } from '../records/sessoes.ts';
import { usuarios } from '../records/usuarios.ts';

export const authResource: Resource = ({ routes, publicRoutes, store, sessions }) => {
  const { everything } = store;
  // Made once when the resource is registered, so that all login requests share the same counts.
  const attempts = new LoginAttempts();

  publicRoutes.withBody<LoginBody>().post('/auth/login', ({ body, request }) => {
    const { nome_usuario = '', senha = '', clientDeviceId } = body;
    const account = findAccountByLogin(everything, String(nome_usuario));
    // An account has several names, and each can be typed in many ways.
    const login = account?.id ?? String(nome_usuario).trim().toLowerCase();
    // Runs before the password is compared, so a refusal here doesn't tell whether it was right.
    // Unknown names are counted as well, under their trimmed lower-case text: " Ana " and "ana"
    // share one count.
    attempts.demandRoom(login);
    if (!account) {
      attempts.failed(login);
      throw new Refusal(401, 'USUARIO_NAO_ENCONTRADO', 'Usuário não encontrado.');
    }
    const acesso = everything.get(acessos, account.id);
    if (!passwordMatches(String(senha), acesso.senha)) {
      attempts.failed(login);
      throw new Refusal(401, 'SENHA_INCORRETA', 'Senha incorreta.');
    }
    // That an account is inactive or blocked is told only to someone who gave the right password.
    // These two refusals neither count as failed attempts nor clear earlier ones.
    if (!account.ativo) throw new Refusal(403, 'USUARIO_INATIVO', 'Usuário inativo.');
    if (account.bloqueado) throw new Refusal(403, 'USUARIO_BLOQUEADO', 'Usuário bloqueado.');

    attempts.succeeded(login);
    // The last company chosen is answered only if it is still among these; one that the account
    // has lost since becomes null.
    const empresas = companiesOf(everything, account);
    return {
      ...sessions.open(account, { id: clientDeviceId, agente: request.headers['user-agent'] }),
      usuario: loginUser(account),
      empresas,
      ultima_empresa_id: empresas.find(({ id }) => id === acesso.ultima_empresa_id)?.id ?? null,
    };
  });

  routes.post('/auth/logout', ({ caller }) => everything.remove(sessoes, caller.sessao.id));

  routes.get('/auth/user', ({ caller }) => loginUser(caller.account));

  /** Before a first company is chosen, what the user may do in the one that will open. */
  routes.get('/auth/menus', ({ caller, request }) => {
    const isCompanyNamed = Boolean(request.headers['x-company-id']);
    const { menus, permissoes } = isCompanyNamed ? caller : caller.within(caller.currentCompanyId ?? '');
    return { menus, permissoes: permissoes.map(({ chave }) => chave) };
  });

  routes.withBody<{ empresa_id: string }>().post('/auth/salvar-ultima-empresa', ({ caller, body }) => {
    // The id comes from the client, so it is checked for this caller before it is remembered.
    caller.demandCompany(body.empresa_id);
    everything.update(acessos, caller.account.id, { ultima_empresa_id: body.empresa_id });
  });

  routes.withBody<ProfileBody & PasswordBody>().post('/auth/alterar-dados', ({ caller: { account }, body }) => {
    // One address serves two forms, and the presence of novaSenha tells them apart. An empty one
    // still counts as a password change and is refused there, not taken for a profile.
    if (body.novaSenha === undefined) changeProfile(account, body);
    else changePassword(account, body);
  });

  function changeProfile(account: Account, { nome, sobrenome, email }: ProfileBody): void {
    if (!nome?.trim() || !email?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome e o e-mail.');
    // The address is looked up as a login, so that no two accounts answer to the same one. Finding
    // the caller's own account is fine: a user may save the form with the address unchanged.
    const namesake = findAccountByLogin(everything, email);
    if (namesake && namesake.id !== account.id) {
      throw new Refusal(409, 'EMAIL_EM_USO', 'Este e-mail já é usado por outra conta.');
    }
    const profile = { nome: nome.trim(), sobrenome: sobrenome?.trim() ?? '', email: email.trim() };
    if (account.papel !== 'colaborador') everything.update(usuarios, account.id, profile);
    else {
      // Staff have a single name field: "Ana" and "Lima" become "Ana Lima". The outer trim drops
      // the space that an empty surname would leave.
      const fullName = `${profile.nome} ${profile.sobrenome}`.trim();
      everything.update(colaboradores, account.id, { nome: fullName, email: profile.email });
    }
  }

  function changePassword(account: Account, { senhaAtual, novaSenha }: PasswordBody): void {
    // The current password is asked for even though the user is logged in, so an open session
    // alone isn't enough to change it.
    if (!passwordMatches(String(senhaAtual), everything.get(acessos, account.id).senha)) {
      throw new Refusal(400, 'SENHA_INCORRETA', 'A senha atual está incorreta.');
    }
    if (!novaSenha) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a nova senha.');
    everything.update(acessos, account.id, { senha: hashPassword(String(novaSenha)) });
  }

  routes.get('/auth/sessions', ({ caller }) =>
    sessionsOf(caller.account).map(({ dispositivo_id, agente, ultima_atividade }) => ({
      dispositivo_id,
      ...describeDevice(agente),
      ultima_atividade,
    })),
  );

  routes.delete('/auth/sessions/:dispositivoId', ({ caller, params }) => {
    // Searched among the caller's own sessions, so the id of somebody else's device finds nothing.
    // An id that isn't found is no error.
    const ended = sessionsOf(caller.account).find(({ dispositivo_id }) => dispositivo_id === params.dispositivoId);
    if (ended) everything.remove(sessoes, ended.id);
  });

  /** All but the one that asks, so that its user can go on. */
  routes.delete('/auth/sessions', ({ caller }) => {
    for (const { id } of sessionsOf(caller.account)) if (id !== caller.sessao.id) everything.remove(sessoes, id);
  });

  /** The account's personal data goes, what it sold and owes stays. */
  routes.delete('/auth/conta', ({ caller }) => {
    // Staff are refused, since the update below writes to usuarios and their data is in
    // colaboradores.
    caller.demandOwner();
    // The caller's own session goes too, so that each device is logged out. The record is then
    // blanked, not removed, so that what refers to its id still finds it.
    for (const { id } of sessionsOf(caller.account)) everything.remove(sessoes, id);
    const erased = { nome: 'Conta excluída', sobrenome: '', email: '', nome_usuario: '', cpf: '' };
    everything.update(usuarios, caller.account.id, { ...erased, ativo: false });
  });

  function sessionsOf({ id }: Account) {
    return everything.list(sessoes, { where: { conta_id: id }, sort: '-ultima_atividade' });
  }
};

interface LoginBody {
  /** A user name, an e-mail address or a document's number. */
  nome_usuario: string;
  senha: string;
  clientDeviceId?: string;
}

interface ProfileBody {
  nome?: string;
  sobrenome?: string;
  email?: string;
}

interface PasswordBody {
  senhaAtual?: string;
  novaSenha?: string;
}
