import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText, isDeleted, isSet } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';

/** Who works in the company, by name: enough to choose a member, without wages and other terms. */
export const listarColaboradoresOffline: OfflineHandler<OfflineParams, OfflineRow[]> = async (bridge, companyId) => {
  const links = await bridge.readOfflineTables({ table: 'colaborador_empresas', companyId });
  const ids = links.filter((link) => !isDeleted(link)).map(({ colaborador_id }) => colaborador_id);
  const staff = await bridge.readOfflineTables({ table: 'colaboradores', where: { id: ids }, columns: publicFields });
  return staff
    .filter((member) => !isDeleted(member))
    .map(({ excluido, ...member }): OfflineRow => ({ ...member, bloqueado: isSet(member.bloqueado) }))
    .toSorted((a, b) => idText(a.nome).localeCompare(idText(b.nome), 'pt-BR'));
};

const publicFields = ['id', 'nome', 'email', 'telefone', 'url_imagem_perfil', 'bloqueado', 'excluido'];
