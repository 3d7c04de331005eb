import { defineHostView } from './view';

/** An area that the system's back and edge swipes ignore, so that a drag that starts there reaches the app. */
export const GestureExclusionView = defineHostView<object>('VexoraGestureExclusionView');
