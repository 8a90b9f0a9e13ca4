import { type RefObject, useEffect, useState } from 'react';
import { type MenuSection, menuSectionId } from './menu-sections.ts';

/** What the header and the chips cover, and the lower part of the window, which is still to be read. */
const READ_PART = '-140px 0px -55% 0px';
const USUAL_HEADER = 68;
const USUAL_CHIPS = 48;
const GAP = 4;

/** The section that is being read, and the way to another one. */
export function useActiveSection(menu: RefObject<HTMLElement | null>, sections: readonly MenuSection[]) {
  const [active, setActive] = useState('');
  const names = JSON.stringify(sections.map(({ nome }) => nome));

  useEffect(() => {
    const watch = new IntersectionObserver(
      (reported) => {
        const [highest] = reported
          .filter(({ isIntersecting }) => isIntersecting)
          .sort((one, other) => one.boundingClientRect.top - other.boundingClientRect.top);
        const nome = highest?.target.getAttribute('aria-label');
        if (nome) setActive(nome);
      },
      { rootMargin: READ_PART },
    );
    for (const nome of JSON.parse(names) as string[]) {
      const section = document.getElementById(menuSectionId(nome));
      if (section) watch.observe(section);
    }
    return () => watch.disconnect();
  }, [names]);

  function goTo(nome: string) {
    const section = document.getElementById(menuSectionId(nome));
    if (!section) return;
    setActive(nome);
    measureAllCards(menu.current);
    const header = document.querySelector('header')?.offsetHeight || USUAL_HEADER;
    const chips = menu.current?.querySelector('nav')?.offsetHeight || USUAL_CHIPS;
    const top = section.getBoundingClientRect().top + window.scrollY - header - chips - GAP;
    window.scrollTo({ top: Math.max(0, top), behavior: 'smooth' });
  }

  return { active, goTo };
}

/** The cards out of sight have only a guessed height until they are drawn once. */
function measureAllCards(menu: HTMLElement | null): void {
  menu?.style.setProperty('--menu-cards', 'visible');
  window.addEventListener('scrollend', () => menu?.style.removeProperty('--menu-cards'), { once: true });
}
