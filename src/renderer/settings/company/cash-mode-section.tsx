import { Wallet } from 'lucide-react';
import { SwitchRow } from '../../shell/ui/fields/switch-row.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { OptionCard } from '../frame/option-card.tsx';
import type { CaixaModoEmpresa } from './general-form.ts';

interface CashModeSectionProps {
  value: CaixaModoEmpresa;
  onChange: (changes: CaixaModoEmpresa) => void;
}

export function CashModeSection({ value, onChange }: CashModeSectionProps) {
  return (
    <SectionCard icon={Wallet} title="Modo de caixa">
      <div className="grid gap-2 sm:grid-cols-2">
        <OptionCard
          name="Caixa unico da empresa"
          description="Um caixa central para todos os profissionais e operadores."
          isChosen={value.modo_caixa === 'empresa'}
          onClick={() => onChange({ modo_caixa: 'empresa' })}
        />
        <OptionCard
          name="Caixa por colaborador"
          description="Cada colaborador abre, movimenta e fecha o proprio caixa."
          isChosen={value.modo_caixa === 'colaborador'}
          onClick={() => onChange({ modo_caixa: 'colaborador' })}
        />
      </div>
      {value.modo_caixa === 'colaborador' && (
        <Notice>
          Quem recebe dinheiro precisa das permissões "Abrir o caixa" e "Fechar o caixa". Cada um vê só o próprio
          fechamento, inclusive o proprietário.
        </Notice>
      )}
      <SwitchRow
        label="Exigir fechamento diário do caixa"
        hint="Quando ativado, o sistema bloqueia vendas se o caixa do dia anterior não foi fechado — exibindo uma confirmação para fechar e abrir um novo automaticamente."
        value={Boolean(value.caixa_fechamento_diario)}
        onValueChange={(caixa_fechamento_diario) => onChange({ caixa_fechamento_diario })}
      />
    </SectionCard>
  );
}
