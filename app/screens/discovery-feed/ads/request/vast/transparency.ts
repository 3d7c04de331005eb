/*
 * Gathers the ids, duration and transparency record of one ad into a `DsaVastInfo`. The caller
 * passes the elements that it has already chosen, so these values describe the same creative as
 * the rest of its result. The texts stay as the document wrote them; converting them by platform
 * is left to the code that builds the sheet's input.
 */
import { withoutMissing } from '#app/telemetry';
import type { DsaVastInfo } from '../../model';
import { parseDurationSeconds } from './values';
import { find, findAll, type XmlElement } from './xml';

/**
 * Maps each extension's `Name` to its `Value`. A pair lacking either is skipped, and a repeated
 * name keeps the last value.
 */
function parseCreativeExtensions(creative: XmlElement | undefined): Map<string, string> {
  const extensions = new Map<string, string>();
  for (const extension of findAll(creative, 'CreativeExtensions/CreativeExtension')) {
    const [name, value] = [find(extension, 'Name')?.text, find(extension, 'Value')?.text];
    if (name && value) extensions.set(name, value);
  }
  return extensions;
}

const extensionNodes = (inLine: XmlElement | undefined) => findAll(inLine, 'Extensions/Extension');

function parseTransparencyInfo(info: XmlElement): DsaVastInfo['transparencyInfo'] {
  // Without a `SelectionSignals` element the field is undefined. That differs from an element that
  // is there but lacks some of its texts.
  const signals = find(info, 'SelectionSignals');
  return withoutMissing({
    version: find(info, 'Version')?.text,
    advertiserIdNS: find(info, 'AdvertiserIdNS')?.text,
    campaignIdNS: find(info, 'CampaignIdNS')?.text,
    selectionSignals:
      signals &&
      withoutMissing({
        pastActivity: find(signals, 'PastActivity')?.text,
        context: find(signals, 'Context')?.text,
        location: find(signals, 'Location')?.text,
      }),
  });
}

/** Reads the creative extensions "lineItemId" and "creativeId", and an extension's `TransparencyInfo`. */
export function parseDsaVast(
  ad: XmlElement | undefined,
  inLine: XmlElement | undefined,
  creative: XmlElement | undefined,
  linear: XmlElement | undefined,
): DsaVastInfo | undefined {
  // Only a missing ad gives undefined. An ad without an `InLine` still yields a record with its
  // own id.
  if (!ad) return undefined;
  const extensions = parseCreativeExtensions(creative);
  // Searches all extensions in document order and takes the first match, so extensions of other
  // kinds may come before it.
  const [info] = extensionNodes(inLine).flatMap((extension) => findAll(extension, 'TransparencyInfo'));
  // The duration has no default here: it stays undefined where `parseVast` would report 30
  // seconds.
  return withoutMissing({
    adElementId: ad.attributes.id,
    creativeElementId: creative?.attributes.id,
    lineItemId: extensions.get('lineItemId'),
    creativeExtensionId: extensions.get('creativeId'),
    adDurationSeconds: parseDurationSeconds(find(linear, 'Duration')?.text),
    transparencyInfo: info && parseTransparencyInfo(info),
  });
}
