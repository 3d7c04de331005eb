import { defineMessages } from '#app/components';

export const messages = defineMessages({
  unavailable: { id: 'GifPicker.unavailable', defaultMessage: 'GIFs are currently unavailable' },
  tryLater: { id: 'GifPicker.tryLater', defaultMessage: 'Try again in a moment.' },
  cooldown: { id: 'GifPicker.cooldown', defaultMessage: 'Cooldown: You can send another GIF in {seconds}s' },
  sendFailed: { id: 'GifPicker.sendFailed', defaultMessage: 'Your GIF wasn’t sent.' },
  notConfirmed: {
    id: 'GifPicker.notConfirmed',
    defaultMessage: 'Your GIF may have been sent. Look for it in chat before you send it again.',
  },
  sending: { id: 'GifPicker.sending', defaultMessage: 'Sending' },
  search: { id: 'GifPicker.search', defaultMessage: 'Search GIFs' },
  untitled: { id: 'GifPicker.untitled', defaultMessage: 'GIF' },
  noResults: { id: 'GifPicker.noResults', defaultMessage: 'No GIFs found.' },
  loadFailed: { id: 'GifPicker.loadFailed', defaultMessage: "GIFs didn't load" },
});
