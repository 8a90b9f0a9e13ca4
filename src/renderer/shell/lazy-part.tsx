import { Component, type ComponentType, type ReactNode } from 'react';
import { LoadFailure, lazyComponent, withLoader } from './lazy-component.ts';
import { ErrorState } from './ui/error-state.tsx';

/** A part of a page, such as a tab or a chart, for a `LazyBoundary`. One that can't be loaded says so in its place. */
export function lazyPart<File, Name extends keyof File>(load: () => Promise<File>, name: Name): File[Name] {
  const Part = lazyComponent(load, name) as ComponentType;
  const guarded = (props: object) => (
    <PartFailure>
      <Part {...props} />
    </PartFailure>
  );
  return withLoader(guarded, load) as File[Name];
}

interface PartFailureState {
  error: unknown;
  failures: number;
}

class PartFailure extends Component<{ children: ReactNode }, PartFailureState> {
  override state: PartFailureState = { error: null, failures: 0 };

  static getDerivedStateFromError(error: unknown): Partial<PartFailureState> {
    return { error };
  }

  override componentDidCatch(): void {
    this.setState(({ failures }) => ({ failures: failures + 1 }));
  }

  override render(): ReactNode {
    const { error, failures } = this.state;
    if (!error) return this.props.children;
    if (!(error instanceof LoadFailure)) throw error;
    const isLasting = failures > 1;
    return (
      <ErrorState
        title="Não foi possível carregar esta parte"
        description={
          isLasting
            ? 'O sistema pode ter sido atualizado. A próxima tentativa recarrega a página.'
            : 'Verifique sua conexão e tente novamente.'
        }
        onRetry={() => {
          if (isLasting) return location.reload();
          error.forget();
          this.setState({ error: null });
        }}
      />
    );
  }
}
