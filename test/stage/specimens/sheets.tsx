/*
 * Stages bottom sheets and snackbars behind buttons. A shared opener owns the visible flag and
 * lets each entry override sheet props, while the content may receive a close callback. The sheets
 * and the snackbar buttons sit inside a snackbar provider, which the components calling
 * useSnackbar need above them.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import {
  BottomSheet,
  type BottomSheetProps,
  Button,
  CoreText,
  IconClip,
  IconReport,
  IconShareAlternate,
  SheetOverlay,
  SnackbarProvider,
  type SnackbarSpec,
  useSnackbar,
} from '#app/components';
import { Row, type Specimens } from '../specimen';

/**
 * Title and close button come before the spread, so a caller can replace them, or remove them by
 * passing undefined as the Menu entry does. The visible flag, the close handlers and the test ID
 * come after it and always win; otherwise an override could detach the sheet from this state.
 */
function Opener({
  label,
  children,
  ...props
}: Omit<Partial<BottomSheetProps>, 'children'> & {
  label: string;
  children: ReactNode | ((close: () => void) => ReactNode);
}) {
  const [visible, setVisible] = useState(false);
  // Counts onClosed rather than close requests, and the button label shows the number, as in "Menu
  // (closed 2)". A sheet that asks to close but does not report that it has closed leaves the
  // label unchanged.
  const [closings, setClosings] = useState(0);
  const close = () => setVisible(false);
  return (
    <>
      <Button size="small" variant="secondary" onPress={() => setVisible(true)}>
        {closings > 0 ? `${label} (closed ${closings})` : label}
      </Button>
      <BottomSheet
        title={label}
        headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={close} />}
        {...props}
        visible={visible}
        onClose={close}
        onClosed={() => setClosings((count) => count + 1)}
        testID="sheet"
      >
        {typeof children === 'function' ? children(close) : children}
      </BottomSheet>
    </>
  );
}

const LINES = Array.from({ length: 30 }, (_, at) => `Row ${at + 1}`);

/**
 * The question's flag lives outside the sheet because two places need it: the overlay prop, which
 * draws the question, and the Ask button in the content. Answering or dismissing clears that flag
 * alone, so the sheet underneath stays open.
 */
function Confirm() {
  const [asks, setAsks] = useState(false);
  return (
    <Opener
      label="With a question"
      initialDetent={50}
      overlay={
        <SheetOverlay visible={asks} onDismiss={() => setAsks(false)} testID="question">
          <View style={{ gap: 12 }}>
            <CoreText bold>Unfollow nira?</CoreText>
            <CoreText color="alt">You won't hear any more when she goes live.</CoreText>
            <Button fullWidth onPress={() => setAsks(false)}>
              Unfollow
            </Button>
          </View>
        </SheetOverlay>
      }
    >
      <Button onPress={() => setAsks(true)}>Ask</Button>
    </Opener>
  );
}

/**
 * A component of its own because useSnackbar has to run below the provider; the close callback
 * comes from the opener.
 */
function Menu({ close }: { close: () => void }) {
  const { addSnackbar } = useSnackbar();
  return (
    <>
      <BottomSheet.Item
        icon={IconShareAlternate}
        onPress={() => {
          // The provider is outside the sheet, so the message does not depend on the sheet's
          // content staying mounted after the close.
          addSnackbar({ message: 'Link copied', type: 'success', fullWidth: true });
          close();
        }}
      >
        Copy link
      </BottomSheet.Item>
      <BottomSheet.Item icon={IconClip}>Create clip</BottomSheet.Item>
      <BottomSheet.Item icon={IconReport} color="error">
        Report
      </BottomSheet.Item>
    </>
  );
}

/**
 * Each type appears once, since the type is both React key and button text; a second entry of the
 * same type would clash. Only the loading entry is marked to persist.
 */
const SNACKBARS: SnackbarSpec[] = [
  { type: 'info', message: 'Chat is now in slow mode', fullWidth: true },
  { type: 'success', message: 'Clip link copied' },
  {
    type: 'warning',
    message: 'Your connection is too weak for the best picture',
    action: { label: 'Settings', onPress() {} },
  },
  { type: 'error', message: 'Something went wrong. Please try again.', fullWidth: true },
  { type: 'InfoLoading', message: 'Downloading clip', persist: true },
];

function Snackbars() {
  const { addSnackbar } = useSnackbar();
  return (
    <Row>
      {SNACKBARS.map((spec) => (
        <Button key={spec.type} size="small" variant="secondary" onPress={() => addSnackbar(spec)}>
          {spec.type}
        </Button>
      ))}
    </Row>
  );
}

export default {
  // The empty view adds 300 of height below the buttons inside the provider.
  Snackbars: () => (
    <SnackbarProvider>
      <Snackbars />
      <View style={{ height: 300 }} />
    </SnackbarProvider>
  ),
  // The entries vary one theme each: no header, thirty rows from a detent of 50, fixed size
  // without scrolling, side placement, and a question on top. The breakpoint condition always
  // returns true, so the side layout is requested whatever the window size.
  BottomSheet: () => (
    <SnackbarProvider>
      <Row>
        <Opener label="Menu" title={undefined} headerActionsEnd={undefined} accessibilityLabel="Menu">
          {(close) => <Menu close={close} />}
        </Opener>
        <Opener label="Two heights" initialDetent={50}>
          {LINES.map((line) => (
            <BottomSheet.Item key={line}>{line}</BottomSheet.Item>
          ))}
        </Opener>
        <Opener label="Centred title" titleAlignment="center" scrollable={false} resizable={false}>
          <CoreText color="alt">A short text, as high as it is.</CoreText>
        </Opener>
        <Opener
          label="At the side"
          renderAsAboveBreakpoint="side"
          breakpointCondition={() => true}
          sideWidth={260}
        >
          <CoreText color="alt">Beside the video.</CoreText>
        </Opener>
        <Confirm />
      </Row>
    </SnackbarProvider>
  ),
} satisfies Specimens;
