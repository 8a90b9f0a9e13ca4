import { useQuery } from '@tanstack/react-query';
import { CircleCheck, CircleX } from 'lucide-react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { SettingsLoading } from '../frame/when-read.tsx';
import { lojaIfoodQuery } from './integracao-ifood.ts';
import type { LojaIfood, StatusLojaIfood } from './loja-ifood-record.ts';
import { hasActiveDelivery, storeFacts, storeStatus } from './store-facts.ts';
import { StoreTabHeading } from './store-tab-heading.tsx';

export function StoreDetails() {
  const { data, error, isFetching, refetch } = useQuery(lojaIfoodQuery());
  return (
    <>
      <StoreTabHeading title="Dados da loja" isLoading={isFetching} onReload={() => refetch()} />
      {isFetching && <SettingsLoading />}
      {!isFetching && error && (
        <Notice tone="danger">{apiErrorMessage(error, 'Erro ao carregar informações da loja.')}</Notice>
      )}
      {!isFetching && !error && data && <Details {...data} />}
    </>
  );
}

function Details({ loja, status }: { loja: LojaIfood; status: StatusLojaIfood[] }) {
  const { isOpen, text, reason } = storeStatus(status);
  return (
    <>
      <div className="flex flex-wrap items-center gap-2.5">
        {isOpen ? <CircleCheck className="size-5 text-success" /> : <CircleX className="size-5 text-danger" />}
        <div className="min-w-40 flex-1">
          <p className="font-medium">{text}</p>
          {reason && <p className="text-ink-muted">{reason}</p>}
        </div>
        {hasActiveDelivery(loja) && <Badge tone="success">Delivery ativo</Badge>}
      </div>
      <FactList className="[&_dt]:shrink-0">
        {storeFacts(loja).map(({ label, value }) => (
          <Fact key={label} label={label} className="font-medium wrap-anywhere">
            {value}
          </Fact>
        ))}
      </FactList>
    </>
  );
}
