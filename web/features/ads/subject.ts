import * as v from 'valibot';
import { parseJson } from '#app/platform';

const text = v.optional(v.string());

const selectionSignals = v.optional(
  v.object({
    isShownBasedOffUserDsaContext: v.optional(v.boolean()),
    isShownBasedOffUserDsaLocation: v.optional(v.boolean()),
    dsaPastActivity: text,
    dsaVersion: v.optional(v.number()),
  }),
);

const subjectSchema = v.object({
  adInput: v.optional(
    v.object({
      adIDValue: text,
      adSessionIDValue: text,
      advertiserIDNS: text,
      campaignIDNS: text,
      creativeIDValue: text,
      slotName: text,
      selectionSignals,
    }),
  ),
  sponsorshipInput: v.optional(
    v.object({
      activationProgressionID: text,
      assetType: text,
      campaignID: text,
      campaignInstanceID: text,
      channel: text,
      selectionSignals,
    }),
  ),
  clientInput: v.object({
    deviceType: text,
    locale: text,
    ttMedium: text,
    sessionIDValue: text,
    channel: text,
    ttContent: text,
    version: text,
  }),
  geoCode: text,
  advertiserName: text,
  /** Who paid, where that isn't the advertiser. */
  payerName: text,
});

/** The ad or sponsorship that the transparency page is about. */
export type DsaSubject = v.InferOutput<typeof subjectSchema>;

/** Reads the subject from the page's fragment. Null when it describes no ad and no sponsorship. */
export function parseDsaSubject(hash: string): DsaSubject | null {
  const json = new URLSearchParams(hash.slice(1)).get('subject') ?? '';
  const { success, output } = v.safeParse(subjectSchema, parseJson(json));
  return success && (output.adInput || output.sponsorshipInput) ? output : null;
}
