import type { ComponentType } from 'react';
import type { IntlShape } from 'react-intl';
import type { CalloutEvent, CalloutRuntime, CalloutType, PrivateCalloutClickType } from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import type { CalloutRendererContext } from '#app/chat-lines';
import { defineMessages, type ThemeName } from '#app/components';
import type { Channel } from '#app/theatre-session';

export const sharedMessages = defineMessages({
  share: { id: 'Callout.share', defaultMessage: 'Share' },
  open: { id: 'Callout.open', defaultMessage: 'Open' },
});

/** The props of every built-in body. Only the first call that closes a callout has an effect. */
export interface CalloutBodyProps<Type extends CalloutType> extends CalloutRendererContext {
  event: CalloutEvent<Type>;
  /** For the callout's button: closes it without an echo, tracks the click and calls `run`. */
  act(run: () => void, clickType?: PrivateCalloutClickType): void;
}

export interface EchoContext {
  intl: IntlShape;
  channel: Pick<Channel, 'login' | 'displayName'>;
  theme: ThemeName;
  runtime: CalloutRuntime;
}

export interface CalloutKind<Type extends CalloutType> {
  Body: ComponentType<CalloutBodyProps<Type>>;
  /** The line that stays in chat when the callout is closed or times out. */
  echo?(event: CalloutEvent<Type>, context: EchoContext): InlineCalloutEcho | null;
  /** Whether the callout offers an action. Default: true. */
  hasCta?(event: CalloutEvent<Type>): boolean;
}

/** The fields that every echo has. It is a local line: the chat store gives it a key. */
export const echoBase = ({ channel }: EchoContext) =>
  ({ type: 'inlineprivatecallout', id: '', vmxSentTs: 0, channel: channel.login.toLowerCase() }) as const;
