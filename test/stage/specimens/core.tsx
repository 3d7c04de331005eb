/*
 * Lays out the basic components in their variants, sizes and states, mostly side by side in rows.
 * Nothing here holds state: the specimens map over lists of names, and each name serves as prop,
 * key and visible or spoken label. Colours come from the theme, so the same specimens work under
 * any theme that the surrounding provider sets.
 */
import { View } from 'react-native';
import {
  Avatar,
  Button,
  type ColorRole,
  CoreImage,
  CoreLink,
  CoreText,
  IconButton,
  IconClose,
  IconGift,
  IconMore,
  IconStar,
  Interactable,
  Layout,
  LoadingSpinner,
  Title,
  UtilityButton,
  useTheme,
} from '#app/components';
import { Row, type Specimens } from '../specimen';

/**
 * Inline, so the picture needs no server. The encoding is required: a bare # in a fill colour
 * would start the URL's fragment and cut the image off.
 */
const PICTURE = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 18"><rect width="32" height="18" fill="#345"/><path d="M4 14 12 5l6 7 4-4 6 6z" fill="#fc6"/></svg>',
)}`;

/**
 * The const assertion keeps the literal names, and satisfies checks each against ColorRole, so a
 * role that gets renamed fails to compile here.
 */
const SURFACES = [
  'backgroundBody',
  'backgroundBase',
  'backgroundElevation1',
  'backgroundAlt',
  'backgroundElevation2',
  'backgroundFloat',
] as const satisfies ColorRole[];

/**
 * Draws the text colours on every listed background, to judge contrast. The border keeps a card
 * visible where its colour equals the one behind it. The heading drops the prefix:
 * backgroundElevation1 reads "Elevation1".
 */
function Surfaces() {
  const { colors } = useTheme();
  return (
    <Row>
      {SURFACES.map((role) => (
        <View
          key={role}
          style={{
            width: 170,
            padding: 12,
            gap: 4,
            borderRadius: 12,
            backgroundColor: colors[role],
            borderWidth: 1,
            borderColor: colors.borderBase,
          }}
        >
          <CoreText bold>{role.replace('background', '')}</CoreText>
          <CoreText color="alt">Secondary text</CoreText>
          <CoreText type="caption" color="alt-2">
            Third, with a <CoreText color="link">link</CoreText>
          </CoreText>
        </View>
      ))}
    </Row>
  );
}

/**
 * Order matters: the disabled buttons take the first three, which are primary, secondary and text.
 */
const VARIANTS = ['primary', 'secondary', 'text', 'alert', 'success'] as const;

export default {
  Surfaces: () => <Surfaces />,
  // Nested texts check that bold, italic and link colour apply within a sentence. The last line is
  // longer than a phone is wide and limited to one line, so it must be cut.
  CoreText: () => (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large" gap="s0100">
      <CoreText type="heading">Heading, the largest step</CoreText>
      <CoreText type="title">Title of a panel</CoreText>
      <CoreText>
        Body text with a <CoreText bold>bold name</CoreText>, an <CoreText italic>aside</CoreText> and{' '}
        <CoreText color="link">a link</CoreText>.
      </CoreText>
      <CoreText type="caption" color="alt-2">
        Caption: 12,345 viewers · started 1:05:09 ago
      </CoreText>
      <Row>
        <CoreText color="success">Success</CoreText>
        <CoreText color="warning">Warning</CoreText>
        <CoreText color="error">Error</CoreText>
        <CoreText muted>Muted</CoreText>
        <CoreText transform="uppercase" type="caption" bold>
          Upper case
        </CoreText>
        <CoreText tabularNums>01:11:11</CoreText>
      </Row>
      <CoreText numberOfLines={1}>
        One line that is much too long for the screen of a phone ends in an ellipsis, like this one
      </CoreText>
    </Layout>
  ),
  // The middle title passes no size and so shows the default.
  Title: () => (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large" gap="s0100">
      <Title size="display">Display</Title>
      <Title>Headline of a screen</Title>
      <Title size="title">Title of a card or sheet</Title>
    </Layout>
  ),
  // Labels are made from the variant name, "primary" becoming "Primary". The sizes row has an icon
  // in each button so that icon and text can be compared together.
  Button: () => (
    <>
      <Row>
        {VARIANTS.map((variant) => (
          <Button key={variant} variant={variant}>
            {variant[0]?.toUpperCase() + variant.slice(1)}
          </Button>
        ))}
      </Row>
      <Row>
        <Button size="small" icon={IconGift}>
          Small
        </Button>
        <Button icon={IconGift}>Default</Button>
        <Button size="large" icon={IconGift}>
          Large
        </Button>
      </Row>
      <Row>
        {VARIANTS.slice(0, 3).map((variant) => (
          <Button key={variant} variant={variant} disabled icon={IconStar}>
            Disabled
          </Button>
        ))}
      </Row>
      <Button fullWidth>Full width</Button>
    </>
  ),
  // Three variants times three sizes give nine buttons, and the disabled one makes ten. The key
  // joins both names, such as "primarysmall", because neither alone is unique. Large buttons get a
  // 24 icon and the others 20, and the overlay variant needs the overlay text colour for its icon.
  IconButton: () => (
    <Row>
      {(['primary', 'secondary', 'overlay'] as const).flatMap((variant) =>
        (['small', 'default', 'large'] as const).map((size) => (
          <IconButton
            key={variant + size}
            variant={variant}
            size={size}
            accessibilityLabel={`${variant}, ${size}`}
            icon={
              <IconClose
                size={size === 'large' ? 24 : 20}
                fillColor={variant === 'overlay' ? 'textOverlay' : 'textBase'}
              />
            }
          />
        )),
      )}
      <IconButton accessibilityLabel="Disabled" disabled variant="primary" icon={<IconMore />} />
    </Row>
  ),
  UtilityButton: () => (
    <Row>
      {(['info', 'success', 'warning', 'destructive'] as const).map((variant) => (
        <UtilityButton key={variant} variant={variant} size="small">
          {variant[0]?.toUpperCase() + variant.slice(1)}
        </UtilityButton>
      ))}
    </Row>
  ),
  // The label is split off as key and text, and the remaining fields are spread as props. The last
  // row combines raised and selected, where two backgrounds compete.
  Interactable: () => (
    <Layout background="backgroundBase" padding="s0100" borderRadius="large" gap="s0050">
      {[
        { label: 'A row' },
        { label: 'A selected row', selected: true },
        { label: 'A disabled row', disabled: true },
        { label: 'A raised row', variant: 'elevated' },
        { label: 'A raised and selected row', variant: 'elevated', selected: true },
      ].map(({ label, ...props }) => (
        <Interactable key={label} borderRadius="medium" style={{ padding: 12 }} {...props}>
          <CoreText>{label}</CoreText>
        </Interactable>
      ))}
    </Layout>
  ),
  // The first has a picture. The next five have none and differ in login, including a capital and
  // a letter outside ASCII, so their fallbacks can be compared. Then come a path meant to fail
  // loading, a very small size, and an avatar without any login.
  Avatar: () => (
    <Row>
      <Avatar src={PICTURE} alt="A mountain" userLogin="nira" size={42} />
      {['nira', 'tomo', 'Quill', 'äon', 'zed'].map((login) => (
        <Avatar key={login} src={null} alt="" userLogin={login} size={42} />
      ))}
      <Avatar src="/nothing-here.png" alt="" userLogin="Broken" size={30} />
      <Avatar src={null} alt="" userLogin="small" size={16} />
      <Avatar src={null} alt="" size={30} borderRadius="medium" />
    </Row>
  ),
  // Only the large spinner passes its own accessibility label; the others rely on the component's
  // default.
  LoadingSpinner: () => (
    <Row>
      <LoadingSpinner size="small" delay={0} />
      <LoadingSpinner delay={0} />
      <LoadingSpinner size="large" delay={0} accessibilityLabel="Loading the recap" />
      <LoadingSpinner delay={0} color="white" />
    </Row>
  ),
  // The peak lies left of the middle, at 12 of 32, so a mirrored copy is easy to tell apart. 96 by
  // 54 is three times the drawing's 32 by 18, so nothing is cropped or stretched.
  CoreImage: () => (
    <Row>
      <CoreImage src={PICTURE} alt="A mountain" style={{ width: 96, height: 54, borderRadius: 8 }} />
      <CoreImage src={PICTURE} alt="" autoMirror style={{ width: 96, height: 54, borderRadius: 8 }} />
    </Row>
  ),
  // Links sit inside running text, where they must wrap and align with the words around them. The
  // disabled one has no press handler.
  CoreLink: () => (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large" gap="s0100">
      <CoreText>
        By going on you accept the <CoreLink onPress={() => {}}>terms</CoreLink>, or{' '}
        <CoreLink variant="inherit" onPress={() => {}}>
          the inherited ones
        </CoreLink>
        , or <CoreLink disabled>none</CoreLink>.
      </CoreText>
    </Layout>
  ),
} satisfies Specimens;
