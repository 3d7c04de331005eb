/*
 * Stages overlays that open over other content: tooltips, a menu, a dialog and popovers. Each
 * stateful demo keeps its own show flag and passes a close callback down, so the overlay asks to
 * close and the demo decides. Menu and popovers also receive a ref to the view they are placed
 * against. Tooltips and popovers are wrapped in an overlay provider here.
 */
import { useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import {
  Button,
  ConfirmationDialog,
  CoreText,
  DropDownMenu,
  DropDownMenuHeading,
  DropDownMenuItem,
  DropDownMenuSeparator,
  FTUEPopover,
  IconButton,
  IconGift,
  IconReply,
  IconReport,
  IconSortDescending,
  Layout,
  lightTheme,
  OverlayProvider,
  type Placement,
  ThemeProvider,
  Tooltip,
} from '#app/components';
import { Row, type Specimens } from '../specimen';

const SORTS = ['Recommended', 'Viewers (high to low)', 'Recently started'];

/**
 * The menu is controlled: the button sets show, and either a close request or a choice clears it.
 * The chosen index lives here, outside the menu, so it survives closing, and reopening marks the
 * same row as selected.
 */
function SortMenu() {
  const anchorRef = useRef<HostInstance>(null);
  const [show, setShow] = useState(false);
  const [chosen, setChosen] = useState(0);
  // React Native may drop a view that only does layout from the native tree; collapsable={false}
  // keeps this one, so the ref has a real view to measure.
  return (
    <View ref={anchorRef} collapsable={false} style={{ alignSelf: 'flex-end' }}>
      <IconButton
        accessibilityLabel="Sort live channels"
        icon={<IconSortDescending />}
        onPress={() => setShow(true)}
        testID="sort"
      />
      <DropDownMenu
        show={show}
        anchorRef={anchorRef}
        accessibilityLabel="Sort live channels"
        onRequestClose={() => setShow(false)}
        items={SORTS.map((children, at) => ({
          children,
          selected: at === chosen,
          // Stores the index first and then closes. React batches both updates, so they land in
          // one render.
          onPress() {
            setChosen(at);
            setShow(false);
          },
        }))}
        testID="sort-menu"
      />
    </View>
  );
}

/**
 * The action handler is empty, so pressing Block does not change the state here; only a close
 * request from the dialog does.
 */
function Dialog() {
  const [show, setShow] = useState(false);
  return (
    <>
      <Button variant="secondary" size="small" onPress={() => setShow(true)}>
        Block
      </Button>
      <ConfirmationDialog
        show={show}
        title="Block nira"
        actionButtonProps={{ label: 'Block', onAction() {}, variant: 'destructive' }}
        onRequestClose={() => setShow(false)}
      >
        <CoreText color="alt">They can't write to you or follow you any more.</CoreText>
      </ConfirmationDialog>
    </>
  );
}

/**
 * Starts open and has no control to reopen it once dismissed, short of mounting it again. The rich
 * form has title, counter and buttons under the surrounding theme; the plain form has bold text
 * only, under the light theme, with its width capped at 240.
 */
function Popover({ placement, isRich = false }: { placement: Placement; isRich?: boolean }) {
  const anchorRef = useRef<HostInstance>(null);
  const [show, setShow] = useState(true);
  const close = () => setShow(false);
  // Makes room for the popover beside its anchor. For a top placement the anchor is pushed to the
  // bottom of the box, leaving the space above it free; otherwise it stays at the top. The rich
  // form gets 260 of height, the plain one 70.
  return (
    <View
      style={{ height: isRich ? 260 : 70, justifyContent: placement === 'top' ? 'flex-end' : 'flex-start' }}
    >
      <View ref={anchorRef} collapsable={false} style={{ alignSelf: 'center' }}>
        <IconGift />
      </View>
      <ThemeProvider theme={isRich ? undefined : lightTheme}>
        <FTUEPopover
          show={show}
          anchorRef={anchorRef}
          placement={placement}
          maxWidth={isRich ? undefined : 240}
          onRequestClose={close}
          title={isRich ? 'Gift a subscription' : undefined}
          counter={isRich ? '1 of 3' : undefined}
          description={
            isRich ? (
              'One tap, and somebody in chat is happy.'
            ) : (
              <CoreText bold>Drag to resize the chat</CoreText>
            )
          }
          primaryButtonProps={isRich ? { children: 'Next' } : undefined}
          secondaryButtonProps={isRich ? { children: 'Not now' } : undefined}
          dismissButton={{ onPress: close, accessibilityLabel: 'Dismiss' }}
          testID="popover"
        />
      </ThemeProvider>
    </View>
  );
}

export default {
  // The first tooltip is held open by its visible prop; the second leaves that out and has to be
  // triggered.
  Tooltip: () => (
    <OverlayProvider>
      <View style={{ paddingTop: 40, flexDirection: 'row', justifyContent: 'space-between' }}>
        <Tooltip label="Subscribed for two years" visible>
          <IconGift size={24} title="Badge" />
        </Tooltip>
        <Tooltip label="Only moderators see this">
          <CoreText>Tap me</CoreText>
        </Tooltip>
      </View>
    </OverlayProvider>
  ),
  // Below the working menu, the same building blocks are laid out in a plain box, so heading,
  // items and separator can be seen without opening anything.
  DropDownMenu: () => (
    <>
      <SortMenu />
      <Layout background="backgroundFloat" borderRadius="large" padding="s0050" width={240}>
        <DropDownMenuHeading>nira</DropDownMenuHeading>
        <DropDownMenuItem addRole={false} figure={{ icon: IconReply }}>
          Reply
        </DropDownMenuItem>
        <DropDownMenuSeparator />
        <DropDownMenuItem addRole={false} figure={{ icon: IconReport }}>
          Report
        </DropDownMenuItem>
      </Layout>
    </>
  ),
  ConfirmationDialog: () => (
    <Row>
      <Dialog />
    </Row>
  ),
  FTUEPopover: () => (
    <OverlayProvider>
      <Popover placement="bottom" />
      <Popover placement="top" isRich />
    </OverlayProvider>
  ),
} satisfies Specimens;
