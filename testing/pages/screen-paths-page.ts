import { mainRoutes } from '../../src/renderer/shell/routing/main-routes.tsx';

export const screenPaths = mainRoutes.map(({ path }) => path);
