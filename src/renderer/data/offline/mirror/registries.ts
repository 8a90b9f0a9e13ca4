import { sameId } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { changeProducts } from './change-products.ts';
import { mirrorDeletion, mirrorRecord } from './records.ts';

/** Keeps the record, and gives its products the name that it has now. */
export function mirrorRegistryChange(registry: Registry): AnswerMirror {
  const { name, productId, productName, hasTable } = registries[registry];
  return async (answer) => {
    const { id, [name]: newName } = answer.response;
    if (hasTable) await mirrorRecord(registry)(answer);
    await changeProducts(
      answer,
      (product) => sameId(product[productId], id) && product[productName] !== newName && { [productName]: newName },
    );
  };
}

/** The products of a deleted record are left without one. */
export function mirrorRegistryDeletion(registry: Registry): AnswerMirror {
  const { productId, productName, hasTable } = registries[registry];
  return async (answer) => {
    const id = pathId(answer.path);
    if (hasTable) await mirrorDeletion(registry)(answer);
    await changeProducts(
      answer,
      (product) => sameId(product[productId], id) && { [productId]: null, [productName]: null },
    );
  };
}

type Registry = keyof typeof registries;

/** The field with a record's name, and the two in which a product carries its id and that name. */
const registries = {
  categorias: { name: 'descricao', productId: 'categoria_id', productName: 'categoria', hasTable: true },
  fornecedores: { name: 'nome', productId: 'fornecedor_id', productName: 'fornecedor_nome', hasTable: true },
  localizacoes: { name: 'nome', productId: 'localizacao_id', productName: 'localizacao', hasTable: true },
  marcas: { name: 'descricao', productId: 'marca_id', productName: 'marca', hasTable: false },
};
