import { CalendarSync, Receipt } from 'lucide-react';
import { useState } from 'react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Choice } from '../../shell/ui/choice.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';
import { ContaPagarRecorrenteForm } from '../recurring/conta-pagar-recorrente-form.tsx';

interface NovaContaPagarChooserProps {
  isOpen: boolean;
  onClose: () => void;
  onSelectManual: () => void;
}

/** One bill, or a rule that makes it again. */
export function NovaContaPagarChooser({ isOpen, ...props }: NovaContaPagarChooserProps) {
  return isOpen && <Chooser {...props} />;
}

function Chooser({ onClose, onSelectManual }: Omit<NovaContaPagarChooserProps, 'isOpen'>) {
  const [isRecurring, setRecurring] = useState(false);
  const keys = useDialogKeys(walkRows);
  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<Receipt />}
      title="Nova Conta a Pagar"
      subtitle="Escolha como deseja criar a conta"
      hideActions
      onClose={onClose}
    >
      <div ref={keys}>
        <h3 className="font-semibold">Como deseja criar a conta?</h3>
        <p className="text-ink-muted">Escolha uma opção para continuar</p>
        <div className="mt-3 space-y-2">
          <Choice
            data-focus
            icon={<Receipt />}
            name="Conta Única"
            description="Crie uma conta avulsa, preenchendo todos os dados manualmente."
            onClick={onSelectManual}
          >
            <Badge className="mt-1.5">🎯 CONTROLE TOTAL</Badge>
          </Choice>
          <Choice
            icon={<CalendarSync />}
            name="Conta Recorrente"
            description="Automatize suas finanças! Programe contas automáticas com recorrência mensal, semanal ou personalizada."
            onClick={() => setRecurring(true)}
          >
            <Badge className="mt-1.5">🤖 AUTOMAÇÃO</Badge>
          </Choice>
        </div>
      </div>
      <ContaPagarRecorrenteForm
        isOpen={isRecurring}
        onClose={() => setRecurring(false)}
        onVoltar={() => setRecurring(false)}
      />
    </FormModal>
  );
}
