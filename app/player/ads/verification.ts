/*
 * Turns the base64 verification record of an ad into scripts to load and URLs to ping for scripts
 * that can't run. parseAdVerifications skips vendors that aren't allowed. An entry with a loadable
 * script goes through toOmsdkVerificationResource, which decides between the script's own address
 * and the proxy; a refused entry has its tracking URLs filled with the reason code.
 */
import { endpoints, isWebUrl } from '#app/platform';
import { asRecords, asText, parseBase64Record } from './records';

/** A script that measures whether an ad was seen. */
export interface OmsdkVerificationResource {
  vendor: string;
  scriptUrl: string;
  parameters: string;
}

export interface AdVerifications {
  resources?: OmsdkVerificationResource[];
  /** URLs to ping when the vendor's script can't run. */
  notExecutedUrls?: string[];
}

/** VAST's codes for why a script didn't run: 2 for "not supported", 3 for "failed to load". */
export type NotExecutedReason = '2' | '3';

/** The vendors whose scripts may run. */
const ALLOWED_VENDORS = new Set(['ias']);
const PROXY_PATH = '/r/s/j';
/**
 * Captures the two path segments before skeleton.js and the query without its fragment, from which
 * the script's path is rebuilt for the proxy.
 */
const IAS_SCRIPT = /^https?:\/\/[^/?#]+\/rjss\/st\/([^/?#]+)\/([^/?#]+)\/skeleton\.js(\?[^#]*)?/i;

const proxyHost = () => new URL(endpoints().site).host;

/** Scripts on our own hosts are loaded from there; all others come through our proxy. */
const isOwnHost = (host: string) =>
  [endpoints().ads, endpoints().staticAssets].some((address) => new URL(address).host === host.toLowerCase());

export const isAllowedOmsdkVendor = (vendor: string): boolean => ALLOWED_VENDORS.has(vendor.toLowerCase());

export const isLoadableVerificationUrl = (url: string | null | undefined): url is string =>
  /^https:\/\/[^/?#\s]+/i.test(url ?? '');

/**
 * Replaces the plain and the percent-encoded marker, in upper or lower case, since a URL may
 * arrive already encoded.
 */
export const fillVerificationNotExecutedUrls = (
  urls: readonly string[],
  reason: NotExecutedReason,
): string[] => urls.map((url) => url.replace(/\[REASON\]|%5BREASON%5D/gi, reason));

export function toOmsdkVerificationResource(
  vendor: string,
  scriptUrl: string,
  parameters: string,
): OmsdkVerificationResource {
  const own = vendor.toLowerCase() === 'ias' ? IAS_SCRIPT.exec(scriptUrl) : null;
  if (own) {
    const [, first, second, query = ''] = own;
    // The value stays encoded as it came. An empty xsId is still passed on; only a missing one is
    // left out.
    const xsId = /[?&]xsId=([^&]*)/.exec(query)?.[1];
    const config = `/rjss/st/${first}/${second}/skeleton.js?iasProxyPartnerId=1`;
    return {
      vendor,
      scriptUrl: `https://${proxyHost()}${PROXY_PATH}/ias.js`,
      parameters: JSON.stringify({
        config: xsId === undefined ? config : `${config}&xsId=${xsId}`,
        host: `${proxyHost()}${PROXY_PATH}`,
      }),
    };
  }
  // A script on another host keeps just what follows the host: "/a.js?b=1" is appended to the
  // proxy's path. Text that isn't a web URL yields no host and passes unchanged.
  const [, host, rest] = /^https?:\/\/([^/?#]+)(.*)$/is.exec(scriptUrl) ?? [];
  const isDirect = host === undefined || isOwnHost(host);
  return {
    vendor,
    scriptUrl: isDirect ? scriptUrl : `https://${proxyHost()}${PROXY_PATH}${rest}`,
    parameters,
  };
}

/** Reads the base64 text of an ad's verifications; a broken one has none. */
export function parseAdVerifications(base64: string): AdVerifications {
  const { Verifications, Verification } = parseBase64Record(base64) ?? {};
  const resources: OmsdkVerificationResource[] = [];
  const notExecutedUrls: string[] = [];
  // A Verifications list wins even when it is empty. Verification is read otherwise, and gives no
  // entries unless it is a list too.
  for (const entry of asRecords(Array.isArray(Verifications) ? Verifications : Verification)) {
    const vendor = asText(entry.vendor);
    if (!isAllowedOmsdkVendor(vendor)) continue;
    const refuse = (reason: NotExecutedReason) => {
      const urls = asRecords(entry.TrackingEvents)
        .filter((event) => asText(event.Event).toLowerCase() === 'verificationnotexecuted')
        .map((event) => asText(event.URI))
        .filter(isWebUrl);
      notExecutedUrls.push(...fillVerificationNotExecutedUrls(urls, reason));
    };
    const [script] = asRecords(entry.JavaScriptResource);
    const url = asText(script?.URI);
    // This check comes first, so an entry without a script is refused with 2, not 3.
    if (script?.browserOptional !== true && script?.browserOptional !== 'true') refuse('2');
    else if (!isLoadableVerificationUrl(url)) refuse('3');
    else resources.push(toOmsdkVerificationResource(vendor, url, asText(entry.VerificationParameters)));
  }
  return {
    ...(resources.length > 0 && { resources }),
    ...(notExecutedUrls.length > 0 && { notExecutedUrls }),
  };
}
