import type { Page, Response } from 'playwright-core';
import type { Service } from '../../service';

/** Waits for the response to a GraphQL operation. Call it before what sends the request. */
export const responseTo = (page: Page, operation: string): Promise<Response> =>
  page.waitForResponse((response) => Boolean(response.request().postData()?.includes(operation)));

/**
 * The next request for an operation fails. The client would repeat it after some seconds, and take the retry button away, so
 * the service asks it to wait.
 */
export const failUntilRetried = ({ service }: { service: Service }, operation: string) =>
  service.control('next-answer', { operation, error: 'service error', retryAfter: 600 });
