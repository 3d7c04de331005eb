/*
 * Turns the ad server's untyped JSON into a display bid. Text fields of the wrong type are dropped
 * rather than failing the whole answer, and the app-install fields are read separately so that
 * video bids can use them too.
 */
import { adText, readDisplayAnswer } from '#app/ads/requests';
import { isRecord } from '#app/platform';
import type { SkanMetadata } from '#app/player';
import type { DisplayAdBid } from '../model';

type Answer = Record<string, unknown>;

export const readAppInstallFields = ({ appMetadata: app, skanMetadata }: Answer) => ({
  // The card renders these two, so they must be strings.
  appMetadata: isRecord(app)
    ? { ...app, title: adText(app.title), description: adText(app.description) }
    : undefined,
  // Only the host reads it.
  skanMetadata: isRecord(skanMetadata) ? (skanMetadata as unknown as SkanMetadata) : undefined,
});

export function toDisplayBid(answer: Answer): DisplayAdBid {
  // Names that aren't text are skipped, so [{}, "Lumo"] gives ["Lumo"], and its first name becomes
  // advertiserName.
  const advertisers = Array.isArray(answer.adv)
    ? answer.adv.flatMap((name) => adText(name) ?? [])
    : undefined;
  return {
    ...readDisplayAnswer(answer),
    ...readAppInstallFields(answer),
    ...(answer.programId === null && { programId: null }),
    crid: adText(answer.crid),
    advertiserName: advertisers?.[0],
    advertisers,
    headline: adText(answer.headline),
    subtext: adText(answer.subtext),
    imageUrl: adText(answer.imageUrl),
    isAppAd: answer.isAppAd === true,
  };
}
