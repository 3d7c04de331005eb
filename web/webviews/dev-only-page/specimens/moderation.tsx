/*
 * Tries out report, enforcement, emote and chat-background features with fixed sample values,
 * except for the report item, whose channel id is looked up by login.
 */
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { patternedTextBackground } from '#web/features/chat-line';
import { automaticRewardImageSources, emoteModifierName, ThemedImage } from '#web/features/emote-images';
import { EnforcementModal } from '#web/features/moderation/enforcement';
import { ReportMenuItem } from '#web/features/report';
import { closeModal, showModal, useUserIdByLogin } from '#web/platform';
import { Caption, Row, type Specimens, Stack } from '../specimen';

const MODIFIERS = ['BLACK_WHITE', 'HORIZONTAL_FLIP', 'SUNGLASSES', 'THINKING', 'SQUISHED'];

/**
 * The item stays out until the lookup gives an id, so the caption can stand alone at first.
 */
function ReportOrla() {
  const { id } = useUserIdByLogin('orla');
  return (
    <Stack>
      <Caption>
        Signed out, the control "set-country" decides: NL offers to skip the login, US doesn't.
      </Caption>
      {id && <ReportMenuItem channelID={id} channelLogin="orla" />}
    </Stack>
  );
}

export default {
  ReportMenuItem: ReportOrla,
  EnforcementModal: () => (
    <Row>
      {(['warning', 'alert'] as const).map((variant) => (
        <Button
          key={variant}
          variant="secondary"
          onClick={() => showModal(EnforcementModal, { channelLogin: 'me', variant, onClose: closeModal })}
        >
          {`Enforcement: ${variant}`}
        </Button>
      ))}
    </Row>
  ),
  // The light sources leave the theme argument out and so rely on its default; the dark ones name
  // it.
  automaticRewardImageSources: () => (
    <Row>
      {MODIFIERS.map((name) => (
        <ThemedImage
          key={name}
          alt={emoteModifierName(name)}
          sources={{
            light: automaticRewardImageSources({ name }),
            dark: automaticRewardImageSources({ name }, 'dark'),
          }}
        />
      ))}
    </Row>
  ),
  // The text has an ampersand and angle brackets to show how markup characters come through. The
  // function takes the colour without the leading # that CSS needs in backgroundColor.
  patternedTextBackground: () => (
    <LayoutBox
      minHeight="20rem"
      style={{
        backgroundColor: '#2E8B57',
        backgroundImage: patternedTextBackground('Tea & <toast>', '2E8B57'),
      }}
    />
  ),
} satisfies Specimens;
