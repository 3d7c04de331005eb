import { HOST_NAVIGATION_MODULE } from '#app/host';
import { answerWithEvent, playHostModule } from '../registry';
import { THEATRE } from './screens';
import type { Stack } from './stack';

/** Plays the host's calls that open and close the theatre. There is one theatre at a time, always full screen. */
export function playTheatre(stack: Stack): void {
  function reportPresentation(): void {
    if (!stack.screens().some(({ name }) => name === THEATRE)) return;
    answerWithEvent('theatrePresentation', { presentation: 'fullScreen' });
  }

  playHostModule(HOST_NAVIGATION_MODULE, {
    openChannel(
      channelLogin: string,
      _channelId: string | undefined,
      isDualFormat: boolean,
      height: number,
      width: number,
      _isEncrypted: boolean,
      medium?: string,
      content?: string,
    ) {
      // A caller that doesn't know the stream's size passes 0. The theatre then finds out by itself.
      const hasPortraitRendition = isDualFormat || (height > 0 ? height > width : undefined);
      stack.present({ name: THEATRE, props: { channelLogin, hasPortraitRendition, medium, content } });
      reportPresentation();
    },
    dismissTheatre: () => stack.dismiss(THEATRE),
    requestTheatrePresentation: reportPresentation,
  });
}
