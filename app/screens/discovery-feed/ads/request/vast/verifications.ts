/*
 * Sorts an ad's verification nodes into scripts to load and URLs to call because a script can't be
 * run. `parseVerification` decides for one node, and `parseAdVerifications` flattens the outcomes
 * into two lists. Both lists can be filled for the same ad, since each node is judged by itself.
 */
import {
  fillVerificationNotExecutedUrls,
  isAllowedOmsdkVendor,
  isLoadableVerificationUrl,
  type OmsdkVerificationResource,
  toOmsdkVerificationResource,
} from '#app/player';
import type { ParsedVast } from '../../model';
import { isWebUrl, unlessEmpty } from './values';
import { find, findAll, type XmlElement } from './xml';

/**
 * At most one of the two is set. Neither is set for a vendor that isn't allowed.
 */
interface Verification {
  resource?: OmsdkVerificationResource;
  notExecutedUrls?: string[];
}

/** VAST 4 lists verifications in the ad itself, earlier versions in an extension. */
const collectVerificationNodes = (inLine: XmlElement | undefined) => [
  ...findAll(inLine, 'AdVerifications/Verification'),
  ...findAll(inLine, 'Extensions/Extension/AdVerifications/Verification'),
];

function parseVerification(node: XmlElement): Verification {
  const { vendor } = node.attributes;
  // Such a node is dropped silently: its not-executed URLs aren't reported either.
  if (!vendor || !isAllowedOmsdkVendor(vendor)) return {};
  // Read before the script is looked up because both failure returns below need these URLs. The
  // event name is compared without regard to case, unlike the playback events in `parseVast`.
  const urls = findAll(node, 'TrackingEvents/Tracking')
    .filter(({ attributes }) => attributes.event?.toLowerCase() === 'verificationnotexecuted')
    .map(({ text }) => text)
    .filter(isWebUrl);
  // The attribute must be exactly "true". The first such script decides, even if its URL turns out
  // not to be loadable and a later one would be.
  const script = findAll(node, 'JavaScriptResource').find(
    ({ attributes }) => attributes.browserOptional === 'true',
  );
  if (!script) return { notExecutedUrls: fillVerificationNotExecutedUrls(urls, '2') };
  if (!isLoadableVerificationUrl(script.text)) {
    return { notExecutedUrls: fillVerificationNotExecutedUrls(urls, '3') };
  }
  // Parameters are optional: without them the resource is built with an empty string.
  const parameters = find(node, 'VerificationParameters')?.text ?? '';
  return { resource: toOmsdkVerificationResource(vendor, script.text, parameters) };
}

export function parseAdVerifications(
  inLine: XmlElement | undefined,
): Pick<ParsedVast, 'verificationResources' | 'verificationNotExecutedUrls'> {
  // Nodes in the ad itself come before those in extensions. They aren't compared, so a
  // verification listed in both places appears twice.
  const verifications = collectVerificationNodes(inLine).map(parseVerification);
  return {
    verificationResources: unlessEmpty(verifications.flatMap(({ resource }) => resource ?? [])),
    verificationNotExecutedUrls: unlessEmpty(verifications.flatMap((each) => each.notExecutedUrls ?? [])),
  };
}
