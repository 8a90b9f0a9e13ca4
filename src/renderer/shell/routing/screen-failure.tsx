import { Component, type ReactNode } from 'react';
import { LoadFailure } from '../lazy-component.ts';
import { ErrorState } from '../ui/error-state.tsx';
import { reloadAfterRelease } from './reload-after-release.ts';

interface ScreenFailureProps {
  path: string;
  children: ReactNode;
}

interface ScreenFailureState {
  path: string;
  hasFailed: boolean;
}

/** Keeps a screen that can't be loaded or drawn from taking the whole interface along. Another path tries anew. */
export class ScreenFailure extends Component<ScreenFailureProps, ScreenFailureState> {
  override state: ScreenFailureState = { path: this.props.path, hasFailed: false };

  static getDerivedStateFromError(): Partial<ScreenFailureState> {
    return { hasFailed: true };
  }

  static getDerivedStateFromProps({ path }: ScreenFailureProps, state: ScreenFailureState): ScreenFailureState {
    return path === state.path ? state : { path, hasFailed: false };
  }

  override componentDidCatch(error: unknown): void {
    if (!(error instanceof LoadFailure)) return;
    error.forget();
    // Until then, and if it doesn't come to that, there is the button.
    void reloadAfterRelease().catch(() => undefined);
  }

  override render(): ReactNode {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <main className="flex min-h-dvh items-center justify-center">
        <ErrorState
          title="Não foi possível abrir esta tela"
          description="Recarregue a página para tentar novamente."
          onRetry={() => location.reload()}
        />
      </main>
    );
  }
}
