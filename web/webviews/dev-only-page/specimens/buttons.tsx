/*
 * Collects working examples of the button and link components, keyed by component name. Most are
 * stateless functions that loop over the sizes or variants and add special cases by hand. The save
 * button is the exception: it keeps a status and a save count, and a timer moves it from working
 * to its outcome.
 */
import { useEffect, useState } from 'react';
import {
  Button,
  ButtonSize,
  ButtonType,
  CoreDismissible,
  CoreIconButton,
  CoreLink,
  SaveButton,
  SaveButtonStatus,
  SelectButton,
  SplitButtonComponent,
  UtilityButton,
  UtilityButtonVariant,
} from '#web/core-ui/buttons';
import {
  SourceIconGift,
  SourceIconHeart,
  SourceIconMore,
  SourceIconStar,
  SourceIconTimer,
} from '#web/core-ui/icons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { NotificationType, NotificationTypeContext } from '#web/core-ui/theme';
import { Row, type Specimens, Stack } from '../specimen';

/**
 * Shared by the text button and icon button examples, so a size added here appears in both.
 */
const SIZES = [ButtonSize.Small, ButtonSize.Default, ButtonSize.Large];

/** Saves in turn with success and with an error. */
function SaveButtonSpecimen() {
  const [status, setStatus] = useState<SaveButtonStatus>(SaveButtonStatus.NoChanges);
  // Counts the saves started, and its parity picks the outcome: the first save makes it 1, which
  // is odd and succeeds; the second makes it 2 and fails.
  const [saves, setSaves] = useState(0);
  // Runs when the status or the count changes. A save sets both, and React batches the two
  // updates, so one timer starts and already sees the new count.
  useEffect(() => {
    // Only the working state has a timer. When the timer sets the outcome, the effect runs again
    // and stops here, so nothing loops.
    if (status !== SaveButtonStatus.Working) return;
    const timer = setTimeout(
      () => setStatus(saves % 2 ? SaveButtonStatus.Success : SaveButtonStatus.Error),
      1200,
    );
    // Cancels the pending outcome on unmount and before the effect runs again, so an old timer
    // cannot overwrite a newer status.
    return () => clearTimeout(timer);
  }, [status, saves]);
  const save = () => {
    setSaves(saves + 1);
    setStatus(SaveButtonStatus.Working);
  };
  // Changing a setting during a save leaves the working state, which clears the timer: that save
  // never reports an outcome, and the status stays at dirty changes.
  return (
    <Row>
      <Button variant="secondary" onClick={() => setStatus(SaveButtonStatus.DirtyChanges)}>
        Change a setting
      </Button>
      <SaveButton status={status} onClick={save} />
    </Row>
  );
}

/**
 * The satisfies check at the end holds each entry to a component without parameters it requires,
 * while the object keeps its exact keys. The button example draws one row per size, with the
 * variants first and then states, icons, dropdowns and prices.
 */
export default {
  Button: () => (
    <Stack>
      {SIZES.map((size) => (
        <Row key={size}>
          {Object.entries(ButtonType).map(([name, variant]) => (
            <Button key={name} variant={variant} size={size}>
              {name}
            </Button>
          ))}
          <Button size={size} disabled>
            Disabled
          </Button>
          <Button size={size} state="loading">
            Loading
          </Button>
          <Button size={size} state="success">
            Sent
          </Button>
          <Button size={size} icon={SourceIconHeart}>
            Follow
          </Button>
          <Button size={size} variant="secondary" icon={SourceIconGift} aria-label="Gift" />
          <Button size={size} variant="secondary" icon={SourceIconGift} dropdown aria-label="Gifts" />
          <Button size={size} variant="secondary" dropdown>
            Sort
          </Button>
          <Button size={size} variant="secondary" statusAlertIcon={SourceIconTimer} statusAlertText="3">
            Requests
          </Button>
          <Button size={size} icon={SourceIconStar} purchase="$4.99">
            Subscribe
          </Button>
        </Row>
      ))}
      <Button fullWidth purchase="$24.99" disabled>
        Gift five subscriptions
      </Button>
      <Button fullWidth variant="secondary">
        A label as long as some translations get, which wraps instead of being cut off
      </Button>
    </Stack>
  ),
  // The enum's key is the visible label and its value is the variant, so a new variant shows up
  // without a change here.
  UtilityButton: () => (
    <Row>
      {Object.entries(UtilityButtonVariant).map(([name, variant]) => (
        <UtilityButton key={name} variant={variant}>
          {name}
        </UtilityButton>
      ))}
      <UtilityButton variant="info" disabled>
        Disabled
      </UtilityButton>
    </Row>
  ),
  // These buttons have no text, so the aria-label is the only name given to them. The overlay
  // version sits on an accent background, the kind of surface it is meant to be seen against.
  CoreIconButton: () => (
    <Row>
      {SIZES.map((size) => (
        <CoreIconButton key={size} size={size} icon={SourceIconMore} aria-label="More" />
      ))}
      <CoreIconButton icon={SourceIconMore} aria-label="More" disabled />
      <CoreDismissible variant="secondary" aria-label="Close" />
      <LayoutBox background="accent" borderRadius="large" padding={1}>
        <CoreDismissible overlay aria-label="Close" />
      </LayoutBox>
    </Row>
  ),
  // Each example sets a different mix of size, type, icon and dropdown, leaving the rest at the
  // component's defaults.
  SplitButtonComponent: () => (
    <Row>
      <SplitButtonComponent size="small">Raid</SplitButtonComponent>
      <SplitButtonComponent type="secondary" icon={SourceIconGift}>
        Gift
      </SplitButtonComponent>
      <SplitButtonComponent size="large" fullWidth dropdown={{ type: 'ArrowUp' }}>
        Subscribe
      </SplitButtonComponent>
    </Row>
  ),
  SelectButton: () => (
    <Row>
      <SelectButton size="small">Newest</SelectButton>
      <SelectButton error>Duration</SelectButton>
      <SelectButton disabled>Locked</SelectButton>
      <SelectButton size="large" icon={SourceIconTimer} fullWidth>
        10 minutes
      </SelectButton>
    </Row>
  ),
  SaveButton: SaveButtonSpecimen,
  // The explicit space strings matter: JSX drops whitespace around a line break, so the words
  // would otherwise run into the links. In the lower row, the notification type reaches a link
  // through the context around it, not through a prop.
  CoreLink: () => (
    <Stack>
      <TextElement>
        Read the{' '}
        <CoreLink linkTo="/service" targetBlank externalLinkIcon>
          guidelines
        </CoreLink>
        , see the <CoreLink linkTo="/wv/dev-only-page?only=icons">icons</CoreLink> or{' '}
        <CoreLink variant="inherit">stay here</CoreLink>.
      </TextElement>
      <Row>
        <CoreLink underline={false}>No underline</CoreLink>
        <CoreLink disabled>Disabled</CoreLink>
        {Object.values(NotificationType).map((type) => (
          <NotificationTypeContext key={type} value={type}>
            <CoreLink>{type}</CoreLink>
          </NotificationTypeContext>
        ))}
        <LayoutBox background="accent" borderRadius="large" padding={1}>
          <CoreLink variant="overlay">On an overlay</CoreLink>
        </LayoutBox>
      </Row>
    </Stack>
  ),
} satisfies Specimens;
