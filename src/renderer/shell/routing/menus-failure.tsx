import { ErrorState } from '../ui/error-state.tsx';
import { useUserMenus } from '../use-user-menus.ts';

/** Stands wherever menus or a screen are missing because the user's rights could not be read; otherwise it is nothing. */
export function MenusFailure({ evenWithoutCompany = false }) {
  const { hasFailed, isFetching, refetch } = useUserMenus({ evenWithoutCompany });
  if (!hasFailed) return null;
  return (
    <ErrorState
      title="Não foi possível carregar suas permissões"
      description="Verifique sua conexão e tente novamente."
      onRetry={() => refetch()}
      retrying={isFetching}
    />
  );
}
