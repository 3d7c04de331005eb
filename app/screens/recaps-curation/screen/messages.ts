import { defineMessages } from '#app/components';

export const messages = defineMessages({
  add: { id: 'Mcjiwn', defaultMessage: 'Add Clip to Recap' },
  remove: { id: 'sryDxU', defaultMessage: 'Remove Clip from Recap' },
  added: { id: '1uoM2u', defaultMessage: 'Added to Recap' },
  removed: { id: 'HmPwsZ', defaultMessage: 'Removed from Recap' },
  title: { id: 'HD7ikh', defaultMessage: 'Recap this stream' },
  close: {
    id: 'bgbvTI',
    defaultMessage: 'Close recap editor',
    description: 'Closes the empty recaps editor',
  },
  done: {
    id: 'p9aVT8',
    defaultMessage: 'Done editing recap',
    description: 'Navigates to the recap confirmation screen',
  },
  saving: { id: 'y1uDv+', defaultMessage: 'Saving Recap changes' },
  loading: { id: '8qaNnP', defaultMessage: 'Loading Recap' },
  loadFailed: { id: '/wwh60', defaultMessage: 'Something went wrong when loading this Recap' },
  loadFailedDetail: { id: '1do77t', defaultMessage: 'ZEVRA: {message}' },
  retry: { id: 'rShXaF', defaultMessage: 'Retry' },
  signedOut: { id: 'RecapsCuration.signedOut', defaultMessage: 'Log in to edit this Recap.' },
  logIn: { id: 'RecapsCuration.logIn', defaultMessage: 'Log in' },
  noClips: {
    id: 't1BHwm',
    defaultMessage:
      'There are no available clips. New clips that you create from this stream will appear here.',
  },
  showAll: { id: 'I29U4K', defaultMessage: 'Show All Clips' },
  renderDone: { id: 'Y8tDdW', defaultMessage: 'Edits saved to "{clipTitle}"' },
  renderTimedOut: { id: 'QDBo9y', defaultMessage: 'Clip rendering timed out. It may still be processing.' },
  renderFailed: { id: '7LoUJ3', defaultMessage: 'Failed to render clip. Please try editing again.' },
  createClips: { id: 'RecapsCuration.createClips', defaultMessage: 'Create Clips' },
  noRecording: {
    id: 'RecapsCuration.noRecording',
    defaultMessage: 'There is no recording of this stream to clip from.',
  },
  introTitle: { id: 'RecapsCuration.introTitle', defaultMessage: 'Your stream, in its best moments' },
  introBody: {
    id: 'RecapsCuration.introBody',
    defaultMessage:
      'Swipe through the clips and add up to {max, number} to your Recap. Tap the stack to see what you picked.',
  },
  introDismiss: { id: 'RecapsCuration.introDismiss', defaultMessage: 'Dismiss introduction' },
});
