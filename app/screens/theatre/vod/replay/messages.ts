import { defineMessages } from '#app/components';

export const messages = defineMessages({
  line: { id: 'SIqX4d', defaultMessage: '{name}: {message}' },
  options: { id: 'D5mjdW', defaultMessage: 'Message options' },
  empty: { id: 'ChatReplay.empty', defaultMessage: 'Chat replays here as the video plays.' },
  failed: { id: 'ChatReplay.failed', defaultMessage: 'Chat replay could not load. Trying again…' },
  latest: { id: 'ChatReplay.latest', defaultMessage: 'Jump to latest' },
  copy: { id: 'ChatReplay.copy', defaultMessage: 'Copy message' },
  copied: { id: 'ChatReplay.copied', defaultMessage: 'Message copied' },
  copyFailed: { id: 'ChatReplay.copyFailed', defaultMessage: 'Could not copy the message.' },
  report: { id: 'ChatReplay.report', defaultMessage: 'Report {name}' },
  block: { id: 'ChatReplay.block', defaultMessage: 'Block {name}' },
  blockBody: { id: 'ChatReplay.blockBody', defaultMessage: 'You will no longer see messages from {name}.' },
});
