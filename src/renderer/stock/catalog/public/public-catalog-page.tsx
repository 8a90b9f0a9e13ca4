import { useQuery } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { CloudOff, SearchX, Store } from 'lucide-react';
import { useEffect } from 'react';
import { useParams } from 'wouter';
import { isLoggedIn } from '../../../data/session/session.ts';
import { guideBackGesture } from '../../../shell/ui/back-gesture.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { catalogoPublicoQuery } from './catalogo-publico.ts';
import { Showcase } from './showcase.tsx';

/** What the business's customers open with the catalogue's link, without a login. */
export function PublicCatalogPage() {
  // The system does so itself around a member of staff who looks at the page.
  useEffect(() => (isLoggedIn() ? undefined : guideBackGesture()), []);
  const { slug } = useParams<{ slug: string }>();
  const { data, error } = useQuery(catalogoPublicoQuery(slug));

  if (data) return <Showcase key={slug} {...data} />;
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      {error ? <Unavailable error={error} /> : <Loading>Carregando catálogo...</Loading>}
    </main>
  );
}

function Unavailable({ error }: { error: Error }) {
  switch (isAxiosError(error) && error.response?.status) {
    case 404:
      return (
        <EmptyState
          icon={<SearchX />}
          title="Catálogo não encontrado"
          description="O link que você acessou não existe."
        />
      );
    case 403:
      return (
        <EmptyState
          icon={<Store />}
          title="Catálogo indisponível"
          description="Este catálogo está temporariamente desativado."
        />
      );
    default:
      return <EmptyState tone="danger" icon={<CloudOff />} title="Erro ao carregar o catálogo. Tente novamente." />;
  }
}
