/**
 * Gives the steps their order and texts. The ids run from 1 without gaps and match the cases of
 * the page's switch, while the step components pick their entry by index, so id 3 is at index 2.
 * Adding or moving a step means changing all three places.
 */
export const ONBOARDING_STEPS = [
  {
    id: 1,
    label: 'Segmento',
    title: 'Qual é o seu segmento?',
    description: 'Escolha o tipo de negócio para personalizar os menus e funcionalidades iniciais.',
    action: 'Continuar',
  },
  {
    id: 2,
    label: 'Empresa',
    title: 'Dados da empresa',
    description: 'Preencha as informações principais do seu negócio.',
    action: 'Continuar',
  },
  {
    id: 3,
    label: 'Configurações',
    title: 'Fiscal e dispositivos',
    description: 'Informe se vai emitir nota fiscal e quantos dispositivos vão acessar o sistema.',
    action: 'Criar empresa',
  },
  {
    id: 4,
    label: 'Pagamentos',
    title: 'Formas de pagamento',
    description: 'Quais formas de pagamento você vai aceitar? Pode alterar isso a qualquer momento.',
    action: 'Continuar',
  },
  {
    id: 5,
    label: 'Horários',
    title: 'Horários de funcionamento',
    description: 'Defina quando sua empresa está aberta para atendimento.',
    action: 'Concluir',
  },
] as const;

/**
 * One of the five entries, with its literal id and texts.
 */
export type OnboardingStep = (typeof ONBOARDING_STEPS)[number];
