/*
 * Requests the headliner through the shared exchange, which does the fetching, the tracking and
 * the failure handling, and reads even an answer that holds VAST as a display bid.
 */
import { buildAdRequestProps, type DisplayAdBid, HEADLINER_FORMAT, HEADLINER_PLACEMENT } from '../model';
import { toDisplayBid } from './display-bid';
import { type ExchangeOptions, exchangeWithAdServer } from './exchange';

interface HeadlinerRequest extends ExchangeOptions {
  url: string;
  adSessionId: string;
}

/** Requests the headliner, which is always a display ad. Never rejects. */
export const requestHeadlinerAd = ({ adSessionId, ...request }: HeadlinerRequest) =>
  exchangeWithAdServer<DisplayAdBid>({
    ...request,
    requestProps: buildAdRequestProps({
      formatName: HEADLINER_FORMAT,
      adType: HEADLINER_PLACEMENT,
      adSessionId,
    }),
    async read(response) {
      // The exchange turns null into a tracked failure that names the content type.
      if (response.contentType !== 'application/json') return null;
      // Neither the tracking nor the caller gets these two fields.
      const { crid: _, skanMetadata: __, ...bid } = toDisplayBid(await response.json());
      response.trackDisplayBid(bid);
      return { success: true, bid };
    },
  });
