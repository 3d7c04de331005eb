import { StyleSheet, View } from 'react-native';
import { PurchaseFailureModal } from '#app/commerce/core';
import { type SupportPanelProps, useSupportPanel } from '../model';
import { GiftPage } from './gift-page';
import { SupportPanelHeader } from './header';
import { SubscribePage } from './subscribe-page';

const styles = StyleSheet.create({ fill: { flex: 1 } });

/** Sells a channel's subscriptions and gifts. Needs a `ChannelProvider`, but no theatre. Remount for each opening. */
export function SupportPanel(props: SupportPanelProps) {
  const panel = useSupportPanel(props);
  const { checkout } = panel;
  return (
    <View style={styles.fill} testID="support-panel">
      <SupportPanelHeader
        channelName={panel.channelName}
        mode={panel.mode}
        onModeChange={panel.switchMode}
        onClose={props.hideSupportPanelMenu}
      />
      {/* Only the current page is mounted, so that the other's animations don't run unseen. */}
      <View style={styles.fill} testID="support-panel-pager">
        {panel.mode === 'gift' ? <GiftPage panel={panel} /> : <SubscribePage panel={panel} />}
      </View>
      <PurchaseFailureModal
        show={checkout.showPurchaseError}
        errorType={checkout.purchaseErrorType}
        onClose={checkout.dismissPurchaseError}
      />
    </View>
  );
}
