import type { Page, Response } from 'playwright-core';

/** Waits for the response to a GraphQL operation. Call it before what sends the request. */
export const responseTo = (page: Page, operation: string): Promise<Response> =>
  page.waitForResponse((response) => Boolean(response.request().postData()?.includes(operation)));
