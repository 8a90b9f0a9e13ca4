import { useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { PasswordField } from '../../../shell/ui/fields/password-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { atualizarColaborador } from '../../colaboradores.ts';
import { passwordStrength } from '../../password-strength.ts';
import { PasswordStrengthBadge, PasswordStrengthBars } from '../../password-strength-marks.tsx';
import { TabFooter } from '../tab-footer.tsx';

const SHORTEST = 8;
const WEAKEST = 2;

/** Gives a member another password to log in with. */
export function StaffPasswordTab({ id, email }: { id: string; email: string }) {
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const strength = passwordStrength(password);
  const isAcceptable = password.length >= SHORTEST && strength.score >= WEAKEST;
  const saving = useSave();

  const save = () =>
    saving.run({
      write: () => atualizarColaborador(id, { senha: password }),
      success: 'Senha alterada com sucesso.',
      failure: (error) => toast.error('Erro ao alterar senha', apiErrorMessage(error)),
      onSaved() {
        setPassword('');
        setRepeated('');
      },
    });

  return (
    <SectionCard title="Segurança" description={email && `Conta: ${email}`}>
      <div className="grid gap-4 md:grid-cols-2">
        <Field label="Nova senha">
          <PasswordField
            adornment={<PasswordStrengthBadge {...strength} />}
            value={password}
            onChange={(event) => setPassword(event.target.value)}
          />
        </Field>
        <Field
          label="Confirmar nova senha"
          error={repeated && !password.startsWith(repeated) ? 'Confirmação não confere.' : null}
        >
          <PasswordField value={repeated} onChange={(event) => setRepeated(event.target.value)} />
        </Field>
      </div>
      <div className="space-y-2">
        <PasswordStrengthBars score={strength.score} />
        <ul className="text-xs text-ink-muted">
          <li>Mínimo 8 caracteres</li>
          <li>Use letras maiúsculas, minúsculas, números e símbolo</li>
        </ul>
      </div>
      <TabFooter>
        <SaveButton disabled={!isAcceptable || repeated !== password} loading={saving.isSaving} onSave={save} />
      </TabFooter>
    </SectionCard>
  );
}
