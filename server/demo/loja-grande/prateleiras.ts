/**
 * What stands on the shelves, by category: the kinds of an article, its packages and the price of the first one.
 * Every brand makes all of it.
 */
export const prateleiras: Record<string, string[]> = {
  Mercearia: [
    'Arroz: Branco, Integral, Parboilizado | 1 kg, 2 kg, 5 kg | 6.90',
    'Feijão: Carioca, Preto, Fradinho | 500 g, 1 kg | 4.60',
    'Macarrão: Espaguete, Parafuso, Penne, Ave-maria | 500 g, 1 kg | 4.20',
    'Farinha: de Trigo, de Mandioca, de Milho | 500 g, 1 kg | 3.90',
    'Açúcar: Cristal, Refinado, Demerara | 1 kg, 5 kg | 4.70',
    'Molho de Tomate: Tradicional, Manjericão, Azeitona | 300 g, 500 g | 3.10',
    'Óleo: de Soja, de Girassol, de Milho | 500 ml, 900 ml | 5.30',
    'Conserva: de Milho, de Ervilha, de Palmito, de Azeitona | 200 g, 500 g | 5.80',
    'Tempero: Alho e Sal, Páprica, Orégano, Cúrcuma | 50 g, 200 g | 3.40',
    'Café: Tradicional, Extraforte, Descafeinado | 250 g, 500 g | 12.90',
  ],
  'Biscoitos e Doces': [
    'Biscoito Recheado: Chocolate, Morango, Baunilha, Limão | 90 g, 140 g | 2.60',
    'Biscoito Salgado: Água e Sal, Gergelim, Integral | 200 g, 400 g | 4.10',
    'Chocolate: ao Leite, Meio Amargo, Branco, com Amendoim | 90 g, 180 g | 6.40',
    'Geleia: de Morango, de Uva, de Goiaba | 220 g, 400 g | 9.80',
    'Cereal: de Milho, de Aveia, com Mel | 250 g, 500 g | 8.90',
  ],
  Bebidas: [
    'Suco: de Uva, de Laranja, de Caju, de Pêssego | 200 ml, 1000 ml | 2.80',
    'Refrigerante: de Guaraná, de Laranja, de Limão, de Cola | 350 ml, 600 ml, 2000 ml | 3.20',
    'Água: Mineral, com Gás, de Coco | 300 ml, 500 ml, 1500 ml | 1.90',
    'Cerveja: Pilsen, de Trigo, Escura | 350 ml, 600 ml | 4.30',
    'Chá: Mate, Preto, de Camomila | 300 ml, 1500 ml | 3.60',
  ],
  'Frios e Laticínios': [
    'Leite: Integral, Semidesnatado, Desnatado, sem Lactose | 1000 ml | 5.20',
    'Iogurte: Natural, Morango, Coco, Mel | 170 g, 500 g, 900 g | 3.30',
    'Queijo: Muçarela, Prato, Minas, Coalho | 150 g, 400 g | 11.90',
    'Manteiga: com Sal, sem Sal | 200 g, 500 g | 10.40',
    'Requeijão: Cremoso, Light | 200 g, 400 g | 7.90',
  ],
  Limpeza: [
    'Detergente: Neutro, Limão, Coco, Maçã | 500 ml, 2000 ml | 2.60',
    'Sabão em Pó: Tradicional, Lavanda, Roupas Coloridas | 800 g, 1600 g | 10.90',
    'Amaciante: Lavanda, Brisa, Bebê | 500 ml, 2000 ml | 5.70',
    'Desinfetante: Pinho, Eucalipto, Floral | 500 ml, 2000 ml | 4.40',
    'Água Sanitária: Tradicional, com Perfume | 1000 ml, 5000 ml | 3.80',
  ],
  Higiene: [
    'Sabonete: Erva-doce, Aveia, Glicerina, Lavanda | 85 g, 180 g | 2.50',
    'Xampu: Cabelos Secos, Cabelos Oleosos, Anticaspa, Infantil | 200 ml, 400 ml | 11.50',
    'Condicionador: Cabelos Secos, Cabelos Oleosos, Infantil | 200 ml, 400 ml | 12.30',
    'Creme Dental: Menta, Branqueador, Infantil | 50 g, 90 g | 3.90',
    'Desodorante: sem Perfume, Floral, Esportivo | 50 ml, 150 ml | 8.90',
  ],
  'Pet Shop': [
    'Ração para Cães: Carne, Frango, Filhotes | 1 kg, 3 kg, 10 kg | 15.90',
    'Ração para Gatos: Peixe, Frango, Filhotes | 1 kg, 3 kg | 19.90',
    'Petisco: Bifinho, Biscoito, Osso | 60 g, 250 g | 6.90',
  ],
};

/** Invented, like all names here. */
export const fabricantes = [
  'Vale Manso',
  'Dona Zuleica',
  'Campo Ameno',
  'Quatro Veredas',
  'Sabiá da Mata',
  'Ipê Miúdo',
  'Pé de Serra Alta',
  'Lume',
  'Caminho do Rio',
  'Flor de Quintal',
  'Remanso',
  'Alvorecer',
  'Seu Juvenal',
  'Aroeira',
  'Barra do Sabugo',
  'Manhã Clara',
  'Vila Serena',
  'Moinho Torto',
  'Cajueiro Manso',
  'Rancho da Neblina',
];
