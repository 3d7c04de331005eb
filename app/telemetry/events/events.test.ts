/*
 * Calls the tracking functions with one shared mock in place of the analytics client's track, then
 * reads back the event names and properties it received. Since the functions report solely through
 * the mock they are handed, the calls recorded in its call list are the whole result of a test.
 * The expectations concentrate on the borders: empty strings, null, zero, false, and a failure
 * reason that already carries its prefix.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setGeoCountry } from '#app/platform';
import {
  buildCommerceProductFields,
  MobileCommerceSubEvent,
  SubLocation,
  trackMobileCommerceProductError,
  trackMobileCommercePurchaseFailure,
  trackMobileCommerceSession,
  trackMobileCommerceStart,
  trackMobileSubscribeButton,
  trackOneChatHighlightPillAction,
  trackTheatreUiInteraction,
  trackUiInteraction,
} from '.';

const track = vi.fn();
// The mock is shared by the whole module and the tests read its calls by position, so calls left
// over from one test would shift the indexes in the next.
afterEach(() => void track.mockClear());

test('trackUiInteraction and trackTheatreUiInteraction say where an interaction happened', () => {
  trackTheatreUiInteraction(track, { subScreen: 'video_player', itemName: 'hide_controls_button' });
  // An empty cellName has to vanish from the event, while a null interaction has to turn into
  // "tap".
  trackUiInteraction(track, { screenName: 'browse', itemName: 'row', cellName: '', interaction: null });
  expect(track.mock.calls).toEqual([
    [
      'ui_interaction',
      {
        interaction: 'tap',
        screen_name: 'theater_mode',
        sub_screen: 'video_player',
        item_name: 'hide_controls_button',
        location: 'theater_mode#video_player',
      },
    ],
    ['ui_interaction', { interaction: 'tap', screen_name: 'browse', item_name: 'row', location: 'browse' }],
  ]);
});

test('trackMobileSubscribeButton sends known values, including null and false', () => {
  const known = {
    action: 'open_subscribe_menu',
    isSubscribed: false,
    subLocation: SubLocation.Zelvane,
  } as const;
  // Zero and false are real answers and must survive, which a plain truthiness check would
  // prevent. The empty channelLogin says nothing, so its key has to be missing.
  trackMobileSubscribeButton(track, {
    ...known,
    cumulativeTenureMonths: 0,
    hasAurix: false,
    channelLogin: '',
  });
  trackMobileSubscribeButton(track, known);
  const [first, second] = track.mock.calls.map(([, properties]) => properties);
  expect(first).toMatchObject({ cumulative_tenure_months: 0, has_aurix: false, button_cta: '' });
  expect(first).not.toHaveProperty('channel');
  expect(Object.keys(second)).not.toEqual(expect.arrayContaining(['has_aurix']));
});

test('the events of a purchase carry its country, product and failure', () => {
  setGeoCountry('BR');
  // The empty countryCode counts as not given, so the country set above, BR, is expected in the
  // event.
  trackMobileCommerceStart(track, { commerceSessionId: 'c1', countryCode: '' });
  // A price of 499 with exponent 2 is 4.99, expected as 4990000 millionths in raw_price. The
  // current price 4.5 is expected as 450 hundredths.
  const product = buildCommerceProductFields({
    productId: 'p',
    offerID: 'o',
    currency: 'USD',
    rawPricing: { price: 499, exponent: 2 },
    currentPrice: 4.5,
  });
  trackMobileCommerceSession(track, { ...product, subEvent: MobileCommerceSubEvent.LinkoutUrlClick });
  trackMobileCommerceProductError(track, { failureReason: 'timeout' });
  // This reason already starts with the prefix, which must not be added a second time.
  trackMobileCommerceProductError(track, { failureReason: 'product fetch error: timeout' });
  trackMobileCommercePurchaseFailure(track, { classification: 'blocked', failureReason: 'no' });
  // Plain objects inherit a property called "constructor", so this checks that an unknown
  // classification ends as an ordinary purchase_failure.
  trackMobileCommercePurchaseFailure(track, { classification: 'constructor', failureReason: 'no' });
  const sent = track.mock.calls.map(([, properties]) => properties);
  expect(sent).toMatchObject([
    { commerce_session_id: 'c1', sub_event: 'start', country_code: 'BR', is_corvale_ui: false },
    { offer_id: 'o', raw_price: '4990000', display_price: 'USD 4.50', normalized_price: 450 },
    { failure_reason: 'product fetch error: timeout' },
    { failure_reason: 'product fetch error: timeout' },
    { sub_event: 'purchase_blocked', failure_reason: 'purchase failed: no' },
    { sub_event: 'purchase_failure' },
  ]);
  expect(sent[4]).not.toHaveProperty('classification');
});

test('trackOneChatHighlightPillAction names no gifter when there is none', () => {
  trackOneChatHighlightPillAction(track, { action: 'click', chatMode: 'm', eventRefId: 'r', channelId: '1' });
  expect(track).toHaveBeenCalledWith('one_chat_highlight_pill_actions', {
    action: 'click',
    channel_id: '1',
    chat_mode: 'm',
    highlight_event_type: 'gifts',
    event_ref_id: 'r',
    player_size_mode: 'fullscreen',
  });
});
