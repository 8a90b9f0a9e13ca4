import type { AgendaPublica, ServicoPublico } from '../public-booking-record.ts';

interface ServiceGroup {
  nome: string;
  servicos: ServicoPublico[];
}

/** In the order in which the server tells the services. */
export function serviceGroups({ configuracoes, servicos }: AgendaPublica): ServiceGroup[] {
  if (!configuracoes.agrupar_por_categoria) return [{ nome: 'Todos os Serviços', servicos }];
  const groups = new Map<string, ServicoPublico[]>();
  for (const servico of servicos) {
    const nome = servico.categoria || 'Sem Categoria';
    groups.set(nome, [...(groups.get(nome) ?? []), servico]);
  }
  return Array.from(groups, ([nome, grouped]) => ({ nome, servicos: grouped }));
}

/** 45 min, 1h, 1h 30min; empty for a service without a duration. */
export function formatServiceDuration(minutes: number | null | undefined): string {
  if (!minutes) return '';
  if (minutes < 60) return `${minutes} min`;
  const rest = minutes % 60;
  return rest ? `${Math.floor(minutes / 60)}h ${rest}min` : `${minutes / 60}h`;
}
