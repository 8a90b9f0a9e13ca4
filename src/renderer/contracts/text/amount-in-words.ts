/** An amount as contracts spell it out: mil, duzentos e trinta e quatro reais e cinquenta e seis centavos. */
export function amountInWords(centavos: number | null | undefined): string {
  const amount = Math.max(0, centavos ?? 0);
  const reais = Math.floor(amount / 100);
  const rest = amount % 100;
  const parts = [reais > 0 && reaisInWords(reais), rest > 0 && counted(rest, 'centavo', 'centavos')];
  return parts.filter(Boolean).join(' e ') || 'zero real';
}

/** A whole number from 0 on, without accents. */
export function numeroPorExtenso(number: number): string {
  if (number >= MILLION) {
    const millions = Math.floor(number / MILLION);
    return withRest(counted(millions, 'milhao', 'milhoes'), number % MILLION);
  }
  if (number >= 1000) {
    const thousands = Math.floor(number / 1000);
    return withRest(thousands === 1 ? 'mil' : `${numeroPorExtenso(thousands)} mil`, number % 1000);
  }
  if (number === 100) return 'cem';
  if (number > 100) return joined(HUNDREDS[Math.floor(number / 100)], number % 100);
  if (number >= 20) return joined(TENS[Math.floor(number / 10)], number % 10);
  return SMALL[number] ?? '';
}

function reaisInWords(reais: number): string {
  return reais % MILLION === 0 ? `${numeroPorExtenso(reais)} de reais` : counted(reais, 'real', 'reais');
}

function counted(number: number, one: string, several: string): string {
  return `${numeroPorExtenso(number)} ${number === 1 ? one : several}`;
}

function withRest(head: string, rest: number): string {
  return rest < 100 ? joined(head, rest) : `${head}, ${numeroPorExtenso(rest)}`;
}

function joined(head = '', rest: number): string {
  return rest === 0 ? head : `${head} e ${numeroPorExtenso(rest)}`;
}

const MILLION = 1_000_000;
const SMALL = [
  ...['zero', 'um', 'dois', 'tres', 'quatro', 'cinco', 'seis', 'sete', 'oito', 'nove'],
  ...['dez', 'onze', 'doze', 'treze', 'quatorze', 'quinze', 'dezesseis', 'dezessete', 'dezoito', 'dezenove'],
];
const TENS = ['', '', 'vinte', 'trinta', 'quarenta', 'cinquenta', 'sessenta', 'setenta', 'oitenta', 'noventa'];
const HUNDREDS = [
  ...['', 'cento', 'duzentos', 'trezentos', 'quatrocentos'],
  ...['quinhentos', 'seiscentos', 'setecentos', 'oitocentos', 'novecentos'],
];
