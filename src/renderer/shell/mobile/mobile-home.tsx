import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useEffect, useState } from 'react';
import { useLocation } from 'wouter';
import { localDay } from '../../data/days.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { statusCaixaQuery } from '../../sales/caixa.ts';
import { isCaixaAberto } from '../../sales/caixa-record.ts';
import { MenusFailure } from '../routing/menus-failure.tsx';
import { useMayOpen } from '../routing/use-may-open.ts';
import { Button } from '../ui/button.tsx';
import { Card } from '../ui/card.tsx';
import { classes } from '../ui/classes.ts';
import { usePermissions } from '../use-permissions.ts';
import { BusinessFigures } from './business-figures.tsx';
import { dayAndTime, greeting } from './greeting.ts';
import { HomeHeader } from './home-header.tsx';
import { lowStockCountQuery } from './low-stock.ts';
import { StaffFigures } from './staff-figures.tsx';

interface MobileHomeProps {
  /** The dialog that opens the cash register. */
  registerOpening: (close: () => void) => ReactNode;
}

/** Where a phone begins, in place of the counter. */
export function MobileHome({ registerOpening }: MobileHomeProps) {
  const now = useClock();
  const user = getStoredUser();
  const isStaff = user?.papel === 'colaborador';
  const today = localDay(now);

  return (
    <main>
      <HomeHeader />
      <div className="space-y-3 p-4">
        <div>
          <h1 className="text-xl font-semibold">
            {greeting(now)}, {user?.nome ?? 'Tolvarin'}!
          </h1>
          <p className="text-ink-muted">{dayAndTime(now)}</p>
        </div>
        <MenusFailure />
        <div className="rounded-card bg-accent-soft px-4 py-3 text-accent-ink">
          <p className="font-semibold">Navegação mobile</p>
          <p>Use o botão "Mais" para acessar os módulos</p>
          <p className="mt-1 text-xs">
            A navegação no celular é simplificada. Para acessar todas as funcionalidades, use o computador.
          </p>
        </div>
        <div className="grid grid-cols-2 gap-3 empty:hidden">
          {isStaff ? <StaffFigures today={today} /> : <BusinessFigures today={today} />}
        </div>
        <Section title="Ação principal">
          <CashRegisterState registerOpening={registerOpening} />
        </Section>
        <LowStockAlert />
      </div>
    </main>
  );
}

function CashRegisterState({ registerOpening }: MobileHomeProps) {
  const { data: status, isError } = useQuery(statusCaixaQuery());
  const [, navigate] = useLocation();
  const { temPermissao } = usePermissions();
  const [isOpening, setOpening] = useState(false);
  if (!status) {
    return (
      <Card className="p-4 text-ink-muted">{isError ? 'Não foi possível carregar o caixa' : 'Carregando...'}</Card>
    );
  }

  const isOpen = isCaixaAberto(status);
  return (
    <Card className="flex items-center gap-3 p-4">
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-2 text-base font-semibold">
          <span className={classes('size-2.5 rounded-full', isOpen ? 'bg-success' : 'bg-danger')} />
          {isOpen ? 'Caixa Aberto' : 'Caixa Fechado'}
        </p>
        <p className="text-ink-muted">{isOpen ? 'Operação pronta para vendas' : 'Necessário abrir caixa'}</p>
      </div>
      {isOpen && temPermissao('caixa:fechamento') && (
        <Button variant="primary" size="lg" onClick={() => navigate('/caixa/fechamento')}>
          Fechar Caixa
        </Button>
      )}
      {!isOpen && temPermissao('caixa:abertura') && (
        <Button variant="primary" size="lg" onClick={() => setOpening(true)}>
          Abrir Caixa
        </Button>
      )}
      {isOpening && registerOpening(() => setOpening(false))}
    </Card>
  );
}

function LowStockAlert() {
  const { data: count = 0 } = useQuery(lowStockCountQuery());
  const [, navigate] = useLocation();
  const mayOpen = useMayOpen();
  if (count === 0) return null;
  return (
    <Section title="Alertas">
      <div className="flex items-center gap-3 rounded-card bg-warning-soft p-4 text-warning-ink">
        <div className="min-w-0 flex-1">
          <p className="font-semibold">{count} produto(s) com estoque baixo</p>
          <p>Reposição recomendada para evitar ruptura.</p>
        </div>
        {mayOpen('/produtos') && (
          <Button size="lg" onClick={() => navigate('/produtos')}>
            Ver itens
          </Button>
        )}
      </div>
    </Section>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2 className="mb-2 font-semibold text-ink-muted">{title}</h2>
      {children}
    </section>
  );
}

function useClock(): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const timer = setInterval(() => setNow(new Date()), 60 * 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
