import type { UseQueryResult } from '@tanstack/react-query';
import { Card } from '../ui/card.tsx';
import { classes } from '../ui/classes.ts';

export interface Figure {
  value: string;
  detail: string;
  tone?: 'success' | 'warning';
}

interface FigureCardProps {
  title: string;
  figure: Pick<UseQueryResult<Figure>, 'data' | 'isError'>;
}

export function FigureCard({ title, figure: { data, isError } }: FigureCardProps) {
  const { value, detail, tone } = data ?? {
    value: '-',
    detail: isError ? 'Não foi possível carregar' : 'Carregando...',
  };
  return (
    <Card className="p-4">
      <h3 className="text-ink-muted">{title}</h3>
      <p className="money mt-1 text-xl leading-7 font-semibold">{value}</p>
      <p className={classes('mt-0.5 text-xs text-ink-muted', tone && detailTones[tone])}>{detail}</p>
    </Card>
  );
}

const detailTones = { success: 'font-medium text-success-ink', warning: 'font-medium text-warning-ink' };
