/*
 * Renders the core components and checks what reaches the DOM: computed styles, roles, labels and
 * the image loads they start. Expected colours come from the theme and pass through `rgb`, so that
 * they compare equal to computed ones. Where time matters, the tests install fake timers before
 * rendering and move them on by hand, inside `act`, so that React has applied the updates before
 * the next check.
 */
import { act, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { isRightToLeft, setNetworkType } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { commonColors, darkTheme, ThemeProvider } from '../theme';
import { Avatar, CoreImage, CoreText, Layout, LoadingSpinner, Title } from '.';

const { colors } = darkTheme;

/**
 * `getByText` throws unless exactly one element matches, so the texts within a test must differ.
 */
const styleOf = (text: string) => getComputedStyle(screen.getByText(text));

/**
 * Lets the DOM rewrite a colour in the form that computed styles use: `#ffffff` becomes `rgb(255,
 * 255, 255)`.
 */
function rgb(color: string): string {
  const probe = document.createElement('i');
  probe.style.color = color;
  return probe.style.color;
}

describe('CoreText', () => {
  it('prefers colorOverride, unless the name is unknown', () => {
    renderWithProviders(
      <>
        <CoreText color="alt" colorOverride="textTag">
          role
        </CoreText>
        <CoreText color="alt" colorOverride="white">
          common
        </CoreText>
        <CoreText color="alt" colorOverride={'nothing' as 'white'}>
          neither
        </CoreText>
      </>,
    );
    // One text for each outcome: a role of the theme, a common colour, and an unknown name, which
    // falls back to `color="alt"`. The cast above is there to get that name past the type.
    expect(['role', 'common', 'neither'].map((text) => styleOf(text).color)).toEqual(
      [colors.textTag, commonColors.white, colors.textAlt].map(rgb),
    );
  });

  it('lets a span inherit the props it does not set', () => {
    renderWithProviders(
      <CoreText type="title" color="alt">
        <CoreText bold>name</CoreText>
        <CoreText color="link">link</CoreText>
      </CoreText>,
    );
    // The bold span sets no colour of its own, so it must show the outer one.
    const outer = rgb(colors.textAlt);
    expect(['name', 'link'].map((text) => styleOf(text).color)).toEqual([outer, rgb(colors.textLink)]);
  });

  // Guards the packed key in `core-text.tsx`: if two props shared a digit, the second text would
  // get the first one's cached style. Each look sets one prop, and `{}` is the plain case. Bold
  // alone gives the key 32, muted 16 and `{}` 0.
  it('caches a distinct style for each combination of props', () => {
    const looks = [
      { bold: true },
      { italic: true },
      { muted: true },
      { transform: 'uppercase' },
      { tabularNums: true },
      { textAlign: 'center' },
      { textShadow: 'legibility' },
      { overMediaShadow: true },
      { family: 'heading' },
      { type: 'caption' },
      {},
    ] as const;
    renderWithProviders(
      <Layout>
        {looks.map((look, at) => (
          <CoreText key={JSON.stringify(look)} {...look}>{`text ${at}`}</CoreText>
        ))}
      </Layout>,
    );
    const classes = looks.map((_, at) => screen.getByText(`text ${at}`).className);
    expect(new Set(classes).size).toBe(looks.length);
  });
});

describe('Title', () => {
  it('has three steps, the headline by default', () => {
    renderWithProviders(
      <>
        <Title>headline</Title>
        <Title size="title" color="textAlt">
          title
        </Title>
      </>,
    );
    // The letter spacing is -1% of the font size: 18 gives -0.18 and 24 gives -0.24.
    const { fontSize: size, letterSpacing, lineHeight, color } = styleOf('title');
    expect([size, letterSpacing, lineHeight, color]).toEqual([
      '18px',
      '-0.18px',
      '23px',
      rgb(colors.textAlt),
    ]);
    expect([styleOf('headline').fontSize, styleOf('headline').letterSpacing]).toEqual(['24px', '-0.24px']);
    expect(screen.getAllByRole('heading')).toHaveLength(2);
  });

  // At 1.2 the 24px headline gets 24 × 1.2 = 28.8, rounded to 29px. At 1.19 it gets no line
  // height, which the browser reports as `normal`. Rounding alone couldn't tell the two apart, as
  // 28.56 also gives 29.
  it.each([
    [1.2, '29px'],
    [1.19, ''],
  ])('sets the height of its lines from a ratio of 1.2 on: %s', (heading, expected) => {
    const theme = { ...darkTheme, lineHeight: { ...darkTheme.lineHeight, heading } };
    renderWithProviders(
      <ThemeProvider theme={theme}>
        <Title>headline</Title>
      </ThemeProvider>,
    );
    expect(styleOf('headline').lineHeight).toBe(expected || 'normal');
  });
});

describe('CoreImage', () => {
  it('has a label unless it is decorative', () => {
    renderWithProviders(
      <>
        <CoreImage src="/a.png" alt="A badge" testID="named" />
        <CoreImage src="/b.png" alt="" testID="plain" />
      </>,
    );
    expect(screen.getAllByRole('img').map((image) => image.getAttribute('aria-label'))).toContain('A badge');
    // `getByTestId` throws if the image is missing, so null here means that the label is absent,
    // not the image.
    expect(screen.getByTestId('plain').getAttribute('aria-label')).toBeNull();
  });

  it('is mirrored by autoMirror in right-to-left layouts', () => {
    const image = <CoreImage src="/a.png" alt="" autoMirror testID="arrow" />;
    const { unmount } = renderWithProviders(image);
    expect(getComputedStyle(screen.getByTestId('arrow')).transform).not.toContain('scaleX(-1)');
    // `CoreImage` asks for the mirror style while rendering, so the direction must change before a
    // fresh mount. Two mounted arrows would also make `getByTestId` throw.
    unmount();
    isRightToLeft.install(true);
    renderWithProviders(image);
    expect(getComputedStyle(screen.getByTestId('arrow')).transform).toContain('scaleX(-1)');
  });
});

it('CoreImage and Avatar load a picture that has failed again, unless another shows', async () => {
  vi.useFakeTimers();
  const loads: HTMLImageElement[] = [];
  // A `function`, as an arrow function can't be called with `new`. The element it returns takes
  // the place of the new instance, so the test can answer each load itself.
  vi.spyOn(window, 'Image').mockImplementation(function load() {
    const image = document.createElement('img');
    loads.push(image);
    return image;
  });
  const pictures = (changing: string) => (
    <>
      <CoreImage src="/a.png" alt="" />
      <CoreImage src={changing} alt="" />
      <Avatar src="/nira.png" alt="" userLogin="nira" size={30} />
    </>
  );
  const { rerender } = renderWithProviders(pictures('/old.png'));
  // `splice(0)` empties the list while handing out its images, so that `loads` afterwards holds
  // only what has started since.
  const refuseAll = () =>
    act(() => {
      for (const image of loads.splice(0)) image.onerror?.('refused');
    });
  refuseAll();
  screen.getByText('n');
  rerender(pictures('/new.png'));
  // Forgets the load of `/new.png` without answering it, so the next check sees only retries.
  // `/old.png` must not be among them, because nothing shows it any more.
  loads.splice(0);
  // Sorted, since the order in which the pictures retry doesn't matter.
  const paths = () => loads.map(({ src }) => new URL(src).pathname).sort();
  await act(() => vi.advanceTimersByTimeAsync(4000));
  expect(paths()).toEqual(['/a.png', '/nira.png']);
  // It stands in until the picture can be loaded.
  screen.getByText('n');
  refuseAll();
  // Coming back online must retry at once, as no timer is moved here. Each change has its own
  // `act`, so that the offline state is applied before the online one.
  for (const type of ['none', 'wifi'] as const) act(() => setNetworkType(type));
  expect(paths()).toEqual(['/a.png', '/nira.png']);
  for (const image of loads.splice(0)) image.onload?.(new Event('load'));
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(screen.queryByText('n')).toBeNull();
  await act(() => vi.advanceTimersByTimeAsync(120_000));
  // The list was emptied when both loads were answered, so this covers all that started since: one
  // for the avatar and, even two minutes on, none for `/a.png`.
  expect(paths()).toEqual(['/nira.png']);
});

it('Avatar shows the first letter when the image is missing', () => {
  const { rerender } = renderWithProviders(<Avatar src={null} alt="Nira" userLogin="nira" size={30} />);
  screen.getByRole('img', { name: 'Nira' });
  screen.getByText('n');
  rerender(<Avatar src="/nira.png" alt="Nira" userLogin="nira" size={30} />);
  // The letter goes as soon as there is a source, before the picture has loaded.
  expect(screen.queryByText('n')).toBeNull();
});

it('LoadingSpinner shows once its delay is over', () => {
  vi.useFakeTimers();
  renderWithProviders(
    <>
      <LoadingSpinner delay={0} />
      <LoadingSpinner delay={500} accessibilityLabel="Loading the recap" />
    </>,
  );
  screen.getByRole('progressbar', { name: 'Loading' });
  // The spinner with a delay of 500 must not be there yet; the one without shows at once, under
  // the default label.
  expect(screen.getAllByRole('progressbar')).toHaveLength(1);
  act(() => vi.advanceTimersByTime(500));
  screen.getByRole('progressbar', { name: 'Loading the recap' });
});

it('Layout resolves theme tokens', () => {
  renderWithProviders(
    <Layout gap="s0100" paddingTop="s4" background="backgroundAlt" borderRadius="extraLarge" testID="box" />,
  );
  const { paddingTop, backgroundColor, borderTopLeftRadius } = getComputedStyle(screen.getByTestId('box'));
  expect([paddingTop, backgroundColor, borderTopLeftRadius]).toEqual([
    '32px',
    rgb(colors.backgroundAlt),
    '16px',
  ]);
});
