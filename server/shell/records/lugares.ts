/** Ids are the official ones of the statistics office, as postal codes and fiscal documents use them. */
interface Lugar {
  /**
   * Kept as text and compared strictly, so a number such as 35 would not find the state '35'.
   */
  id: string;
  /**
   * For a city, what is left of its entry once the seven digits of the id and the space before
   * them are cut off.
   */
  nome: string;
}

/**
 * Built when the module loads from the compact rows below: id, letters, name, and one string with
 * the cities. A new row must keep that order, since the values are told apart by position alone
 * and a swapped pair would still compile.
 */
interface Estado extends Lugar {
  /**
   * The two letters, such as SP, not the number, which is the id. This is what placeNames gives
   * back as the state.
   */
  codigo_uf: string;
  /**
   * Split at each comma and the white space after it, line breaks included, which lets long lists
   * wrap. The last seven characters become the id and all but the last eight the name: 'Rio Branco
   * 1200401' gives '1200401' and 'Rio Branco'. So an entry needs exactly seven digits after one
   * space, no comma within the name, and no comma after the last city. The order of the string is
   * kept, which leaves the capital at the front.
   */
  cidades: Lugar[];
}

/** The capital of each state first, then its larger cities. */
export const estados: Estado[] = [
  ['12', 'AC', 'Acre', 'Rio Branco 1200401, Cruzeiro do Sul 1200203'],
  ['27', 'AL', 'Alagoas', 'Maceió 2704302, Arapiraca 2700300'],
  ['16', 'AP', 'Amapá', 'Macapá 1600303, Santana 1600600'],
  ['13', 'AM', 'Amazonas', 'Manaus 1302603, Itacoatiara 1301902, Manacapuru 1302504, Parintins 1303403'],
  [
    '29',
    'BA',
    'Bahia',
    `Salvador 2927408, Barreiras 2903201, Camaçari 2905701, Feira de Santana 2910800, Ilhéus 2913606, Itabuna 2914802,
    Juazeiro 2918407, Lauro de Freitas 2919207, Porto Seguro 2925303, Vitória da Conquista 2933307`,
  ],
  [
    '23',
    'CE',
    'Ceará',
    `Fortaleza 2304400, Caucaia 2303709, Crato 2304202, Juazeiro do Norte 2307304, Maracanaú 2307650, Sobral 2312908`,
  ],
  ['53', 'DF', 'Distrito Federal', 'Brasília 5300108'],
  [
    '32',
    'ES',
    'Espírito Santo',
    `Vitória 3205309, Cachoeiro de Itapemirim 3201209, Cariacica 3201308, Guarapari 3202405, Linhares 3203205,
    Serra 3205002, Vila Velha 3205200`,
  ],
  [
    '52',
    'GO',
    'Goiás',
    'Goiânia 5208707, Anápolis 5201108, Aparecida de Goiânia 5201405, Caldas Novas 5204508, Rio Verde 5218805',
  ],
  ['21', 'MA', 'Maranhão', 'São Luís 2111300, Caxias 2103000, Imperatriz 2105302, Timon 2112209'],
  ['51', 'MT', 'Mato Grosso', 'Cuiabá 5103403, Rondonópolis 5107602, Sinop 5107909, Várzea Grande 5108402'],
  ['50', 'MS', 'Mato Grosso do Sul', 'Campo Grande 5002704, Corumbá 5003207, Dourados 5003702, Três Lagoas 5008305'],
  [
    '31',
    'MG',
    'Minas Gerais',
    `Belo Horizonte 3106200, Betim 3106705, Contagem 3118601, Divinópolis 3122306, Governador Valadares 3127701,
    Ipatinga 3131307, Juiz de Fora 3136702, Montes Claros 3143302, Ouro Preto 3146107, Poços de Caldas 3151800,
    Sete Lagoas 3167202, Uberaba 3170107, Uberlândia 3170206, Varginha 3170701`,
  ],
  ['15', 'PA', 'Pará', 'Belém 1501402, Ananindeua 1500800, Castanhal 1502400, Marabá 1504208, Santarém 1506807'],
  ['25', 'PB', 'Paraíba', 'João Pessoa 2507507, Campina Grande 2504009, Patos 2510808, Santa Rita 2513703'],
  [
    '41',
    'PR',
    'Paraná',
    `Curitiba 4106902, Cascavel 4104808, Colombo 4105805, Foz do Iguaçu 4108304, Guarapuava 4109401, Londrina 4113700,
    Maringá 4115200, Ponta Grossa 4119905, São José dos Pinhais 4125506`,
  ],
  [
    '26',
    'PE',
    'Pernambuco',
    `Recife 2611606, Caruaru 2604106, Garanhuns 2606002, Jaboatão dos Guararapes 2607901, Olinda 2609600,
    Petrolina 2611101`,
  ],
  ['22', 'PI', 'Piauí', 'Teresina 2211001, Parnaíba 2207702, Picos 2208007'],
  [
    '33',
    'RJ',
    'Rio de Janeiro',
    `Rio de Janeiro 3304557, Cabo Frio 3300704, Campos dos Goytacazes 3301009, Duque de Caxias 3301702, Macaé 3302403,
    Niterói 3303302, Nova Friburgo 3303401, Nova Iguaçu 3303500, Petrópolis 3303906, São Gonçalo 3304904,
    Volta Redonda 3306305`,
  ],
  ['24', 'RN', 'Rio Grande do Norte', 'Natal 2408102, Caicó 2402006, Mossoró 2408003, Parnamirim 2403251'],
  [
    '43',
    'RS',
    'Rio Grande do Sul',
    `Porto Alegre 4314902, Canoas 4304606, Caxias do Sul 4305108, Gramado 4309100, Gravataí 4309209,
    Novo Hamburgo 4313409, Passo Fundo 4314100, Pelotas 4314407, Rio Grande 4315602, Santa Maria 4316907`,
  ],
  [
    '11',
    'RO',
    'Rondônia',
    'Porto Velho 1100205, Ariquemes 1100023, Cacoal 1100049, Ji-Paraná 1100122, Vilhena 1100304',
  ],
  ['14', 'RR', 'Roraima', 'Boa Vista 1400100, Rorainópolis 1400472'],
  [
    '42',
    'SC',
    'Santa Catarina',
    `Florianópolis 4205407, Balneário Camboriú 4202008, Blumenau 4202404, Chapecó 4204202, Criciúma 4204608,
    Itajaí 4208203, Jaraguá do Sul 4208906, Joinville 4209102, Lages 4209300, São José 4216602`,
  ],
  [
    '35',
    'SP',
    'São Paulo',
    `São Paulo 3550308, Americana 3501608, Araraquara 3503208, Bauru 3506003, Campinas 3509502, Franca 3516200,
    Guarulhos 3518800, Hortolândia 3519071, Indaiatuba 3520509, Jundiaí 3525904, Limeira 3526902, Marília 3529005,
    Osasco 3534401, Paulínia 3536505, Piracicaba 3538709, Presidente Prudente 3541406, Ribeirão Preto 3543402,
    Santo André 3547809, Santos 3548500, São Bernardo do Campo 3548708, São Carlos 3548906,
    São José do Rio Preto 3549805, São José dos Campos 3549904, Sorocaba 3552205, Sumaré 3552403, Taubaté 3554102,
    Valinhos 3556206, Vinhedo 3556701`,
  ],
  ['28', 'SE', 'Sergipe', 'Aracaju 2800308, Itabaiana 2802908, Lagarto 2803500, Nossa Senhora do Socorro 2804805'],
  ['17', 'TO', 'Tocantins', 'Palmas 1721000, Araguaína 1702109, Gurupi 1709500'],
].map(([id = '', codigo_uf = '', nome = '', cidades = '']) => ({
  id,
  codigo_uf,
  nome,
  cidades: cidades.split(/,\s+/).map((cidade) => ({ id: cidade.slice(-7), nome: cidade.slice(0, -8) })),
}));

/** The names that belong to the ids of a form; what it doesn't name stays out. */
export function placeNames(address: { estado_id?: string; cidade_id?: string }): { estado?: string; cidade?: string } {
  // A missing id and an unknown one end alike: nothing is found, and the result has no such key.
  // Nothing is thrown, so a caller that needs the state has to check for it.
  const estado = estados.find(({ id }) => id === address.estado_id);
  // Searched across the cities of all states, so a city is found without its state's id as well:
  // '3509502' alone gives Campinas. A city outside the table yields no name.
  const cidade = estados.flatMap(({ cidades }) => cidades).find(({ id }) => id === address.cidade_id);
  // Spreading undefined adds no key, so laying the result over another object leaves that object's
  // values alone where nothing was found. With '35' and '3550308' it is SP and São Paulo; with
  // '35' alone it holds just the state.
  return { ...(estado && { estado: estado.codigo_uf }), ...(cidade && { cidade: cidade.nome }) };
}
