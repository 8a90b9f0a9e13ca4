/*
 * Draws the switches that decide what an import does to products already registered, with a
 * summary of the outcome below them. The component keeps no state: it reads the options from its
 * parent and hands a changed copy back. For each option the `switches` table holds the words for
 * on and for off, and one of the two is picked on each render, so badge, hint and summary change
 * together.
 */
import { Badge } from '../../shell/ui/badge.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import type { OpcoesImportacaoXml } from './nota-entrada-record.ts';

interface ImportOptionsProps {
  options: OpcoesImportacaoXml;
  /**
   * Gets the complete options, not just the one that was switched, so the parent can replace its
   * own with them.
   */
  onChange: (options: OpcoesImportacaoXml) => void;
}

export function ImportOptions({ options, onChange }: ImportOptionsProps) {
  // With `ajustarEstoque` off, for example, the entry carries the badge "Substituir" and the
  // effect "estoque substituído".
  const shown = switches.map(({ name, label, on, off }) => ({ name, label, ...(options[name] ? on : off) }));
  return (
    <section className="space-y-2 rounded-card bg-canvas px-4 py-3">
      <div className="flex flex-wrap items-center gap-2">
        <h3 className="font-semibold">Opções de Importação</h3>
        <Badge>Aplicado a todos os produtos</Badge>
      </div>
      <div className="grid gap-x-4 gap-y-2 md:grid-cols-3">
        {shown.map(({ name, label, badge, hint }) => (
          <div key={name}>
            <Switch
              className="gap-2 font-medium"
              checked={options[name]}
              onCheckedChange={(isOn) => onChange({ ...options, [name]: isOn })}
            >
              {label} <Badge tone={options[name] ? 'accent' : 'neutral'}>{badge}</Badge>
            </Switch>
            <p className="text-xs text-ink-muted">{hint}</p>
          </div>
        ))}
      </div>
      <div className="border-t border-line pt-2 text-xs text-ink-muted [&_b]:font-medium [&_b]:text-ink">
        <b>Resumo das Ações:</b>
        <ul className="list-disc pl-4">
          <li>
            <b>Produtos novos:</b> Serão criados com custo do XML, margem definida individualmente e estoque do XML
          </li>
          <li>
            <b>Produtos existentes:</b> {shown.map(({ effect }) => effect).join(', ')}
          </li>
        </ul>
      </div>
    </section>
  );
}

/**
 * Each `name` must be a key of the options, and `as const` keeps it a literal type so that
 * `options[name]` compiles. The summary joins the effects in this order, which is why only the
 * first begins with a capital: "Custo mantido, estoque somado, preço mantido".
 */
const switches = [
  {
    name: 'atualizarCusto',
    label: 'Atualizar Preço de Custo',
    on: { badge: 'Ativo', hint: '✓ Usará o custo do XML para todos os produtos', effect: 'Custo atualizado' },
    off: { badge: 'Mantém', hint: '✓ Manterá o custo já cadastrado nos produtos existentes', effect: 'Custo mantido' },
  },
  {
    name: 'ajustarEstoque',
    label: 'Ajustar Estoque',
    on: { badge: 'Somar', hint: '✓ Soma a quantidade do XML ao estoque existente', effect: 'estoque somado' },
    off: { badge: 'Substituir', hint: '✓ Substitui o estoque pela quantidade do XML', effect: 'estoque substituído' },
  },
  {
    name: 'atualizarPreco',
    label: 'Atualizar Preço de Venda',
    on: {
      badge: 'Recalcular',
      hint: '✓ Recalcula o preço usando a margem cadastrada e o novo custo',
      effect: 'preço recalculado',
    },
    off: { badge: 'Manter', hint: '✓ Mantém o preço de venda já cadastrado', effect: 'preço mantido' },
  },
] as const;
