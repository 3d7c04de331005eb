import { useEffect } from 'react';
import type { CalloutEvent } from '#app/callouts';
import {
  CHAT_PROMPT_ART_SIZE,
  ChatPromptCalloutCopy,
  ChatPromptCard,
  type ChatPromptCardPage,
} from '#app/callouts/prompt';
import { noop } from '#app/platform';
import { HaltIllustration } from '../../gates';
import { ArmoredKnightIllustration } from './armored-knight';
import type { CalloutBodyProps } from './kind';

const ART = {
  'armored-knight': <ArmoredKnightIllustration size={CHAT_PROMPT_ART_SIZE} />,
  halt: <HaltIllustration width={CHAT_PROMPT_ART_SIZE} />,
};

const chatPromptEventPages = ({ pages }: CalloutEvent<'chat-prompt'>): ChatPromptCardPage[] =>
  pages.map(({ heading, subheading, bannerPosition, bannerColor, art, primaryAction, secondaryAction }) => ({
    announcement: heading,
    body: (
      <ChatPromptCalloutCopy
        heading={heading}
        subheading={subheading}
        align={bannerPosition === 'side' ? 'start' : 'center'}
      />
    ),
    bannerArt: art && ART[art],
    bannerPosition,
    ...(bannerColor && { bannerBackgroundColor: bannerColor }),
    primaryCTA: { ...primaryAction, callback: noop },
    ...(secondaryAction && { secondaryCTA: { ...secondaryAction, callback: noop } }),
  }));

export function ChatPromptCallout({ event, act, onClose, onTimeout }: CalloutBodyProps<'chat-prompt'>) {
  const { durationSeconds, pages } = event;
  // A prompt without pages has no close control, and would block the queue.
  useEffect(() => {
    if (pages.length === 0) act(noop);
  }, [pages, act]);
  return (
    <ChatPromptCard
      pages={chatPromptEventPages(event)}
      onClose={onClose}
      progressBar={durationSeconds === undefined ? undefined : { durationSeconds, onTimeout }}
    />
  );
}
