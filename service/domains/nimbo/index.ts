import { sendPage } from '../../http';
import type { Domain } from '../../part';
import { requireUser, type WorldUser } from '../../world';
import { serveCheckout } from '../commerce';
import { OFFER_KINDS, setMember, stateOf, statusOf } from './membership';
import { listingFor, orderOf, productFor } from './sales';

export { nimboSeller } from './sales';

const GUIDE = `<h1>Nimbo</h1><h2 id="benefits">Benefits</h2>
<p>No ads, a chat badge, extra emotes, any name colour, and past broadcasts kept for 60 days.</p>`;

/** The ad-free membership: its offer, its sale in the store and on the website, and who holds it. */
export const nimbo: Domain = {
  title: 'Nimbo',
  resolvers: {
    Query: {
      subscriptionProduct: (_source, { productName }, { world, viewer }) =>
        productName === 'nimbo' ? productFor(world, viewer) : null,
    },
    User: { nimboStatus: (user: WorldUser, _args, { world }) => statusOf(world, user) },
  },
  pages: {
    '/products/nimbo': (page, service) =>
      serveCheckout(page, service, (buyer) => orderOf(listingFor(service.world, 'WEB', buyer), buyer)),
    '/help/s/article/vexora-nimbo-guide': ({ response }) => sendPage(response, 'Nimbo', GUIDE),
  },
  controls: {
    nimbo: {
      about: `Sets the offer (${OFFER_KINDS.join(', ')}). "member" gives or takes the membership of "login" (default: me).`,
      example: { offer: 'trial', member: false },
      run({ offer, member, login = 'me' }, { world }) {
        const user = requireUser(world, login);
        if (offer !== undefined) {
          const kind = OFFER_KINDS.find((one) => one === offer);
          if (!kind) throw new Error(`"offer" is one of ${OFFER_KINDS.join(', ')}.`);
          stateOf(world).offer = kind;
        }
        if (member !== undefined) setMember(user, member === true);
        return statusOf(world, user);
      },
    },
  },
  thingsToTry: [
    {
      title: 'Start a free trial of Nimbo',
      hint: 'Chat settings, your identity, Unlock with Nimbo.',
      channel: 'orla',
      before: [['nimbo', { offer: 'trial', member: false }]],
    },
  ],
};
