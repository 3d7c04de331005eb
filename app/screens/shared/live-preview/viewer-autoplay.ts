import { feedAutoplayDisabled } from '#app/host';
import { useControllerState } from '#app/platform';

const read = () => feedAutoplayDisabled.getDisableAutoplay();

/** Whether the viewer has switched autoplay off in the host's settings. */
export const useViewerAutoplayDisabled = (): boolean => useControllerState(feedAutoplayDisabled, read);
