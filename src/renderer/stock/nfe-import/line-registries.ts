/*
 * Adapts the generic line registry to categories and suppliers: how a record's name is read and
 * which texts its field and messages show. A category is named by its `descricao`, a supplier by
 * its `nome`.
 */
import type { Categoria, Fornecedor } from '../../products/cadastros-record.ts';
import type { LineRegistry } from './use-line-registry.ts';

export const categoryRegistry: LineRegistry<Categoria> = {
  nameOf: ({ descricao }) => descricao,
  texts: {
    label: 'Categoria',
    placeholder: 'Selecione',
    empty: 'Nenhuma categoria disponível',
    create: 'Nova categoria',
    saved: (count) => `Categoria salva. ${count} categoria(s) disponível(eis).`,
    savedButMissing: 'Categoria criada, mas não foi possível carregar a lista. Recarregue a página.',
    notReloaded: 'Erro ao recarregar categorias. Tente fechar e abrir o modal novamente.',
  },
};

/**
 * Optional, as the placeholder says: importObstacle asks a new product for a category but not for
 * a supplier.
 */
export const supplierRegistry: LineRegistry<Fornecedor> = {
  nameOf: ({ nome }) => nome,
  texts: {
    label: 'Fornecedor',
    placeholder: 'Opcional',
    empty: 'Nenhum fornecedor disponível',
    create: 'Novo fornecedor',
    saved: (count) => `Fornecedor salvo. ${count} fornecedor(es) disponível(eis).`,
    savedButMissing: 'Fornecedor criado, mas não foi possível carregar a lista. Recarregue a página.',
    notReloaded: 'Erro ao recarregar fornecedores. Tente fechar e abrir o modal novamente.',
  },
};
