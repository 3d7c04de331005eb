import { HOST_NAVIGATION_MODULE, type RecapsShelfHostEntry } from '#app/host';
import { addHostSwitches, playHostModule } from '../registry';
import { askService } from '../service';
import { presentClips } from './clips-pager';
import type { Stack } from './stack';
import { getLocalisation } from './texts';

const messages = {
  failed: { id: 'HostRecaps.failed', defaultMessage: 'The recap didn’t load. Try again?' },
};

const COMPOSER_KEY = 'host.recapsComposer';
const LATE_MS = 4000;

type ComposerAnswer = 'yes' | 'no' | 'late' | 'never';

declare global {
  interface VexoraHost {
    /** How the host answers whether it has a recaps composer, until the tab closes. */
    setRecapsComposer(answer: ComposerAnswer): void;
  }
}

const RECAP_QUERY = `query HostRecap($id: ID, $channelID: ID) {
  recap(id: $id, channelID: $channelID) { clips { clip { slug } } }
}`;

interface RecapData {
  recap: { clips: { clip: { slug: string } }[] } | null;
}

export function playRecaps(stack: Stack): void {
  /** Plays the clips of all these recaps, one after the other. */
  async function open(...recaps: { id?: string; channelID?: string }[]): Promise<void> {
    const found = await Promise.all(recaps.map((recap) => askService<RecapData>(RECAP_QUERY, recap))).catch(
      () => null,
    );
    if (!found) {
      if (confirm((await getLocalisation()).formatMessage(messages.failed))) await open(...recaps);
      return;
    }
    const slugs = found.flatMap(({ recap }) => recap?.clips.map(({ clip }) => clip.slug) ?? []);
    presentClips(stack, { sessionId: crypto.randomUUID(), slugs, startIndex: 0 });
  }

  playHostModule(HOST_NAVIGATION_MODULE, {
    openRecapById: (id: string) => void open({ id }),
    openRecapsShelfAt: (entries: readonly RecapsShelfHostEntry[], index: number) =>
      void open(
        ...[...entries.slice(index), ...entries.slice(0, index)].map((entry) =>
          entry.kind === 'recap' ? { id: entry.recapId } : { channelID: entry.creatorId },
        ),
      ),
    fetchRecapsComposerAvailability: () =>
      new Promise<boolean>((resolve) => {
        const answer = sessionStorage.getItem(COMPOSER_KEY);
        if (answer !== 'never') setTimeout(() => resolve(answer !== 'no'), answer === 'late' ? LATE_MS : 0);
      }),
  });
  addHostSwitches({ setRecapsComposer: (answer) => sessionStorage.setItem(COMPOSER_KEY, answer) });
}
