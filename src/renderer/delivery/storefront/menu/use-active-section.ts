import { type RefObject, useEffect, useRef, useState } from 'react';
import { type MenuSection, menuSectionId } from './menu-sections.ts';

/** What the header and the chips cover, and the lower part of the window, which is still to be read. */
const READ_PART = '-140px 0px -55% 0px';
const STANDS_STILL_MS = 300;

/** The section that is being read, and the way to another one. */
export function useActiveSection(menu: RefObject<HTMLElement | null>, sections: readonly MenuSection[]) {
  const [active, setActive] = useState('');
  const isOnTheWay = useRef(false);
  const names = JSON.stringify(sections.map(({ nome }) => nome));

  useEffect(() => {
    const inView = new Set<Element>();
    const watch = new IntersectionObserver(
      (reported) => {
        for (const { target, isIntersecting } of reported) inView[isIntersecting ? 'add' : 'delete'](target);
        const highest = [...inView].sort((one, other) => topOf(one) - topOf(other))[0]?.getAttribute('aria-label');
        if (highest && !isOnTheWay.current) setActive(highest);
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
    // The cards out of sight have only a guessed height until they are drawn once.
    menu.current?.style.setProperty('--menu-cards', 'visible');
    isOnTheWay.current = true;
    section.scrollIntoView({ behavior: 'smooth' });
    afterScrolling(() => {
      menu.current?.style.removeProperty('--menu-cards');
      isOnTheWay.current = false;
    });
  }

  return { active, goTo };
}

/** Not every phone's browser tells of a scroll's end, and none does where there was nothing to scroll. */
function afterScrolling(go: () => void): void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      window.removeEventListener('scroll', wait);
      go();
    }, STANDS_STILL_MS);
  };
  window.addEventListener('scroll', wait, { passive: true });
  wait();
}

function topOf(element: Element): number {
  return element.getBoundingClientRect().top;
}
