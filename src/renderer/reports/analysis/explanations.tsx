/*
 * Shows the help dialogs that explain how gross revenue, total expenses and the final result come
 * about. Each one hands its wording to Explanation, which sets the common layout, and passes Step
 * blocks as children with the amounts of the period. The intro, formula, example and glossary are
 * fixed texts; only the steps depend on the figures. Those arrive already worked out by
 * periodFigures, so a change to the calculation there needs the wording here changed by hand.
 */
import { CircleQuestionMark } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import type { IndicadoresPeriodo } from './period-figures.ts';

/**
 * Shared by the exported dialogs. Each is open while it is rendered, so the parent has to remove
 * it when onClose is called.
 */
interface ExplanationProps {
  figures: IndicadoresPeriodo;
  onClose: () => void;
}

/**
 * A single step is enough, since revenue is a plain sum with nothing taken off. The ratios in the
 * glossary follow periodFigures: revenue of 1000.00 from 4 sales is an average ticket of 250.00,
 * and 400.00 left after product cost is a sales margin of 40%. Without sales or revenue these come
 * out as 0.
 */
export function RevenueExplanation({ figures, onClose }: ExplanationProps) {
  return (
    <Explanation
      title="Como é calculada a Receita Bruta?"
      description="Entenda como é calculado o valor total de vendas do período"
      intro="A Receita Bruta mostra o valor total de todas as vendas realizadas no período, sem descontar nenhum custo."
      formula="Receita Bruta = Soma de todas as vendas realizadas"
      example="Se você vendeu R$ 1.000,00 em produtos, sua receita bruta é R$ 1.000,00."
      glossaryTitle="Detalhes das Linhas:"
      glossary={[
        ['Receita bruta:', 'tudo o que foi vendido no período, antes de qualquer desconto de custos.'],
        ['Líquido:', 'o que sobra depois do custo dos produtos vendidos.'],
        ['Vendas:', 'quantas vendas foram feitas no período.'],
        ['Ticket médio:', 'receita dividida pelo número de vendas.'],
        ['Média líquida por dia:', 'o líquido dividido pelos dias do período.'],
        ['Margem de vendas:', '(receita líquida / receita bruta * 100).'],
      ]}
      onClose={onClose}
    >
      <Step
        label="Receita Bruta (Total de Vendas)"
        value={formatCurrency(figures.receitaTotal)}
        text="Soma de todas as vendas realizadas no período analisado, sem descontar custos ou despesas."
      />
    </Explanation>
  );
}

/**
 * The example is fixed text, so its parts have to be kept in step with its total by hand: 600 +
 * 500 + 1000 + 50 + 200 = 2350.
 */
export function ExpensesExplanation({ figures, onClose }: ExplanationProps) {
  // Formatted once because both steps show it, first beside the names of the parts and then as the
  // highlighted result.
  const total = formatCurrency(figures.despesasTotal);
  return (
    <Explanation
      title="Como são calculadas as Despesas Totais?"
      description="Entenda como é calculado o total de despesas do período"
      intro="As Despesas Totais mostram todo o dinheiro que foi gasto no período."
      formula="Despesas Totais = Custo dos Produtos + Contas Pagas + Salários + Taxas de Cartão + Comissões"
      example="Se você gastou R$ 600,00 em produtos vendidos, pagou R$ 500,00 em contas, R$ 1.000,00 em salários, R$ 50,00 em taxas de cartão e R$ 200,00 em comissões, as despesas totais foram R$ 2.350,00."
      glossaryTitle="Detalhes das Linhas:"
      glossary={[
        ['Custo dos produtos:', 'quanto custaram os produtos que foram vendidos.'],
        ['Contas pagas:', 'contas da empresa pagas no período.'],
        ['Salários:', 'salários pagos aos colaboradores.'],
        ['Taxas de cartão:', 'o que as formas de pagamento cobraram pelas vendas.'],
        ['Comissões:', 'comissões pagas aos colaboradores.'],
        ['Média das despesas:', '(despesas totais / receita total * 100).'],
      ]}
      onClose={onClose}
    >
      <Step
        label="Custo dos Produtos + Contas + Salários + Taxas + Comissões"
        value={total}
        text="Tudo que você gastou: custo dos produtos vendidos, contas pagas, salários, taxas e comissões."
      />
      <Step
        label="= Despesas Totais"
        value={total}
        text="Total de dinheiro que saiu do seu caixa no período."
        className="bg-danger-soft text-danger-ink"
      />
    </Explanation>
  );
}

/**
 * The steps read as a subtraction from top to bottom. They agree because periodFigures derives
 * lucroLiquido from the same revenue and expenses: 10000.00 less 7000.00 leaves 3000.00. Expenses
 * are held as a positive amount, so the minus sign is written in front of the formatted text.
 */
