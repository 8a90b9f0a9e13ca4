import { ChevronDown, ShieldAlert } from 'lucide-react';

/** How a shop keeps WhatsApp from blocking its number. */
export function BlockingAdvice() {
  return (
    <details open className="group rounded-card bg-surface shadow-card">
      <summary className="flex min-h-12 cursor-pointer list-none items-center gap-2.5 rounded-card px-5 py-2">
        <ShieldAlert className="size-5 shrink-0 text-warning-ink" />
        <span className="font-semibold">Cuidado com bloqueio do WhatsApp</span>
        <span className="text-accent group-open:hidden">ver</span>
        <ChevronDown className="ml-auto size-4 shrink-0 text-ink-muted group-open:rotate-180" />
      </summary>
      <div className="grid gap-x-5 gap-y-3 px-5 pb-5 text-ink-muted md:grid-cols-2">
        <p className="md:col-span-2">
          O WhatsApp pode <strong className="font-semibold text-ink">bloquear o número</strong> que manda muitas
          mensagens automáticas, principalmente para quem não tem o seu contato salvo ou denuncia como spam. Se
          bloquear, a loja perde o número.
        </p>
        <Points title="O sistema já se protege:" points={SYSTEM_SAFEGUARDS} />
        <Points title="Você ajuda assim:" points={GOOD_HABITS} />
      </div>
    </details>
  );
}

const SYSTEM_SAFEGUARDS = [
  'manda uma mensagem por vez, com intervalo de 30 a 75 segundos;',
  'no máximo 30 por hora e 200 por dia;',
  'cobrança, contrato e aniversário só saem entre 8h e 20h.',
];

const GOOD_HABITS = [
  'use o número que seus clientes já conhecem e com o qual já conversam — evite chip novo;',
  'ligue só o que for usar; comece com poucas mensagens e vá aumentando;',
  'deixe o cadastro dos clientes com telefone certo (mensagem pra número errado conta contra você);',
  'se clientes reclamarem ou bloquearem, desligue a mensagem que incomodou.',
];

function Points({ title, points }: { title: string; points: readonly string[] }) {
  return (
    <div>
      <p className="font-medium text-ink">{title}</p>
      <ul className="mt-1 list-disc space-y-0.5 pl-5">
        {points.map((point) => (
          <li key={point}>{point}</li>
        ))}
      </ul>
    </div>
  );
}
