/*
 * Serves the pages and payment scripts under /wv/, and lets controls make them fail. The
 * portal-fault control queues a fault in the world's state, and servePortalPage takes it out on
 * the first matching request. Without one that ends the request, it answers with a script, or with
 * the template filled with settings and feature flags. Settings from the set-page-settings control
 * are kept in the same state and apply from the next load.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { send } from '../../http';
import type { Domain, Page, ServiceContext } from '../../part';
import { perWorld } from '../../world';
import { fillDocument } from './document';
import { PAYMENT_SCRIPTS } from './scripts';

interface PortalFault {
  /** The path that fails, with those below it. */
  path: string;
  /**
   * The HTTP status to answer with. It takes precedence over a cut.
   */
  status?: number;
  cut?: boolean;
  /**
   * Milliseconds to wait. It combines with the others: delay 500 with status 503 waits first, then
   * fails.
   */
  delay?: number;
}

/**
 * Shared by the controls, which write it, and servePortalPage, which reads it and removes used
 * faults.
 */
const stateOf = perWorld(() => ({ faults: [] as PortalFault[], settings: {} as Record<string, unknown> }));

function settingsOf({ world, domains, origin }: ServiceContext): Record<string, unknown> {
  // Builds a new object, which Object.assign may then fill without changing the stored settings.
  const scripts = Object.fromEntries(PAYMENT_SCRIPTS.map(({ setting, path }) => [setting, origin() + path]));
  const presets = world.isLively ? domains.map(({ pageSettings }) => pageSettings) : [];
  // Later sources win: script addresses, then the domains' presets in a lively world, then what
  // the control has set. Domains without pageSettings add nothing.
  return Object.assign(scripts, ...presets, stateOf(world).settings);
}

/** Browsers repeat a request whose connection was cut, so a cut happens after the headers. */
const servePortalPage: Page = async ({ response, url }, service) => {
  const { world, origin, portalDocument } = service;
  const { faults } = stateOf(world);
  // Matches by prefix and in the order of adding, so a fault for /wv/ hits whichever page or
  // script is asked for next.
  const index = faults.findIndex(({ path }) => url.pathname.startsWith(path));
  // Removed before any waiting, so a second request that arrives during a delay does not meet the
  // same fault.
  const [fault] = index < 0 ? [] : faults.splice(index, 1);
  if (fault?.delay) await wait(fault.delay);
  if (fault?.status) return send(response, fault.status, 'text/plain', 'The page failed.');
  if (fault?.cut) {
    response
      .writeHead(200, { 'Content-Type': 'text/html' })
      .write('<!doctype html>', () => response.destroy());
    return true;
  }
  // Comes after the faults, so that scripts can fail too, and before the template check, so that
  // they are served even without a template.
  const script = PAYMENT_SCRIPTS.find(({ path }) => path === url.pathname);
  if (script) return send(response, 200, 'text/javascript', script.source);
  if (!portalDocument) return false;

  // If the flag request is answered with an error status, the page gets null as its experiments
  // and still loads.
  const flags = await fetch(`${origin()}/eppo/api/flag-config/v1/config`);
  const values = {
    origin: origin(),
    settings: settingsOf(service),
    experiments: flags.ok ? await flags.json() : null,
  };
  // The browser's web view is a frame of our own. Another site's could lead a signed-in viewer to press something.
  response.setHeader('Content-Security-Policy', "frame-ancestors 'self'");
  return send(response, 200, 'text/html; charset=utf-8', fillDocument(portalDocument(), values));
};

/** The serving layer of the pages under /wv/. */
export const portals: Domain = {
  title: 'Web pages',
  pages: { '/wv/': servePortalPage },
  thingsToTry: [
    {
      title: "The web pages' design system",
      hint: 'Every component, working. Not in a release build.',
      path: '/wv/dev-only-page?theme=dark',
    },
    {
      title: "The web pages' chat pieces",
      hint: 'On /service, `perform` a poll in orla and `play` "call-started".',
      path: '/wv/dev-only-page?scene=chat',
    },
    {
      title: "The web pages' purchase pieces",
      hint: 'A plain tab has no app store; /test/stage/portal.html?store=android simulates one.',
      path: '/wv/dev-only-page?scene=commerce',
    },
    {
      title: 'A payment script that fails to load',
      hint: 'Tap "Load the script" twice: the first load fails.',
      path: '/wv/dev-only-page?scene=commerce',
      before: [['portal-fault', { path: '/wv/scripts/card-payments.js', status: 503 }]],
    },
  ],
  resolvers: {
    RequestInfo: {
      countryCode: ({ countryCodeAlpha2 }) => countryCodeAlpha2,
      ipAddress: () => '127.0.0.1',
    },
  },
  controls: {
    'portal-fault': {
      about:
        'Makes the next load of a page under /wv/ fail or wait: status, cut (the connection), or delay (ms).',
      example: { path: '/wv/report', status: 503 },
      run({ path = '/wv/', status, cut, delay }, { world }) {
        // An empty fault would use up a request without any effect.
        if (!status && !cut && !delay) throw new Error('Give a status, cut or delay');
        // An omitted status or delay becomes NaN, which is falsy, so servePortalPage skips it like
        // a missing one.
        const fault = { path: String(path), status: Number(status), cut: Boolean(cut), delay: Number(delay) };
        stateOf(world).faults.push(fault);
      },
    },
    'set-page-settings': {
      about: 'Sets dynamic settings of the pages under /wv/. A page reads them when it loads.',
      example: { use_intersection: true },
      // Merges into the earlier settings: keys that are not named keep their values.
      run: (settings, { world }) => Object.assign(stateOf(world).settings, settings),
    },
  },
};
