import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { answerWithEvent, playHostModule } from './registry';

/** Opens no screens, so an app that runs alone uses its own routes. `shell/` adds the calls that open screens. */
export function playNavigation(): void {
  playHostModule(HOST_NAVIGATION_MODULE, {
    requestActivityState: () => answerWithEvent(HOST_EVENTS.activityState, { visible: true }),
    requestChannelProfileState: (profileSurfaceID: string) =>
      answerWithEvent(HOST_EVENTS.channelProfileState, { profileSurfaceID, visible: true }),
    requestTheatrePresentation: () =>
      answerWithEvent(HOST_EVENTS.theatrePresentation, { presentation: 'fullScreen' }),
  });
}
