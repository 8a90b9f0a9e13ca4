import { isAxiosError } from 'axios';
import {
  CircleExclamationPoint,
  KeyRound,
  LockKeyhole,
  type LucideIcon,
  ServerCrash,
  Timer,
  UserRoundX,
} from 'lucide-react';

/** Identical credential errors after which the server blocks the access for a while. */
export const LOGIN_MAX_ATTEMPTS = 10;
/** So many attempts before that the user is warned. */
export const LOGIN_WARNING_ATTEMPTS = 3;

export interface LoginErrorKind {
  icon: LucideIcon;
  tone: 'danger' | 'warning';
  title: string;
  description: string;
}

/** What a failed login means to the user. */
export function classifyLoginError(message: string): LoginErrorKind {
  const text = message.toLowerCase();
  if (isUnknownUser(text)) {
    return {
      icon: UserRoundX,
      tone: 'danger',
      title: 'Usuário não encontrado',
      description: 'O usuário, e-mail ou CPF informado não existe no sistema.',
    };
  }
  if (isWrongPassword(text)) {
    return {
      icon: LockKeyhole,
      tone: 'warning',
      title: 'Senha incorreta',
      description: 'A senha que você digitou está incorreta. Verifique e tente novamente.',
    };
  }
  if (text.includes('inativo') || text.includes('desativado')) {
    return {
      icon: UserRoundX,
      tone: 'warning',
      title: 'Usuário inativo',
      description: 'Sua conta está desativada no momento. Entre em contato com o administrador para ativar sua conta.',
    };
  }
  if (text.includes('bloqueado')) {
    return {
      icon: LockKeyhole,
      tone: 'danger',
      title: 'Usuário bloqueado',
      description: 'Sua conta foi bloqueada. Entre em contato com o administrador para solicitar desbloqueio.',
    };
  }
  if (text.includes('muitas tentativas')) {
    return { icon: Timer, tone: 'warning', title: 'Muitas tentativas', description: message };
  }
  if (text.includes('servidor') || text.includes('erro')) {
    return {
      icon: ServerCrash,
      tone: 'danger',
      title: 'Erro no servidor',
      description: 'Não conseguimos conectar ao servidor. Verifique sua conexão e tente novamente.',
    };
  }
  if (text.includes('token')) {
    return {
      icon: KeyRound,
      tone: 'danger',
      title: 'Erro de autenticação',
      description: 'Houve um problema ao gerar seu token. Tente fazer login novamente.',
    };
  }
  return { icon: CircleExclamationPoint, tone: 'danger', title: 'Erro ao fazer login', description: message };
}

export interface LoginFailure {
  message: string;
  /** How often in a row the server has refused the credentials with this message; 0 for every other failure. */
  repeated: number;
}

export function loginFailure(error: unknown, previous: LoginFailure | null): LoginFailure {
  const message = loginErrorMessage(error);
  const isBlocked = isAxiosError(error) && error.response?.status === 429;
  if (isBlocked || !isCredentialLoginError(message)) return { message, repeated: 0 };
  return { message, repeated: previous?.message === message ? previous.repeated + 1 : 1 };
}

export function isCredentialLoginError(message: string): boolean {
  const text = message.toLowerCase();
  return isUnknownUser(text) || isWrongPassword(text);
}

export function loginAttemptsWarning(repeated: number): string | null {
  const remaining = LOGIN_MAX_ATTEMPTS - repeated;
  if (remaining > LOGIN_WARNING_ATTEMPTS || remaining <= 0) return null;
  return `Você está tentando muitas vezes com o mesmo erro. Restam ${remaining} tentativas; após isso, seu acesso será bloqueado temporariamente.`;
}

function loginErrorMessage(error: unknown): string {
  const answer = isAxiosError(error) ? error.response?.data : undefined;
  const own = error instanceof Error ? error.message : undefined;
  return answer?.mensagem || answer?.message || own || 'Erro ao conectar ao servidor';
}

const isUnknownUser = (text: string) => text.includes('usuário') && text.includes('não encontrado');
const isWrongPassword = (text: string) => text.includes('senha') && text.includes('incorreta');
