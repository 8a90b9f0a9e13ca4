import { StorefrontErrorDialog } from '../kit/storefront-error-dialog.tsx';
import type { Storefront, StorefrontAccount } from '../page/storefront-state.ts';
import { AccountChoiceDialog } from './account-choice-dialog.tsx';
import type { AccountEntry } from './account-entry.ts';
import { accountFlows } from './account-flows.ts';
import { DeliveryLoginSheet } from './delivery-login-sheet.tsx';
import { PasswordResetSheet } from './password-reset-sheet.tsx';
import { PhoneCodeSheet } from './phone-code-sheet.tsx';

interface AccountSheetsProps {
  storefront: Storefront;
  account: StorefrontAccount;
}

export function AccountSheets({ storefront, account }: AccountSheetsProps) {
  const { state, change, closeSheet } = storefront;
  const { entry, changeEntry } = account;
  const flows = accountFlows(storefront, account);
  const isOpen = (name: Parameters<typeof closeSheet>[0]) => state.openSheets.has(name);
  const typeCredentials = (changes: Partial<AccountEntry>) => changeEntry({ ...changes, erro: '', recusa: null });

  return (
    <>
      <AccountChoiceDialog
        open={isOpen('account-choice')}
        onClose={() => closeSheet('account-choice')}
        onEntrarConta={() => {
          closeSheet('account-choice');
          account.openAuthSheet('login');
        }}
        onContinuarConvidado={() => {
          closeSheet('account-choice');
          change({ etapaSacola: 'finalizacao' });
        }}
      />
      <DeliveryLoginSheet
        open={isOpen('login')}
        modo={entry.modo}
        nome={entry.nome}
        telefone={entry.telefone}
        senha={entry.senha}
        erro={entry.erro}
        loading={entry.isLoggingIn}
        pedindoCodigo={entry.isResetting}
        onClose={flows.closeLogin}
        onChangeModo={(modo) => typeCredentials({ modo })}
        onChangeNome={(nome) => typeCredentials({ nome })}
        onChangeTelefone={(telefone) => typeCredentials({ telefone })}
        onChangeSenha={(senha) => typeCredentials({ senha })}
        onSubmit={flows.submitAuth}
        onEsqueciSenha={flows.sendRecoveryCode}
      />
      <PhoneCodeSheet
        open={isOpen('phone-code')}
        telefone={entry.telefone}
        codigo={entry.codigo}
        erro={entry.erroCodigo}
        loading={entry.isConfirming}
        onClose={flows.closeCode}
        onResendCode={flows.resendSignupCode}
        onChangeCodigo={(codigo) => changeEntry({ codigo, erroCodigo: '' })}
        onSubmit={flows.confirmSignupCode}
      />
      <PasswordResetSheet
        open={isOpen('password-reset')}
        telefone={entry.telefone}
        codigo={entry.codigoRedefinicao}
        novaSenha={entry.novaSenha}
        confirmarNovaSenha={entry.confirmarNovaSenha}
        erro={entry.erroRedefinicao}
        loading={entry.isResetting}
        onClose={flows.closeReset}
        onResendCode={flows.sendRecoveryCode}
        onChangeCodigo={(codigoRedefinicao) => changeEntry({ codigoRedefinicao, erroRedefinicao: '' })}
        onChangeNovaSenha={(novaSenha) => changeEntry({ novaSenha, erroRedefinicao: '' })}
        onChangeConfirmarNovaSenha={(confirmarNovaSenha) => changeEntry({ confirmarNovaSenha, erroRedefinicao: '' })}
        onSubmit={flows.submitPasswordReset}
      />
      <StorefrontErrorDialog
        open={entry.recusa !== null}
        title={entry.recusa?.title ?? ''}
        description={entry.recusa?.description ?? ''}
        primaryLabel={entry.recusa?.offersReset ? 'Tentar novamente' : undefined}
        secondaryLabel={entry.recusa?.offersReset ? 'Redefinir senha pelo WhatsApp' : undefined}
        onClose={() => changeEntry({ recusa: null })}
        onSecondaryAction={flows.sendRecoveryCode}
      />
    </>
  );
}
