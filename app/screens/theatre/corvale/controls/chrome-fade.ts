import { useControlsFade } from '../../player-overlay';

const CORVALE_CHROME_FADE_MS = 200;

/** Fades the stage's chrome in and out, and keeps it mounted until the fade-out has ended. */
export const useCorvaleChromeFade = (visible: boolean) =>
  useControlsFade(visible, CORVALE_CHROME_FADE_MS, CORVALE_CHROME_FADE_MS);
