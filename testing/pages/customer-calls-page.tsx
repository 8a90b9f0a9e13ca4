import '../../src/renderer/data/desktop-start-up.ts';
import { QueryClientProvider } from '@tanstack/react-query';
import { createRoot } from 'react-dom/client';
import { queryClient } from '../../src/renderer/data/query-client.ts';
import { useAuthUser } from '../../src/renderer/data/session/use-auth-user.ts';

/** What the tests of the calls for customers and staff use inside a page. */
export * from '../../src/renderer/customers/clientes.ts';
export { lookupCep } from '../../src/renderer/customers/lookup-cep.ts';
export { lookupCnpj } from '../../src/renderer/customers/lookup-cnpj.ts';
export { apiClient } from '../../src/renderer/data/api-client.ts';
export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';
export * from '../../src/renderer/staff/colaboradores.ts';

/** Two parts of a screen that name the user, and one that comes later. */
export function showUser(): void {
  const screen = createRoot(document.body);
  const render = (names: string[]) =>
    screen.render(
      <QueryClientProvider client={queryClient}>
        {names.map((name) => (
          <UserName key={name} />
        ))}
        <button type="button" onClick={() => render([...names, 'later'])}>
          Abrir
        </button>
      </QueryClientProvider>,
    );
  render(['first', 'second']);
}

function UserName() {
  const { user, isAuthenticated, error } = useAuthUser();
  return (
    <p>
      {user?.nome} {isAuthenticated ? 'entrou' : 'saiu'} {error && 'sem resposta'}
    </p>
  );
}
