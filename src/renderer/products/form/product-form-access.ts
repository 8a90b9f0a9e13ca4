import { useQuery } from '@tanstack/react-query';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { useMenuAccess } from '../../shell/routing/menu-access.ts';
import { normalizeMenuName } from '../../shell/routing/menu-table.ts';

export type ProductFormAccess = ReturnType<typeof useProductFormAccess>;

/** What the user's rights and the company's taxes add to the product form. */
export function useProductFormAccess() {
  const { user, menus, permissoes } = useMenuAccess();
  const { data: empresa } = useQuery(empresaAtualQuery());
  const hasMenu = (name: string) => menus.has(normalizeMenuName(name));
  const hasAnyOf = (prefix: string) => [...permissoes].some((code) => code.startsWith(prefix));

  return {
    hasDeliveryAccess: hasMenu('Delivery') || hasAnyOf('delivery:'),
    hasComandasAccess: hasMenu('Comandas') || hasAnyOf('comandas:'),
    hasPreparationAccess: hasMenu('Preparo') || permissoes.has('itens_preparo:listar'),
    maySeeCost: user?.papel !== 'colaborador' || permissoes.has('produtos:ver_custo'),
    isFiscalShown: empresa?.tipo_cupom !== 'nao_fiscal',
    isSimplifiedRegime: ['mei', 'simples_nacional'].includes(empresa?.regime_tributario || 'simples_nacional'),
  };
}
