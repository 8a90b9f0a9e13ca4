import {
  BadgePercent,
  CircleDollarSign,
  Copy,
  Download,
  History,
  Layers,
  Package,
  PackagePlus,
  Pencil,
  Plus,
  Shapes,
  Tag,
  Ticket,
  Trash2,
  Truck,
} from 'lucide-react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import type { Action } from '../../shell/page/action.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { productCopy } from '../form/product-copy.ts';
import type { Produto } from '../produto-record.ts';
import { excluirProduto } from '../produtos.ts';
import { refreshProducts } from '../refresh-products.ts';
import { needingServer } from './needing-server.ts';
import type { OpenDialog } from './page-dialogs.tsx';
import { useImportActions } from './use-import-actions.ts';
import type { ProductList } from './use-product-list.ts';

/** An entry of a row's menu, and of a card's unless `onCard` says otherwise. */
export interface ProductAction extends Action {
  onCard?: Partial<Action> & { isButton?: boolean };
}

export type ProductActions = ReturnType<typeof useProductActions>;

/** All that can be done on the products page, by the place where it is offered. */
export function useProductActions({ selection, shown }: ProductList, open: OpenDialog) {
  const deleteRows = useDeletion({
    remove: ({ id }: Produto) => excluirProduto(id),
    refresh: refreshProducts,
    selection,
  });
  const count = selection.rows.length;
  const isOffline = useOfflineMode();
  const isPhone = useMobileViewport();

  const create = () => open({ name: 'product' });
  const edit = (product: Produto) => open({ name: 'product', product });
  const showPicture = (product: Produto) => open({ name: 'picture', product });
  const exportList: Action = { label: 'Exportar', icon: Download, run: () => open({ name: 'export' }) };

  const ofPage: Action[] = [
    { label: 'Novo Produto', icon: Plus, run: create },
    { label: 'Novo Combo', icon: PackagePlus, run: () => open({ name: 'combo' }) },
    ...useImportActions(open),
  ];

  const managers: Action[] = [
    { label: 'Categorias', icon: Shapes, run: () => open({ name: 'categories' }) },
    { label: 'Fornecedores', icon: Truck, run: () => open({ name: 'suppliers' }) },
    { label: 'Componentes', icon: Layers, run: () => open({ name: 'components' }) },
  ];

  const adjustStock = (product: Produto) =>
    needingServer<Action>(
      { label: 'Ajustar Estoque', icon: Package, run: () => open({ name: 'stock', product }) },
      isOffline,
      'O ajuste manual de estoque continua disponível somente quando o servidor estiver online.',
    );

  function ofProduct(product: Produto): ProductAction[] {
    const description = `Deseja remover o produto "${product.nome}"?`;
    return [
      { label: 'Editar', icon: Pencil, run: () => edit(product), onCard: { isButton: true } },
      { label: 'Duplicar', icon: Copy, run: () => open({ name: 'product', product: productCopy(product) }) },
      needingServer<Action>(
        { label: 'Promoção', icon: BadgePercent, run: () => open({ name: 'promotion', product }) },
        isOffline,
        'As promoções continuam disponíveis somente quando o servidor estiver online.',
      ),
      { ...adjustStock(product), onCard: { label: 'Estoque', isButton: true } },
      {
        label: 'Histórico',
        icon: History,
        run: () => open({ name: 'history', product }),
        onCard: { label: 'Histórico de estoque' },
      },
      {
        label: 'Etiqueta',
        icon: Tag,
        run: () => open({ name: 'labels', products: [product] }),
        onCard: { label: 'Imprimir etiqueta', hidden: isPhone },
      },
      {
        label: 'Fichas de Evento',
        icon: Ticket,
        run: () => open({ name: 'tickets', product }),
        onCard: { label: 'Fichas de evento', hidden: isPhone },
      },
      {
        label: 'Excluir',
        icon: Trash2,
        danger: true,
        confirm: { title: 'Confirmar exclusão', description },
        onCard: { confirm: { title: 'Excluir produto', description } },
        run: () =>
          deleteRows([product], {
            success: ['Produto removido', 'Produto removido com sucesso.'],
            fallback: 'Não foi possível remover o produto.',
          }),
      },
    ];
  }

  const ofSelection: Action[] = [
    { label: 'Alterar preço', icon: CircleDollarSign, run: () => open({ name: 'prices', products: selection.rows }) },
    { label: 'Etiquetas', icon: Tag, run: () => open({ name: 'labels', products: selection.rows }) },
    { label: 'Fichas', icon: Ticket, run: () => open({ name: 'ticketBatch', products: selection.rows }) },
    exportList,
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão em lote',
        description: `Deseja remover ${count} produto(s) selecionado(s)? Esta ação não pode ser desfeita.`,
      },
      run: () =>
        deleteRows(selection.rows, {
          success: ['Produtos removidos', `${count} produto(s) removido(s) com sucesso.`],
          fallback: 'Não foi possível remover os produtos.',
        }),
    },
  ];

  const withoutSelection: Action[] = [{ ...exportList, disabled: !shown?.length }];

  return { create, edit, showPicture, adjustStock, ofPage, managers, ofProduct, ofSelection, withoutSelection };
}
