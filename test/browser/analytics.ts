import type { Page } from 'playwright-core';
import { leaveAndReturn } from './away';

/**
 * Makes the app upload its queued analytics, as it does when it leaves the foreground. Poll with it: an event can
 * enter the queue after an upload.
 */
export const uploadAnalytics = (page: Page): Promise<void> => leaveAndReturn(page);
