/*
 * Connects the presentational `SubscribeButtonBody` to its surroundings: user and layout from the
 * page store, the open view from `supportPanelStore`, campaign offers from context, and the
 * sign-in, modal and panel actions. The body gets all of these as props and calls back into them.
 * Opening the panel only writes to the store, which both this button and the panel's container
 * read, so neither needs a reference to the other. The modal, the panel and the container are
 * loaded on demand and preloaded at the `Later` priority.
 */
import { use } from 'react';
import { useStore } from 'zustand';
import { loadOnDemand, PreloadPriority } from '#web/core-ui/on-demand';
import {
  type CustomLatencyEvent,
  promptSignIn,
  showModal,
  useComponentLatency,
  usePageStore,
} from '#web/platform';
import { ModerationTrackingPage, useModerationTracking } from '../../moderation/tracking';
import { CommerceCampaignContext } from './campaign-context';
import { showSubscriptionCheckout } from './intents';
import { SubModal, SupportPanel } from './on-demand';
import { SubscribeButtonBody, type SubscribeButtonProps } from './subscribe-button-body';
import { closeSupportPanel, openSupportPanel, supportPanelStore } from './support-store';

const LOADED_EVENT: CustomLatencyEvent = {
  benchmark: 500,
  group: 'Subscriptions',
  label: 'Loaded',
  start: 'registration',
  key: 'subscription-button-loaded',
};

export const SupportPanelContainer = loadOnDemand(
  () => import('./support-panel-container'),
  'SupportPanelContainer',
);

/** The full subscribe button. A page with a right column mounts `SupportPanelContainer` there. */
export function SubscribeButton(props: SubscribeButtonProps) {
  const sessionUser = usePageStore((state) => state.currentUser);
  const layout = usePageStore((state) => state.layout);
  // Undefined while the panel is closed, which is what `isSupportPanelOpen` tests below. Because
  // only the view is selected, a change of products alone does not re-render the button.
  const currentView = useStore(supportPanelStore, (state) => state.content?.view);
  const { page } = useModerationTracking();
  const { subsidizedSubscriptions, giftSubMatch } = use(CommerceCampaignContext);
  const latency = useComponentLatency('SubscribeButton');
  latency.registerCustomEvent(LOADED_EVENT);

  // Later props win: a field of `layout` replaces a caller's prop of the same name, and the props
  // written out after it replace both. With only a `giftSubMatch`, `hasCsponCampaign` is true and
  // `hasSubdsubs` false; subsidized subscriptions set both.
  return (
    <>
      <SubscribeButtonBody
        {...props}
        {...layout}
        {...{ sessionUser, currentView, showSubscriptionCheckout, openSupportPanel, closeSupportPanel }}
        isSupportPanelOpen={currentView !== undefined}
        isModViewEnabled={page === ModerationTrackingPage.ModView}
        hasSubdsubs={Boolean(subsidizedSubscriptions)}
        hasCsponCampaign={Boolean(subsidizedSubscriptions || giftSubMatch)}
        showLoginModal={() => promptSignIn('ChannelSubscriptionButton')}
        showSubscriptionModal={(content) => showModal(SubModal, content)}
        reportCustomLatency={() => {
          // The body decides when this runs. The event must be the same one that was registered
          // during render.
          latency.reportInteractive();
          latency.reportCustomEvent(LOADED_EVENT);
        }}
      />
      <SubModal.Preload priority={PreloadPriority.Later} />
      <SupportPanelContainer.Preload priority={PreloadPriority.Later} />
      <SupportPanel.Preload priority={PreloadPriority.Later} />
    </>
  );
}
