import { defineMessages } from '#app/components';
import type { RecapErrorCode } from './use-mutation-runner';

export const recapErrorMessages = defineMessages<RecapErrorCode>({
  MAX_CLIPS_REACHED: {
    id: 'RecapsCuration.errorFull',
    defaultMessage: 'This Recap is full. Remove a clip to add another.',
  },
  NOT_FOUND: { id: 'RecapsCuration.errorNotFound', defaultMessage: 'This clip or Recap no longer exists.' },
  INVALID_CLIP: {
    id: 'RecapsCuration.errorInvalidClip',
    defaultMessage: "This clip can't be used in a Recap.",
  },
  CLIP_NOT_IN_SESSION: {
    id: 'RecapsCuration.errorOtherStream',
    defaultMessage: 'This clip is from another stream.',
  },
  CLIP_ALREADY_IN_RECAP: {
    id: 'RecapsCuration.errorAlreadyAdded',
    defaultMessage: 'This clip is already in your Recap.',
  },
  TITLE_REQUIRED: { id: 'RecapsCuration.errorTitleRequired', defaultMessage: 'Give your Recap a title.' },
  TITLE_TOO_LONG: {
    id: 'RecapsCuration.errorTitleTooLong',
    defaultMessage: 'This title is too long. Try a shorter one.',
  },
  UNKNOWN: {
    id: 'RecapsCuration.errorUnknown',
    defaultMessage: "Your Recap couldn't be changed. Please try again.",
  },
  NETWORK_ERROR: {
    id: 'RecapsCuration.errorNetwork',
    defaultMessage: "Your change couldn't be saved. Check your connection and try again.",
  },
});
