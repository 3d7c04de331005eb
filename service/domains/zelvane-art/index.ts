/*
 * Serves the chest and gift drawings and two help articles as pages, and offers the conductor's
 * badge as a picture. Two helpers take the content once and return the handler that sends it for a
 * request.
 */
import { send, sendPage } from '../../http';
import type { Domain, Page } from '../../part';
import { CHEST, conductorBadge, GIFT } from './drawings';

/**
 * The view box stays at 56 units, so a size of 112 shows the same drawing twice as large. The
 * content type says SVG, whatever the extension in the path.
 */
const image =
  (body: string, size: number): Page =>
  ({ response }) =>
    send(
      response,
      200,
      'image/svg+xml',
      `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 56 56">${body}</svg>`,
    );

const article =
  (title: string, text: string): Page =>
  ({ response }) =>
    sendPage(response, title, `<p>${text}</p>`);

export const zelvaneArt: Domain = {
  title: 'Zelvane art',
  pictures: { conductor: conductorBadge },
  pages: {
    '/static-alert-asset/v1/zelvane_chest_2x.png': image(CHEST, 56),
    '/static-alert-asset/v1/zelvane_chest_4x.png': image(CHEST, 112),
    '/zelvane/gift.png': image(GIFT, 112),
    '/help/s/article/zelvane-guide': article(
      'Zelvane guide',
      'Subs, gifts and Zibs fill a level before the clock runs out. Each level resets the clock, and unlocks better emotes for those who took part.',
    ),
    '/help/s/article/shared-zelvane': article(
      'Shared Zelvane',
      'The channels of a shared chat fill one train together. After each level the card shows their shares.',
    ),
  },
};
