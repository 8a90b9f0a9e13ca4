interface PaymentForm {
  codigo: string;
  nome: string;
}

/** As the company names it, else as everyone does. */
export function reportMethodLabel(code: string | null | undefined, ...lists: (readonly PaymentForm[] | undefined)[]) {
  if (!code) return 'Não informado';
  const own = lists.flatMap((forms) => forms?.find(({ codigo }) => codigo === code)?.nome || []);
  return own[0] ?? LABELS[code.toLowerCase()] ?? code;
}

/** A method has the same colour in every period, and no two of a list share one. */
export function paymentColours(codes: readonly string[]): string[] {
  const taken = new Set<string>();
  return codes.map((code) => {
    const start = [...code].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % SPARE_COLOURS.length;
    const spare = [...SPARE_COLOURS.slice(start), ...SPARE_COLOURS, ...Object.values(COLOURS)];
    const own = COLOURS[code.toLowerCase()];
    const colour = [own, ...spare].find((one) => one && !taken.has(one)) ?? 'ink';
    taken.add(colour);
    return `var(--color-${colour})`;
  });
}

const LABELS: Record<string, string> = {
  cash: 'Dinheiro',
  dinheiro: 'Dinheiro',
  pix: 'PIX',
  cartao: 'Cartão',
  cartao_credito: 'Cartão de Crédito',
  cartao_debito: 'Cartão de Débito',
  prazo: 'A Prazo',
  credit: 'A Prazo',
  pre_pago: 'Pré-pago',
  customer_credit: 'Crédito do Cliente',
  pagamento_misto: 'Pagamento Misto',
  misturado: 'Pagamento Misto',
};

const COLOURS: Record<string, string> = {
  dinheiro: 'success',
  cash: 'success',
  pix: 'violet',
  cartao: 'accent',
  cartao_credito: 'occupied',
  cartao_debito: 'sky',
  prazo: 'danger',
  credit: 'danger',
  pre_pago: 'chart-pink',
  'pre-pago': 'chart-pink',
  prepago: 'chart-pink',
  customer_credit: 'chart-pink',
  financiamento: 'chart-brown',
  pix_online: 'chart-plum',
  cartao_credito_online: 'chart-gold',
  cartao_debito_online: 'chart-teal',
};

/** For the methods that a company adds. */
const SPARE_COLOURS = ['chart-olive', 'chart-navy', 'ink-faint'];
