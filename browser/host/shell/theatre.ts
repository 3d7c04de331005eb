import './small-player.css';
import {
  HOST_EVENTS,
  HOST_NAVIGATION_MODULE,
  hostNavigation,
  type TheatrePresentation,
  type TheatrePresentationContent,
} from '#app/host';
import { followDevice } from '../../device';
import { isBackgroundAudioAllowed } from '../background-audio';
import { answerWithEvent, emitHostEvent, playHostModule } from '../registry';
import { createMiniPlayer } from './mini-player';
import { createPipWindow } from './pip-window';
import { type Screen, THEATRE } from './screens';
import type { LiftedScreen, Stack } from './stack';
import { uncoverWhileDragged } from './uncover';

const DEFAULT_ASPECT_RATIO = 16 / 9;

/** The channel that the theatre shows. A raid changes it. */
let shownLogin: string | undefined;

/**
 * Opens a video or clips player. One player has the sound at a time, so the theatre closes. Viewers who were watching a channel
 * return to it when they leave the player.
 */
export function presentPlayer(stack: Stack, player: Screen): void {
  const watchedLogin = stack.screens().at(-1)?.name === THEATRE ? shownLogin : undefined;
  hostNavigation.dismissTheatre();
  stack.present(player);
  if (!watchedLogin) return;
  const closing = stack.subscribe(() => {
    if (stack.screens().includes(player)) return;
    closing.remove();
    if (!stack.layerOf(THEATRE)) hostNavigation.openChannel(watchedLogin);
  });
}

/** Plays the host's side of the theatre. There is one at a time: on the stack, or docked in the mini player. */
export function playTheatre(container: HTMLElement, stack: Stack): void {
  let docked: LiftedScreen | undefined;
  const findLayer = () => docked?.layer ?? stack.layerOf(THEATRE);
  const miniPlayer = createMiniPlayer(container);
  const pictureInPicture = createPipWindow(container, {
    findLayer: () => (findLayer()?.inert ? undefined : findLayer()),
    onChange: reportPresentation,
  });

  /** Without a size, the windows take the usual shape. */
  function setStreamAspect(widthPx: number, heightPx: number): void {
    const ratio = widthPx > 0 && heightPx > 0 ? widthPx / heightPx : DEFAULT_ASPECT_RATIO;
    miniPlayer.setAspectRatio(ratio);
    pictureInPicture.setAspectRatio(ratio);
  }
  setStreamAspect(0, 0);
  playHostModule('VexoraPictureInPicture', { setStreamAspect });

  function presentation(): TheatrePresentation {
    if (pictureInPicture.isActive()) return 'pictureInPicture';
    return docked ? 'miniPlayer' : 'fullScreen';
  }

  function reportPresentation(): void {
    if (!findLayer()) return;
    answerWithEvent(HOST_EVENTS.theatrePresentation, { presentation: presentation() });
    if (presentation() === 'fullScreen') answerWithEvent(HOST_EVENTS.theatreRestored);
  }

  function dock(): void {
    if (docked) {
      answerWithEvent(HOST_EVENTS.theatreMinimized, { target: 'miniPlayer', outcome: 'failed' });
      return;
    }
    docked = stack.lift(THEATRE);
    if (!docked) return;
    miniPlayer.open(docked.layer);
    emitHostEvent(HOST_EVENTS.theatreDocked, { docked: true });
    answerWithEvent(HOST_EVENTS.theatreMinimized, { target: 'miniPlayer', outcome: 'completed' });
    reportPresentation();
  }

  function undock(): LiftedScreen | undefined {
    const lifted = docked;
    docked = undefined;
    miniPlayer.close();
    return lifted;
  }

  function expand(): void {
    undock()?.restore();
    emitHostEvent(HOST_EVENTS.theatreDocked, { docked: false });
  }

  function dismiss(): void {
    undock()?.close();
    stack.dismiss(THEATRE);
  }

  uncoverWhileDragged(() => (presentation() === 'fullScreen' ? findLayer() : undefined));

  stack.subscribe(() => {
    if (!findLayer()) pictureInPicture.close();
  });

  // Out of sight, the stream plays on only as background audio.
  followDevice(({ isAway }, previous) => {
    if (isAway === previous.isAway) return;
    const isOnlyHeard = isAway && !pictureInPicture.isActive() && isBackgroundAudioAllowed();
    const playing = !isAway || pictureInPicture.isActive() || isOnlyHeard;
    emitHostEvent(HOST_EVENTS.theatrePlayback, { playing });
    emitHostEvent(HOST_EVENTS.backgroundAudioActive, { active: isOnlyHeard && findLayer() !== undefined });
  });

  playHostModule(HOST_NAVIGATION_MODULE, {
    emitsTheatreRestoredToFullScreen: true,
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
      if (docked && shownLogin?.toLowerCase() === channelLogin.toLowerCase()) {
        expand();
      } else {
        undock()?.close();
        shownLogin = channelLogin;
        // A caller that doesn't know the stream's size passes 0. The theatre then finds out by itself.
        const hasPortraitRendition = isDualFormat || (height > 0 ? height > width : undefined);
        stack.present({ name: THEATRE, props: { channelLogin, hasPortraitRendition, medium, content } });
      }
      reportPresentation();
    },
    // An offline channel has nothing to show in a mini player.
    minimizeTheatre: () => dock(),
    minimizeTheatreForContent: (_isVideo: boolean, isLive: boolean) => (isLive ? dock() : dismiss()),
    dismissTheatre: dismiss,
    requestTheatrePresentation: reportPresentation,
    setTheatrePresentationContent(content: TheatrePresentationContent) {
      shownLogin = content.channelLogin;
      pictureInPicture.showPlayback(content.isPlaybackActive);
    },
  });
}
