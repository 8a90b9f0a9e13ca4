import { Component, type ReactNode } from 'react';
import { ErrorState } from '../ui/error-state.tsx';

interface ScreenFailureProps {
  path: string;
  children: ReactNode;
}

interface ScreenFailureState {
  /** Where the screen failed. */
  failedPath: string | null;
}

/** Keeps a screen that can't be loaded or drawn from taking the whole interface along. Another path tries anew. */
export class ScreenFailure extends Component<ScreenFailureProps, ScreenFailureState> {
  override state: ScreenFailureState = { failedPath: null };

  override componentDidCatch(): void {
    this.setState({ failedPath: this.props.path });
  }

  override render(): ReactNode {
    if (this.state.failedPath !== this.props.path) return this.props.children;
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
