import { useSyncExternalStore } from 'react';
import { localDay, todayAfterNight, todaySaoPaulo } from '../data/days.ts';

const CHECK_MS = 20_000;

/** Today's date, also on a screen that stays open through the night. */
export function useBusinessDay(): string {
  return useSyncExternalStore(subscribe, todaySaoPaulo);
}

/** The same for those who are at work at night: until 5:00 it is the evening before. */
export function useNightDay(): string {
  return useSyncExternalStore(subscribe, todayAfterNight);
}

/** The same on this device's calendar, by which scheduling, quotes and reminders go. */
export function useDeviceDay(): string {
  return useSyncExternalStore(subscribe, () => localDay(new Date()));
}

function subscribe(listener: () => void): () => void {
  const timer = setInterval(listener, CHECK_MS);
  // The timers of a machine that slept come late.
  document.addEventListener('visibilitychange', listener);
  window.addEventListener('focus', listener);
  return () => {
    clearInterval(timer);
    document.removeEventListener('visibilitychange', listener);
    window.removeEventListener('focus', listener);
  };
}
