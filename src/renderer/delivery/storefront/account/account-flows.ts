import { apiErrorMessage, mayHaveBeenTaken } from '../../../data/api-error.ts';
import { toast } from '../../../shell/ui/toast.ts';
import {
  confirmSignup,
  logIn,
  requestRecoveryCode,
  requestSignupCode,
  resetPassword,
  signUp,
} from '../api/delivery-customer.ts';
import type { Storefront, StorefrontAccount } from '../page/storefront-state.ts';
import { authFailure, codeDigits, credentialsError, isNewPassword, isWholeCode } from './account-checks.ts';

const INCOMPLETE_CODE = 'Digite o código de 6 dígitos enviado no WhatsApp.';
const NO_PHONE = 'Informe um telefone válido para continuar.';

/** What the buttons of the account's sheets do. Each works once at a time, and meanwhile its sheet stays open. */
export function accountFlows({ slug, read, openSheet, closeSheet }: Storefront, account: StorefrontAccount) {
  const { entry, changeEntry, applyCustomerSession } = account;
  const { telefone } = entry;

  async function submitAuth() {
    const { modo, nome, senha } = entry;
    const erro = credentialsError(entry);
    changeEntry({ erro });
    if (erro || entry.isLoggingIn) return;

    changeEntry({ isLoggingIn: true });
    try {
      if (modo === 'login') {
        applyCustomerSession(await logIn(slug, { telefone, senha }));
        closeSheet('login');
        changeEntry({ senha: '', recusa: null });
        toast.success('Login realizado', 'Sua conta delivery foi conectada.');
      } else {
        const { mensagem } = await signUp(slug, { nome: nome.trim(), telefone, senha });
        closeSheet('login');
        openSheet('phone-code');
        changeEntry({ codigo: '', erroCodigo: '', recusa: null });
        toast.success('Código enviado', mensagem || 'Confirme sua conta com o código enviado no WhatsApp.');
      }
    } catch (error) {
      const message = apiErrorMessage(error, 'Tente novamente em instantes.');
      changeEntry({ erro: message, recusa: { ...authFailure(message), description: message } });
    } finally {
      changeEntry({ isLoggingIn: false });
    }
  }

  async function resendSignupCode() {
    if (entry.isConfirming) return;
    if (!telefone) return changeEntry({ erroCodigo: NO_PHONE });
    changeEntry({ isConfirming: true, erroCodigo: '' });
    try {
      const { mensagem } = await requestSignupCode(slug, { telefone });
      toast.success('Código enviado', mensagem || 'Enviamos um novo código para o seu WhatsApp.');
    } catch (error) {
      changeEntry({ erroCodigo: apiErrorMessage(error, 'Não foi possível enviar um novo código agora.') });
    } finally {
      changeEntry({ isConfirming: false });
    }
  }

  async function confirmSignupCode() {
    const erroCodigo = (!telefone && NO_PHONE) || (!isWholeCode(entry.codigo) && INCOMPLETE_CODE) || '';
    changeEntry({ erroCodigo });
    if (erroCodigo || entry.isConfirming) return;

    changeEntry({ isConfirming: true });
    try {
      applyCustomerSession(await openAccount());
      closeSheet('phone-code');
      changeEntry({ codigo: '', modo: 'login', senha: '' });
      toast.success('Conta confirmada', 'Sua conta delivery foi criada e conectada com sucesso.');
    } catch (error) {
      changeEntry({ erroCodigo: apiErrorMessage(error, 'Não foi possível confirmar sua conta.') });
    } finally {
      changeEntry({ isConfirming: false });
    }
  }

  /** A code serves once. When it opened the account but the answer was lost, the password leads in. */
  async function openAccount() {
    try {
      return await confirmSignup(slug, { telefone, codigo: codeDigits(entry.codigo) });
    } catch (error) {
      const isAnswerLost = mayHaveBeenTaken(error);
      if (isAnswerLost) changeEntry({ mayBeConfirmed: true });
      if (isAnswerLost || !entry.mayBeConfirmed) throw error;
      return logIn(slug, { telefone, senha: entry.senha }).catch(() => Promise.reject(error));
    }
  }

  async function sendRecoveryCode() {
    if (entry.isResetting) return;
    if (!telefone) return changeEntry({ erro: 'Informe o telefone para continuar.' });
    changeEntry({ isResetting: true, erroRedefinicao: '' });
    try {
      const { mensagem } = await requestRecoveryCode(slug, { telefone });
      // Who has closed the login meanwhile wants no sheet any more.
      if (!read().openSheets.has('login')) return;
      openSheet('password-reset');
      changeEntry({ ...emptyReset, erro: '', recusa: null });
      toast.success('Código enviado', mensagem || 'Enviamos um código para o seu WhatsApp.');
    } catch (error) {
      const erroRedefinicao = apiErrorMessage(error, 'Não foi possível enviar o código agora.');
      changeEntry({ erroRedefinicao });
      toast.error('Não foi possível enviar o código', erroRedefinicao);
    } finally {
      changeEntry({ isResetting: false });
    }
  }

  async function submitPasswordReset() {
    const { codigoRedefinicao, novaSenha, confirmarNovaSenha } = entry;
    const erroRedefinicao =
      (!telefone && NO_PHONE) ||
      (!isWholeCode(codigoRedefinicao) && INCOMPLETE_CODE) ||
      (!isNewPassword(novaSenha) && 'Use uma nova senha de 6 a 72 caracteres.') ||
      (confirmarNovaSenha !== novaSenha && 'A confirmação da nova senha não confere.') ||
      '';
    changeEntry({ erroRedefinicao });
    if (erroRedefinicao || entry.isResetting) return;

    changeEntry({ isResetting: true });
    try {
      const body = { telefone, codigo: codeDigits(codigoRedefinicao), nova_senha: novaSenha };
      const { mensagem } = await resetPassword(slug, body);
      closeSheet('password-reset');
      changeEntry({ ...emptyReset, modo: 'login', senha: '', recusa: null });
      toast.success('Senha redefinida', mensagem || 'Faça login com a sua nova senha.');
    } catch (error) {
      changeEntry({ erroRedefinicao: apiErrorMessage(error, 'Não foi possível redefinir a senha.') });
    } finally {
      changeEntry({ isResetting: false });
    }
  }

  return {
    submitAuth,
    resendSignupCode,
    confirmSignupCode,
    sendRecoveryCode,
    submitPasswordReset,
    closeLogin() {
      if (entry.isLoggingIn) return;
      closeSheet('login', 'phone-code');
      changeEntry({ senha: '', erro: '', codigo: '', erroCodigo: '', recusa: null });
    },
    closeCode() {
      if (entry.isConfirming) return;
      closeSheet('phone-code');
      changeEntry({ senha: '', codigo: '', erroCodigo: '' });
    },
    closeReset() {
      if (entry.isResetting) return;
      closeSheet('password-reset');
      changeEntry(emptyReset);
    },
  };
}

const emptyReset = { codigoRedefinicao: '', novaSenha: '', confirmarNovaSenha: '', erroRedefinicao: '' };
