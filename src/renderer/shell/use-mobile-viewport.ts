import { mediaQueryHook } from './use-media-query.ts';

/** Whether the window has a phone's width. */
export const useMobileViewport = mediaQueryHook('(width < 768px)');
