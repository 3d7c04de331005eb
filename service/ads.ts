import { send, sendJson } from './http';
import type { CreateServicePart } from './part';

const creative = (
  origin: string,
) => `<a href="${origin}/service" style="display:grid;place-items:center;height:100%;
background:linear-gradient(120deg,#00aa77,#0b5);color:#fff;font:800 24px system-ui;text-decoration:none">Lumo tea. Warm.</a>`;

/** The ad servers. They have no ad, until the control says otherwise. */
export const createAdsPart: CreateServicePart = ({ origin }) => {
  let isFilled = false;
  return {
    handle(_request, response, { pathname }) {
      if (!['/ads', '/ads/format', '/ads/feeds'].includes(pathname)) return false;
      if (!isFilled) return send(response, 204, 'text/plain', '');
      const [width, height] = pathname === '/ads' ? [970, 120] : [300, 250];
      return sendJson(response, {
        adId: `ad-${pathname.split('/').at(-1)}`,
        advertiserName: 'Lumo',
        width,
        height,
        creativeHtml: creative(origin()),
        clickThroughUrl: `${origin()}/service`,
        imp: `${origin()}/ads/seen?what=impression`,
      });
    },
    control: {
      ads: ({ on = true }) => {
        isFilled = String(on) === 'true';
      },
    },
    samples: { ads: { on: true } },
  };
};
