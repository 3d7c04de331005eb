import { useStoreReviewPrompt } from './store-review';
import { useHomeFeedSprigTimer } from './survey-timer';

/** The review prompt and the survey. Neither asks for the viewer's opinion over a spinner or an error. */
export function FeedPrompts({ isShowingContent }: { isShowingContent: boolean }) {
  useStoreReviewPrompt(isShowingContent);
  useHomeFeedSprigTimer(isShowingContent);
  return null;
}
