import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';

/** The calls that every plain registry has. An edit sends only what changes. */
export function registryCalls<Registro, Campos>(path: string) {
  const pathOf = (id: string) => `${path}/${pathSegment(id)}`;
  return {
    listar: async () => receivedList((await apiClient.get<Registro[]>(path)).data),
    criar: async (campos: Campos) => (await apiClient.post<Registro>(path, campos)).data,
    editar: async (id: string, campos: Partial<Campos>) => (await apiClient.patch<Registro>(pathOf(id), campos)).data,
    excluir: async (id: string) => void (await deleteRecord(pathOf(id))),
  };
}
