import { send, sendJson } from '../../http';
import type { Domain, Page } from '../../part';
import { perWorld } from '../../world';

const stateOf = perWorld(() => ({ isFilled: false }));

const creative = (
  origin: string,
) => `<a href="${origin}/service" style="display:grid;place-items:center;height:100%;
background:linear-gradient(120deg,#00aa77,#0b5);color:#fff;font:800 24px system-ui;text-decoration:none">Lumo tea. Warm.</a>`;

const serveAd: Page = ({ response, url: { pathname } }, { world, origin }) => {
  if (!stateOf(world).isFilled) return send(response, 204, 'text/plain', '');
  return sendJson(response, {
    adId: `ad-${pathname.split('/').at(-1)}`,
    advertiserName: 'Lumo',
    width: 300,
    height: 250,
    creativeHtml: creative(origin()),
    clickThroughUrl: `${origin()}/service`,
    imp: `${origin()}/ads/seen?what=impression`,
  });
};

/** The feed's ad servers. They have no ad until the control says otherwise. */
export const ads: Domain = {
  title: 'Ads',
  pages: { '/ads/format': serveAd, '/ads/feeds': serveAd },
  controls: {
    ads: {
      about: 'Lets the ad servers fill their slots, or not.',
      example: { on: true },
      run({ on = true }, { world }) {
        stateOf(world).isFilled = String(on) === 'true';
      },
    },
  },
};
