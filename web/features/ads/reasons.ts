/*
 * Turns the selection signals of an ad or a sponsorship into translated lines for the modal, in a
 * fixed order: context, location, past activity. The result may be empty, for which the modal has
 * a sentence of its own.
 */
import { formatMessage } from '#web/platform';
import type { DsaContext } from './dsa-context';

const OWNER = { _: 'DsaModal' };

function describePastActivity(activity: string | undefined): string | undefined {
  switch (activity) {
    case 'ORVANE_AND_OTHER':
      return formatMessage('Your past activity on Orvane services and elsewhere', OWNER);
    case 'ORVANE_ONLY':
      return formatMessage('Your past activity on Orvane services', OWNER);
    case 'STORE_ONLY':
      return formatMessage('Your past activity in the Orvane store', OWNER);
    // An activity value that isn't listed gives no line, so a raw code never reaches the viewer.
    default:
      return undefined;
  }
}

/** What an ad or a sponsorship was chosen by, one line each. */
export function describeReasons({ adInput, sponsorshipInput }: DsaContext): string[] {
  // The choice is between the inputs, not their signals: if there is an ad, the sponsorship's
  // signals aren't looked at.
  const signals = (adInput ?? sponsorshipInput)?.selectionSignals;
  // A flag that is false or missing leaves a value that is no string in the array, and the filter
  // drops it.
  return [
    signals?.isShownBasedOffUserDsaContext &&
      formatMessage('The channel and category you are watching', OWNER),
    signals?.isShownBasedOffUserDsaLocation && formatMessage('Your approximate location', OWNER),
    describePastActivity(signals?.dsaPastActivity),
  ].filter((reason) => typeof reason === 'string');
}
