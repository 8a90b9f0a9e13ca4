/*
 * Carries changes to a product's picture, catalog visibility and option groups over to the
 * products stored here. Each mirror picks the changed fields from the answer or the request and
 * hands `changeProducts` a function that returns them for the products concerned and false for the
 * others. Products hold copies of their option groups, so a change to one group goes through every
 * product linked to it.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { isOff, sameId } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { changeProducts } from './change-products.ts';

export const mirrorMainPicture: AnswerMirror = async (answer) => {
  const { url_imagem } = answer.response;
  if (url_imagem) await changeProductOfPath(answer, { url_imagem });
};

export const mirrorCatalogVisibility: AnswerMirror = (answer) =>
  changeProductOfPath(answer, { visivel_catalogo: answer.payload.visivel_catalogo });

/** Without a connection the counter offers the option groups that a product carries with it. */
export const mirrorProductLinks: AnswerMirror = async (answer) => {
  // An empty list counts too: it clears the links and turns `tem_componentes` off.
  if (answer.responseList) await changeProductOfPath(answer, linkFields(answer.responseList));
};

export const mirrorOptionGroup: AnswerMirror = async (answer) => {
  const { id, nome, descricao, tipo_calculo, componentes } = answer.response;
  const grupo = { grupo_nome: nome, grupo_descricao: descricao, tipo_calculo, componentes };
  // Only the group's own fields are overwritten; what belongs to the link, such as `ativo`, stays.
  await changeLinksTo(answer, id, (link) => [{ ...link, ...grupo }]);
};

export const mirrorOptionGroupDeletion: AnswerMirror = (answer) =>
  changeLinksTo(answer, pathId(answer.path, 3), () => []);

function changeProductOfPath(answer: MirroredAnswer, change: OfflineRow): Promise<void> {
  const productId = pathId(answer.path);
  return changeProducts(answer, ({ id }) => sameId(id, productId) && change);
}

function changeLinksTo(answer: MirroredAnswer, grupoId: unknown, replace: (link: OfflineRow) => OfflineRow[]) {
  const isToGroup = (link: OfflineRow) => sameId(link.grupo_id, grupoId);
  return changeProducts(
    answer,
    ({ grupos_componentes: links }) =>
      Array.isArray(links) &&
      links.some(isToGroup) &&
      linkFields(links.flatMap((link) => (isToGroup(link) ? replace(link) : [link]))),
  );
}

function linkFields(links: OfflineRow[]): OfflineRow {
  // The flag is worked out anew with each change of links, so the two can't drift apart. With no
  // link left, or only inactive ones, it is false.
  return { grupos_componentes: links, tem_componentes: links.some(({ ativo }) => !isOff(ativo)) };
}
