import { defineMessages } from '#app/components';

export const messages = defineMessages({
  loading: { id: 'cXTnXf', defaultMessage: 'Loading' },
  wentOffline: { id: 'NCHHsw', defaultMessage: '{channelLogin} went offline' },

  ended: { id: 'Hkfg0a', defaultMessage: 'The broadcast you were watching has ended.' },
  offline: { id: 'Video.offline', defaultMessage: '{channel} is offline.' },
  network: { id: 'Video.network', defaultMessage: 'The connection to the stream was lost.' },
  elsewhere: { id: 'Video.elsewhere', defaultMessage: "This stream isn''t available in your region." },
  refused: { id: 'Video.refused', defaultMessage: "You can''t watch this stream right now." },
  failed: { id: 'Video.failed', defaultMessage: 'Something went wrong with the video.' },
  goBack: { id: 'Video.goBack', defaultMessage: 'Go back' },
  returnHome: { id: 'keDg86', defaultMessage: 'Return to home' },
});
