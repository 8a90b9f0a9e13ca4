import type { PermissionCode } from '../../src/renderer/data/session/permission-code.ts';
import type { Method, OfflineMarks, Resource } from './resource.ts';
import { routesOf } from './routes.ts';

/** For what everybody may read, and only those change who may open its screen, or one of its screens. */
export function guardedWrites(chaves: PermissionCode | PermissionCode[], resource: Resource): Resource {
  return (server) => {
    const open = server.routes.withBody<OfflineMarks>();
    const guarded = (method: Method): (typeof open)[Method] => {
      return (path, handler) =>
        open[method](path, (call) => {
          call.caller.demandPermission(...[chaves].flat());
          return handler(call);
        });
    };
    const writes = { post: guarded('post'), put: guarded('put'), patch: guarded('patch'), delete: guarded('delete') };
    resource({ ...server, routes: routesOf({ get: open.get, ...writes }) });
  };
}
