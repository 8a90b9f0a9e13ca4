import { expect, test } from 'vitest';
import { amountInWords, numeroPorExtenso } from './amount-in-words.ts';

test.each([
  [0, 'zero'],
  [16, 'dezesseis'],
  [21, 'vinte e um'],
  [100, 'cem'],
  [116, 'cento e dezesseis'],
  [1001, 'mil e um'],
  [1100, 'mil, cem'],
  [21_000, 'vinte e um mil'],
  [101_000, 'cento e um mil'],
  [999_999, 'novecentos e noventa e nove mil, novecentos e noventa e nove'],
  [1_000_050, 'um milhao e cinquenta'],
  [2_003_000, 'dois milhoes, tres mil'],
])('%i is spelled out', (number, words) => {
  expect(numeroPorExtenso(number)).toBe(words);
});

test.each([
  [-500, 'zero real'],
  [1, 'um centavo'],
  [100, 'um real'],
  [150, 'um real e cinquenta centavos'],
  [123_456, 'mil, duzentos e trinta e quatro reais e cinquenta e seis centavos'],
  [100_000_000, 'um milhao de reais'],
  [200_000_050, 'dois milhoes de reais e cinquenta centavos'],
  [100_000_100, 'um milhao e um reais'],
])('%i centavos are spelled out', (centavos, words) => {
  expect(amountInWords(centavos)).toBe(words);
});
