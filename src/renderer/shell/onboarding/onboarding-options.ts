/*
 * Lists the answers to the two questions of the settings step, with the texts and icons of their
 * cards. The chosen id is kept among the answers; initialCompany later compares it or looks up its
 * valor.
 */
import { FileText, FileX, Monitor, MonitorSmartphone } from 'lucide-react';

export const ONBOARDING_FISCAL_OPTIONS = [
  {
    id: 'sim',
    icon: FileText,
    title: 'Sim, vou emitir nota fiscal',
    description: 'Habilita o módulo fiscal com NF-e, NFC-e e SPED.',
  },
  {
    id: 'nao',
    icon: FileX,
    title: 'Não por enquanto',
    description: 'Sistema completo sem o módulo fiscal. Pode ativar depois.',
  },
] as const;

/** `valor` is what the server counts with. */
export const ONBOARDING_DEVICE_OPTIONS = [
  {
    id: '1-5',
    valor: 1,
    icon: Monitor,
    title: '1 a 5 dispositivos',
    description: 'Operação enxuta com poucos acessos simultâneos.',
  },
  {
    id: '5-10',
    valor: 5,
    icon: Monitor,
    title: '5 a 10 dispositivos',
    description: 'Equipe em crescimento com mais atendimentos.',
  },
  {
    id: '10+',
    valor: 10,
    icon: MonitorSmartphone,
    title: 'Mais de 10 dispositivos',
    description: 'Operação robusta com equipe maior.',
  },
] as const;

/**
 * Derived from the list, where `as const` keeps each id a literal, so this is 'sim' or 'nao' and
 * follows any change there.
 */
export type FiscalOptionId = (typeof ONBOARDING_FISCAL_OPTIONS)[number]['id'];
export type DeviceOptionId = (typeof ONBOARDING_DEVICE_OPTIONS)[number]['id'];
