import { RefreshCw } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { Notice } from '../ui/notice.tsx';
import { classifyLoginError, type LoginFailure, loginAttemptsWarning } from './login-errors.ts';

export function LoginErrorBox({ failure: { message, repeated } }: { failure: LoginFailure }) {
  const { icon: Icon, tone, title, description } = classifyLoginError(message);
  const warning = loginAttemptsWarning(repeated);
  return (
    <Notice role="alert" tone={tone} icon={<Icon className="self-start" />}>
      <p className="font-semibold">{title}</p>
      <p className="font-normal">{warning ? `${description} ${warning}` : description}</p>
      {message.includes('Erro ao conectar') && (
        <Button size="sm" icon={<RefreshCw />} className="mt-2" onClick={() => location.reload()}>
          Tentar Novamente
        </Button>
      )}
    </Notice>
  );
}