export function ResultExplanation({ figures, onClose }: ExplanationProps) {
  // Breaking even counts as profit. This relies on periodFigures subtracting in centavos: sales of
  // 0.30 against costs of 0.10 and 0.20 give 30 - 30 = 0, where plain reais would leave a tiny
  // negative and turn the message into a warning. The flag picks both the text and the colours of
  // the last step.
  const isProfit = figures.lucroLiquido >= 0;
  return (
    <Explanation
      title="Como é calculado o Resultado Final?"
      description="Entenda como é calculado o lucro ou prejuízo do período"
      intro="O Resultado Final mostra se você ganhou ou perdeu dinheiro no período."
      formula="Resultado operacional = Receita Total - Despesas Totais"
      example="Se você vendeu R$ 10.000,00 e gastou R$ 7.000,00, seu resultado operacional é R$ 3.000,00 de lucro."
      glossaryTitle="Detalhes das linhas:"
      glossary={[
        ['Lucro Líquido:', 'o que sobrou da receita depois de todas as despesas.'],
        ['Período:', 'quantos dias foram analisados.'],
        ['Média líquida por dia:', 'o lucro líquido dividido pelos dias do período.'],
        ['Média líquida por venda:', 'o lucro líquido dividido pelo número de vendas.'],
        ['Vendas:', 'quantas vendas foram feitas no período.'],
        ['Margem de lucro:', '(lucro líquido / receita total * 100).'],
      ]}
      onClose={onClose}
    >
      <Step
        label="Receita Total (Vendas)"
        value={formatCurrency(figures.receitaTotal)}
        text="Valor total de todas as vendas realizadas no período."
      />
      <Step
        label="Menos: Despesas Totais"
        value={`-${formatCurrency(figures.despesasTotal)}`}
        text="Tudo que você gastou: custo dos produtos, contas, salários, taxas e comissões."
      />
      <Step
        label="= Resultado Final"
        value={formatCurrency(figures.lucroLiquido)}
        text={
          isProfit
            ? 'Excelente! Seu negócio está gerando lucro. Você ganhou mais do que gastou neste período.'
            : 'Cuidado! Seu negócio teve prejuízo. Você gastou mais do que ganhou neste período. Revise seus gastos ou aumente as vendas.'
        }
        className={isProfit ? 'bg-success-soft text-success-ink' : 'bg-warning-soft text-warning-ink'}
      />
    </Explanation>
  );
}

/**
 * Everything that differs from one dialog to the next; the layout itself belongs to Explanation.
 */
interface ExplanationTexts {
  title: string;
  description: string;
  intro: string;
  formula: string;
  example: string;
  glossaryTitle: string;
  /**
   * The term is also the React key of its line, so no term may occur twice in one dialog.
   */
  glossary: [term: string, meaning: string][];
  onClose: () => void;
  /**
   * The Step blocks, placed between the intro and the formula.
   */
  children: ReactNode;
}

/**
 * The props named here go to the dialog and its header; the wording of the body stays together in
 * texts. As open is constant, onOpenChange can only report a close. The tabIndex lets the keyboard
 * scroll the body.
 */
function Explanation({ title, description, onClose, children, ...texts }: ExplanationTexts) {
  return (
    <Dialog open onOpenChange={onClose}>
      <DialogHeader icon={<CircleQuestionMark />} title={title} subtitle={description} />
      <DialogBody tabIndex={0} className="space-y-4">
        <p>{texts.intro}</p>
        <div className="space-y-2">{children}</div>
        <p>
          <b className="block font-semibold">Fórmula:</b>
          {texts.formula}
        </p>
        <p>
          <b className="block font-semibold">Exemplo:</b>
          {texts.example}
        </p>
        <section>
          <h3 className="font-semibold">{texts.glossaryTitle}</h3>
          <dl className="mt-1 space-y-1">
            {texts.glossary.map(([term, meaning]) => (
              <div key={term}>
                <dt className="inline font-medium">{term}</dt> <dd className="inline text-ink-muted">{meaning}</dd>
              </div>
            ))}
          </dl>
        </section>
      </DialogBody>
    </Dialog>
  );
}

interface StepProps {
  label: string;
  /**
   * Already formatted, which lets a caller put a sign in front of the amount.
   */
  value: string;
  text: string;
  /** Of the line that the dialog is about. */
  className?: string;
}

/**
 * A className passed in replaces the default background and does not join it, so two background
 * classes never compete on one step.
 */
function Step({ label, value, text, className = 'bg-canvas' }: StepProps) {
  return (
    <div className={classes('rounded-card px-4 py-3', className)}>
      <p className="flex flex-wrap items-baseline justify-between gap-x-4 font-semibold">
        {label}
        <span className="money">{value}</span>
      </p>
      <p className="text-xs">{text}</p>
    </div>
  );
}
