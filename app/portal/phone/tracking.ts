import type { AnalyticsClient } from '#app/platform';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';

export const VERIFICATION_ITEM = {
  phoneNext: 'phone_next_button',
  phoneCountryPicker: 'phone_country_picker',
  phoneNumberField: 'phone_number_field',
  phoneConfirmSend: 'phone_confirm_send_button',
  phoneConfirmCancel: 'phone_confirm_cancel_button',
  phoneSubmit: 'phone_submit_button',
  phoneResend: 'phone_resend_code_button',
  phoneCodeField: 'phone_verification_field',
  phoneReauthPresented: 'phone_reauth_presented',
  phoneReauthCompleted: 'phone_reauth_completed',
  phoneReauthAborted: 'phone_reauth_aborted',
  emailSubmit: 'email_submit_button',
  emailResend: 'email_resend_code_button',
  emailCodeField: 'email_verification_field',
} as const;

type VerificationItem = (typeof VERIFICATION_ITEM)[keyof typeof VERIFICATION_ITEM];

export type TrackInteraction = (item: VerificationItem, interaction?: string) => void;

export interface TrackedChannel {
  /** The channel's login. */
  channel?: string | null;
  channelID?: string | null;
  /** The screen that the verification was opened from; the theatre if there is none. */
  screenName?: string;
}

/** Tracks which control was used, and never what was typed into it. */
export const makeVerificationTracker =
  (
    track: AnalyticsClient['track'] | undefined,
    { channel, channelID, screenName = THEATRE_SCREEN_NAME }: TrackedChannel,
  ): TrackInteraction =>
  (item, interaction = 'tap') =>
    track?.('ui_interaction', {
      interaction,
      screen_name: screenName,
      sub_screen: 'chat',
      item_name: item,
      location: `${screenName}#chat`,
      ...(channel ? { channel } : null),
      ...(channelID ? { channel_id: channelID } : null),
    });
