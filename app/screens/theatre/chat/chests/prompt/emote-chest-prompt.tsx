/*
 * Shows one chest offer as a card: a chest page with an open button, replaced by the reveal pages
 * once the chests are open. A tap sets `isOpened` in the prompt's store, which starts the chest
 * art, while the `open` function from the chest store fetches the contents. The reveal waits for
 * both, and a failure brings the button back or closes the prompt. Steps go to the funnel along
 * the way, and the dismissal hook must hear of a button's action before the card closes.
 */
import { useContext, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { useStore } from 'zustand';
import { type CalloutEvent, PrivateCalloutVisibilityContext, useCalloutRuntime } from '#app/callouts';
import {
  CHAT_PROMPT_ART_SIZE,
  ChatPromptCalloutCopy,
  ChatPromptCard,
  type ChatPromptCardPage,
} from '#app/callouts/prompt';
import { CoreImage, defineMessages, useSnackbar } from '#app/components';
import {
  EmoteChestFunnelAction as Action,
  buildClaimedEmoteSummary,
  type ChestOpenResult,
  chestArtArrangementFor,
  chestArtLookFor,
  chestSessionMetaFrom,
  emoteChestHeading,
  OpenChestsRefused,
  openChestStillStyle,
  openChestStillURL,
  EmoteChestFunnelStep as Step,
  totalChests,
  trackEmoteChestFunnel,
  useShareChestResults,
} from '#app/emotes/chests';
import { ChestArt } from '#app/emotes/chests/art';
import { useTrack } from '#app/platform';
import type { ChestOpenEvent } from '#app/pubsub';
import { useMaybeTheatreStoreApi } from '#app/theatre-session';
import { ChestResultsTimeout } from '../opening';
import { chestPromptStoreOf } from '../prompt-state';
import { useChestSelector, useChestStoreApi } from '../store';
import { useChestDismissTracking } from './dismiss-tracking';
import { buildRevealPages } from './reveal-pages';

const messages = defineMessages({
  open: { id: 'EmoteChestPrompt.open', defaultMessage: 'Open' },
  opening: { id: 'EmoteChestPrompt.opening', defaultMessage: 'Opening…' },
  refused: { id: 'EmoteChestPrompt.refused', defaultMessage: "These chests can't be opened right now." },
  gone: { id: 'EmoteChestPrompt.gone', defaultMessage: 'You have already opened these chests.' },
  failed: { id: 'EmoteChestPrompt.failed', defaultMessage: "Couldn't open your chests. Try again." },
  late: {
    id: 'EmoteChestPrompt.late',
    defaultMessage: 'This is taking longer than usual. Any new emotes will appear in your emote picker.',
  },
});

/**
 * The timeout is told apart first because its opening may still have worked: the text promises
 * late emotes instead of asking for another try.
 */
function failureMessage(error: unknown) {
  if (error instanceof ChestResultsTimeout) return messages.late;
  return error instanceof OpenChestsRefused ? messages.refused : messages.failed;
}

interface EmoteChestPromptProps {
  event: CalloutEvent<'emote-levels-prompt'>;
  onClose(): void;
  onTimeout(): void;
}

/** Offers to open emote chests, then reveals their emotes page by page. */
export function EmoteChestPrompt({ event, onClose, onTimeout }: EmoteChestPromptProps) {
  const { channelID, counts, durationSeconds } = event;
  const intl = useIntl();
  const track = useTrack();
  const { addSnackbar } = useSnackbar();
  const { shareChestResults } = useShareChestResults();
  const theatre = useMaybeTheatreStoreApi();
  const chests = useChestStoreApi();
  // Results don't name their opening, so one opening must end before the next starts.
  const isBusy = useChestSelector((state) => state.openInProgress);
  const isVisible = useContext(PrivateCalloutVisibilityContext);
  const runtime = useCalloutRuntime();
  const prompt = chestPromptStoreOf(runtime);
  const { isOpened, hasAnimated, contents, ownedBefore } = useStore(prompt);
  // The contents and the end of the animation can come in either order. Until both are there this
  // stays null and the chest page stays up.
  const revealed = hasAnimated ? contents : null;

  const session = { channelID, chestOpenSessionID: runtime.sid, meta: chestSessionMetaFrom(counts) };
  function trackStep(step: Step, action: Action, result?: ChestOpenResult): void {
    const emote = result && { emoteID: result.emoteID, emoteCode: result.token };
    trackEmoteChestFunnel(track, session, step, action, emote);
  }
  // Without a dependency list this runs after every render, so `runtime.mark` decides whether an
  // impression is sent. A hidden prompt returns before marking, which leaves its impression for
  // when it becomes visible. An opening without results reports its reveal with no emote.
  useEffect(() => {
    if (!isVisible) return;
    if (runtime.mark('emoteChestFunnelImpressionFired')) trackStep(Step.OpenPrompt, Action.Impression);
    if (revealed && runtime.mark('emoteChestRevealFired'))
      trackStep(Step.Reveal, Action.Impression, revealed.results[0]);
  });
  const { markCtaInitiated, handleClose, handleTimeout } = useChestDismissTracking({
    opened: isOpened,
    funnel: {
      trackDismiss: () => trackStep(Step.Dismiss, Action.Click),
      trackDismissAfterOpen: () => trackStep(Step.DismissAfterOpen, Action.Click),
    },
    onClose,
    onTimeout,
  });

  async function openChests(): Promise<void> {
    // Reads the store, not the rendered `isOpened`, so a second tap that lands before the next
    // render stops here and can't spend chests twice.
    if (prompt.getState().isOpened) return;
    const { open, ownedTokens } = chests.getState();
    // The owned tokens are taken before the request, because the chest store's set is replaced
    // when the collection changes. Read later, it could already hold the new emotes. `hasAnimated`
    // is reset so that a second try waits for its own animation.
    prompt.setState({ isOpened: true, hasAnimated: false, ownedBefore: ownedTokens });
    // The reveal, or a second try, gets the full time.
    runtime.resetTiming();
    trackStep(Step.OpenChest, Action.Click);
    try {
      // A missing `open` takes the same path as a refusal: the `catch` below handles it, and its
      // code isn't `UNKNOWN`.
      if (!open) throw new OpenChestsRefused('INVALID_REQUEST');
      prompt.setState({ contents: await open(counts) });
    } catch (error) {
      // Read again after the wait, since the inventory may have changed meanwhile. Null means that
      // the counts are unknown, which must not pass for zero chests: the prompt then stays and
      // shows an error.
      const { counts: held } = chests.getState();
      const isRefused = error instanceof OpenChestsRefused && error.code !== 'UNKNOWN';
      if (isRefused && held && totalChests(held) === 0) {
        // The viewer has opened them from another prompt or device, while this one waited in chat.
        addSnackbar({ type: 'info', message: intl.formatMessage(messages.gone) });
        // `isOpened` is still true here, so without this mark `handleClose` would count the viewer
        // as dismissing after an opening.
        markCtaInitiated();
        handleClose();
        return;
      }
      // Enables the button again for another try, provided that no other opening is in progress.
      prompt.setState({ isOpened: false });
      addSnackbar({ type: 'error', message: intl.formatMessage(failureMessage(error)) });
    }
  }

  function revealPages(opening: ChestOpenEvent): ChatPromptCardPage[] {
    const { shareTokenID, results } = opening;
    // Hands the results to the theatre session, if there is one, under the same session ID that
    // the funnel steps carry.
    function claim(): void {
      markCtaInitiated();
      theatre?.getState().setChestOpenSession(session.chestOpenSessionID, session.meta);
      theatre?.getState().setClaimedEmoteSummary(buildClaimedEmoteSummary(opening));
    }
    function share(token: string): void {
      markCtaInitiated();
      // The first result is also the last one here: `buildRevealPages` offers sharing just for
      // openings with a single result.
      trackStep(Step.Share, Action.Click, results[0]);
      void shareChestResults(channelID, token, { offersRetry: true });
    }
    return buildRevealPages(opening, {
      intl,
      ownedBefore,
      emptyChest: (
        <CoreImage src={openChestStillURL()} alt="" style={openChestStillStyle(CHAT_PROMPT_ART_SIZE)} />
      ),
      claim,
      share: shareTokenID ? () => share(shareTokenID) : undefined,
    });
  }

  const look = chestArtLookFor(counts);
  const heading = emoteChestHeading(intl, look, totalChests(counts));
  const chestPage: ChatPromptCardPage = {
    announcement: heading,
    body: <ChatPromptCalloutCopy heading={heading} align="center" />,
    bannerPosition: 'top',
    bannerArt: (
      <ChestArt
        look={look}
        arrangement={chestArtArrangementFor(counts)}
        isOpening={isOpened}
        paused={!isVisible}
        onOpened={() => prompt.setState({ hasAnimated: true })}
      />
    ),
    primaryCTA: {
      text: intl.formatMessage(isOpened ? messages.opening : messages.open),
      navigation: 'none',
      disabled: isOpened || isBusy,
      callback: openChests,
    },
  };
  // While the viewer waits for the results, the card gets no progress bar and thus no timeout
  // handler. The bar is there before the tap and again during the reveal.
  const isWaiting = isOpened && !revealed;
  return (
    <ChatPromptCard
      pages={revealed ? revealPages(revealed) : [chestPage]}
      onClose={handleClose}
      progressBar={isWaiting ? undefined : { durationSeconds, onTimeout: handleTimeout }}
    />
  );
}
