import { HOST_NAVIGATION_MODULE } from '#app/host';
import { addHostSwitches, playHostModule } from '../registry';

const COMPOSER_KEY = 'host.recapsComposer';
const LATE_MS = 4000;

type ComposerAnswer = 'yes' | 'no' | 'late' | 'never';

declare global {
  interface VexoraHost {
    /** How the host answers whether it has a recaps composer, until the tab closes. */
    setRecapsComposer(answer: ComposerAnswer): void;
  }
}

export function playRecaps(): void {
  playHostModule(HOST_NAVIGATION_MODULE, {
    fetchRecapsComposerAvailability: () =>
      new Promise<boolean>((resolve) => {
        const answer = sessionStorage.getItem(COMPOSER_KEY);
        if (answer !== 'never') setTimeout(() => resolve(answer !== 'no'), answer === 'late' ? LATE_MS : 0);
      }),
  });
  addHostSwitches({ setRecapsComposer: (answer) => sessionStorage.setItem(COMPOSER_KEY, answer) });
}
