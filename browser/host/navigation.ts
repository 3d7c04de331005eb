import { HOST_NAVIGATION_MODULE } from '#app/host';
import { answerWithEvent, playHostModule } from './registry';

/** Opens no screens, so an app that runs alone uses its own routes. `shell/` adds the calls that open screens. */
export function playNavigation(): void {
  playHostModule(HOST_NAVIGATION_MODULE, {
    requestActivityState: () => answerWithEvent('activityState', { visible: true }),
    requestChannelProfileState: (profileSurfaceID: string) =>
      answerWithEvent('channelProfileState', { profileSurfaceID, visible: true }),
    requestTheatrePresentation: () => answerWithEvent('theatrePresentation', { presentation: 'fullScreen' }),
  });
}
