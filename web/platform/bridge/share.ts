import { pageLogger } from '../core';
import { registerPlugin } from './plugin-runtime';

const logger = pageLogger.withCategory('ShareWeb');

const logOnly = (method: string) => async (options: object) => logger.info(method, options);

/** Shares through the app. In a browser each method just logs. */
export const Share = registerPlugin('Share', {
  openNativeShareSheet: logOnly('openNativeShareSheet'),
  openSendViaWhisper: logOnly('openSendViaWhisper'),
  openAddClipToStory: logOnly('openAddClipToStory'),
  downloadFile: logOnly('downloadFile'),
});
