/*
 * Hosts a main page and its named sub-pages inside one bottom sheet. The `name` state picks the
 * page: null shows `children`, a name shows that entry of `subPages` with a back button. Both
 * directions go through `runPageTransition`, which applies the state change and animates the new
 * page in. Closing resets everything, so the sheet next opens on the main page at its top.
 */
import { type ReactNode, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated } from 'react-native';
import { BottomSheet, defineMessages, SheetPageScroll } from '#app/components';
import { useSheetPageTransition } from './page-transition';

const messages = defineMessages({
  title: { id: 'PlaybackSettings.title', defaultMessage: 'Playback Settings' },
});

interface SubPage {
  title: string;
  /**
   * `onDone` returns to the main page; it does not close the sheet.
   */
  content(onDone: () => void): ReactNode;
}

interface PagedSettingsSheetProps<Name extends string> {
  visible: boolean;
  onClose(): void;
  onClosed(): void;
  /** The pages that rows of the main page open. */
  subPages: Record<Name, SubPage>;
  /** The main page. */
  children(openPage: (name: Name) => void): ReactNode;
  testID: string;
}

/** The sheet of a theatre's playback settings: a main page, which keeps its place, and the pages behind its rows. */
export function PagedSettingsSheet<Name extends string>(props: PagedSettingsSheetProps<Name>) {
  const { visible, onClose, subPages, children, testID } = props;
  const { formatMessage } = useIntl();
  const [name, setName] = useState<Name | null>(null);
  // Holds the main page's scroll offset across visits to sub-pages. The scroll view is keyed by
  // `name` and remounts on each switch, so its own position would be lost. Sub-pages get no ref
  // and cannot overwrite it.
  const mainOffset = useRef(0);
  const { pageTransitionStyle, runPageTransition, resetPageTransition } = useSheetPageTransition();
  const goBack = () => runPageTransition(-1, () => setName(null));
  const page = name && subPages[name];

  // The reset waits for the sheet to be closed. Done in `onClose`, it would flip a sub-page back
  // to the main page while still in view.
  function onClosed(): void {
    setName(null);
    mainOffset.current = 0;
    resetPageTransition();
    props.onClosed();
  }
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={page ? page.title : formatMessage(messages.title)}
      onBack={page ? goBack : undefined}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID={`${testID}-close`} />}
      scrollable={false}
      bodyExtendsBelowSafeArea
      testID={testID}
    >
      <SheetPageScroll key={name} offsetRef={page ? undefined : mainOffset}>
        <Animated.View style={pageTransitionStyle}>
          {page ? page.content(goBack) : children((next) => runPageTransition(1, () => setName(next)))}
        </Animated.View>
      </SheetPageScroll>
    </BottomSheet>
  );
}
