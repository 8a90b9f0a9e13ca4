/*
 * Shows up to two figures for the person logged in: today's sales and the commission still to be
 * received. The session decides whose figures they are, the menu permissions and the user's
 * commission flags decide which cards appear. Each card runs its own query, so a hidden card
 * requests nothing.
 */
import { useQuery } from '@tanstack/react-query';
import { formatCurrency } from '../../data/money.ts';
import { getCompanyId, getSessionIdentity } from '../../data/session/session.ts';
import { resumoVendasColaborador } from '../../staff/colaboradores.ts';
import { totalComissoesAPagarQuery } from '../../staff/comissoes.ts';
import { useUserMenus } from '../use-user-menus.ts';
import { type Figure, FigureCard } from './figure-card.tsx';

/** What a member of staff has sold today and has to receive. */
export function StaffFigures({ today }: { today: string }) {
  const { data: menus } = useUserMenus();
  const { user, colaboradorId, loggedUserId } = getSessionIdentity();
  // Without a collaborator id in the session, the id of the logged user stands in.
  const id = colaboradorId ?? loggedUserId;
  // The card shows while the menus are still undefined, and goes away if they arrive without the
  // permission.
  const seesSales = !menus || menus.permissoes.includes('home:ver_resumo_vendas');
  // Only an explicit false on both flags hides the card. With no user the first comparison is
  // already true, so the second, which has no `?.`, is not reached.
  const earnsCommission = user?.comissiona_servicos !== false || user.comissiona_produtos !== false;
  return (
    <>
      {seesSales && <OwnSales id={id} today={today} />}
      {earnsCommission && <OwnCommission id={id} />}
    </>
  );
}

function OwnSales({ id, today }: { id: string; today: string }) {
  // Company, day and person are in the key, so a change of any of them gets a cache entry of its
  // own.
  const figure = useQuery({
    queryKey: ['resumo-vendas-colaborador-today', getCompanyId(), today, id],
    queryFn: () => resumoVendasColaborador(id, today, today),
    select: ({ total, count }): Figure => ({ value: formatCurrency(total), detail: `${count} venda(s)` }),
  });
  return <FigureCard title="Suas Vendas Hoje" figure={figure} />;
}

function OwnCommission({ id }: { id: string }) {
  const figure = useQuery({
    ...totalComissoesAPagarQuery(id),
    select: ({ total_comissoes }): Figure => ({
      value: formatCurrency(total_comissoes),
      detail: 'seu total pendente',
    }),
  });
  return <FigureCard title="Comissões a Receber" figure={figure} />;
}
