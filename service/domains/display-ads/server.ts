/*
 * Answers a display ad request with JSON for one ad or, on demand, with an empty, unreadable or
 * slow response. The query is recorded first and checked for its keys; only then is the decision
 * token decoded and the world's planned fault used up. A fault or the viewer's `hasNimbo` flag can
 * end the request before an advertiser is chosen. What remains picks a brand by sequence number
 * and hands it, with the format, to the builder of the creative's HTML.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { send, sendJson } from '../../http';
import type { Page } from '../../part';
import { addRecord } from '../../records';
import { perWorld } from '../../world';
import { ADVERTISERS, transparencyInfoOf } from '../ad-transparency';
import { CREATIVES, type Creative, type Format, SIZES } from './creatives';
import { asTestAd, isTestRequest } from './test-ads';

export const FAULTS = ['no-fill', 'junk', 'late'] as const;

/** What an opportunity's decision token holds. Without a format the orientation decides. */
export interface Decision {
  format?: Format;
  creative?: Creative;
  fault?: (typeof FAULTS)[number];
}

/** A fault for the next request, whatever its decision token says. */
export const plannedFaultOf = perWorld((): Pick<Decision, 'fault'> => ({}));

const FIXED_KEYS =
  'mafs ulang chanid chan chantype dorien vtype bp dur pbid cb dcat did sid tcor pid uid plat dplat dt bndl lmt dnt clientapp os osv sdkv dmk dmdl mseq sdaseq'.split(
    ' ',
  );

/** The delay of a late response, longer than the app waits. */
const LATE_MS = 9000;

export const writeDecision = (decision: Decision): string =>
  Buffer.from(JSON.stringify(decision)).toString('base64url');

/** Reads a decision token. Tokens from elsewhere, such as the developer tools', decide nothing. */
function readDecision(token: string): Decision {
  try {
    // The spread turns a token that holds a bare `null` into an empty object, which the caller can
    // destructure.
    return { ...JSON.parse(Buffer.from(token, 'base64url').toString()) };
  } catch {
    return {};
  }
}

export const serveDisplayAd: Page = async ({ response, url: { searchParams: query } }, { world, origin }) => {
  addRecord(world, 'ad', 'request /ads', Object.fromEntries(query));
  // Presence is enough here: a key with an empty value passes.
  const missing = FIXED_KEYS.filter((key) => !query.has(key));
  if (missing.length > 0) return sendJson(response, { error: `Missing keys: ${missing.join(', ')}` }, 400);
  const decision = readDecision(query.get('mafs') ?? '');
  const planned = plannedFaultOf(world);
  const { creative = 'link', fault = planned.fault } = decision;
  // A planned fault lasts for one request. It is cleared even when the token brought its own
  // fault, which takes precedence, but a request refused with 400 above leaves it in place.
  planned.fault = undefined;
  const isTest = isTestRequest(query);
  const format = decision.format ?? (query.get('dorien') === 'LANDSCAPE' ? 'leftThird' : 'lowerThird');
  if (fault === 'no-fill' || (!isTest && world.users.get(query.get('uid') ?? '')?.hasNimbo))
    return send(response, 204, 'text/plain', '');
  if (fault === 'junk') return send(response, 200, 'text/html', '<h1>Back soon');
  // `ref: false` keeps the pending wait from holding the process open. Afterwards the request goes
  // on to a normal answer.
  if (fault === 'late') await wait(LATE_MS, undefined, { ref: false });

  // Consecutive sequence numbers alternate between two advertisers: 1 gives index 0, 2 gives index
  // 1.
  const advertiser = ADVERTISERS[Number(query.get('sdaseq')) % 2 === 0 ? 1 : 0];
  const brand = isTest ? asTestAd(advertiser) : advertiser;
  const { id } = brand;
  const page = `${origin()}/advertiser?id=${id}`;
  const beacon = (what: string) => `${origin()}/ads/seen?what=${what}&ad=display-${id}`;
  const [width, height] = SIZES[format];
  return sendJson(response, {
    format,
    adId: `display-${id}`,
    creativeCfId: `${id}-${format}`,
    programId: '12',
    advertiserName: brand.name,
    width,
    height,
    creativeHtml: CREATIVES[creative]({ format, brand, page, beacon }),
    clickThroughUrl: page,
    imp: beacon('impression'),
    transparencyInfo: transparencyInfoOf(id),
  });
};
