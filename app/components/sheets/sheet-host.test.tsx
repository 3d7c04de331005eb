import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Platform, Pressable, Text, TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import { Place, setViewerIdentity } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { type HostedSheetProps, SheetHost, useCloseSheets, useOpenSheet } from './sheet-host';

function Comments({ visible, onClose, title }: HostedSheetProps & { title: string }) {
  const [text, setText] = useState('');
  if (title === 'broken') throw new Error('broken');
  if (!visible) return null;
  return (
    <>
      <TextInput value={text} onChangeText={setText} placeholder={title} />
      <Pressable onPress={onClose}>
        <Text>close</Text>
      </Pressable>
    </>
  );
}

const Card = ({ subject }: { subject: string }) => {
  const open = useOpenSheet();
  return (
    <Pressable onPress={() => open(Comments, subject, { title: subject })}>
      <Text>open {subject}</Text>
    </Pressable>
  );
};

const Link = () => (
  <Pressable onPress={useCloseSheets()}>
    <Text>follow a link</Text>
  </Pressable>
);

const Cards = ({ of }: { of: readonly string[] }) =>
  of.map((subject) => <Card key={subject} subject={subject} />);
const press = (text: string) => fireEvent.click(screen.getByText(text));
const textOf = (subject: string) => screen.queryByPlaceholderText<HTMLInputElement>(subject)?.value;
const type = (subject: string, value: string) =>
  fireEvent.change(screen.getByPlaceholderText(subject), { target: { value } });

it('SheetHost: a text outlives the card that opened the sheet, and a visit to another sheet, but not its viewer', () => {
  setViewerIdentity({ userId: '1' });
  const { rerender } = renderWithProviders(<Cards of={['first']} />);
  press('open first');
  type('first', 'half a com');
  rerender(<Cards of={[]} />);
  expect(textOf('first')).toBe('half a com');

  rerender(
    <>
      <Link />
      <Cards of={['first', 'second']} />
    </>,
  );
  press('close');
  press('open second');
  expect([textOf('first'), textOf('second')]).toEqual([undefined, '']);
  press('follow a link');
  expect(textOf('second')).toBeUndefined();
  press('open first');
  expect(textOf('first')).toBe('half a com');

  act(() => setViewerIdentity({ userId: '2' }));
  expect(textOf('first')).toBeUndefined();
  press('open first');
  expect(textOf('first')).toBe('');
});

it('SheetHost: a text waits while the surface is small, but not for the next viewer', () => {
  setViewerIdentity({ userId: '1' });
  const surface = (isSmall: boolean) => (
    <SheetHost isHidden={isSmall}>
      <Cards of={['first']} />
    </SheetHost>
  );
  const { rerender } = renderWithProviders(surface(false));
  press('open first');
  type('first', 'half a com');
  rerender(surface(true));
  expect(screen.getByPlaceholderText('first').style.display).toBe('none');
  rerender(surface(false));
  expect(textOf('first')).toBe('half a com');
  rerender(surface(true));
  act(() => setViewerIdentity({ userId: '2' }));
  rerender(surface(false));
  expect(textOf('first')).toBeUndefined();
});

it.each([
  ['android', 'none'],
  // There the other surface lies over the sheet.
  ['ios', ''],
] as const)(
  'SheetHost: on %s, an open sheet of a covered surface has the display "%s"',
  (platform, display) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(platform);
    const surface = (isInFront: boolean) => (
      <Place isInFront={isInFront}>
        <SheetHost>
          <Cards of={['first']} />
        </SheetHost>
      </Place>
    );
    const { rerender } = renderWithProviders(surface(true));
    press('open first');
    type('first', 'half a com');
    rerender(surface(false));
    expect(screen.getByPlaceholderText('first').style.display).toBe(display);
    rerender(surface(true));
    expect(textOf('first')).toBe('half a com');
  },
);

it('SheetHost: another subject closes the sheets, and keeps the text in them', () => {
  const surface = (subject: string) => (
    <SheetHost subject={subject}>
      <Cards of={['first']} />
    </SheetHost>
  );
  const { rerender } = renderWithProviders(surface('orla'));
  press('open first');
  type('first', 'half a com');
  rerender(surface('orla'));
  expect(textOf('first')).toBe('half a com');
  rerender(surface('pax'));
  expect(textOf('first')).toBeUndefined();
  press('open first');
  expect(textOf('first')).toBe('half a com');
});

it('SheetHost: a sheet that crashes leaves the surface running, and says so', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  renderWithProviders(<Cards of={['broken', 'first']} />);
  press('open broken');
  await screen.findByText(/Couldn't open this/);
  press('open first');
  expect(textOf('first')).toBe('');
});
