import './dom';
import { ApolloProvider } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { createIntl, RawIntlProvider } from 'react-intl';
import { View } from 'react-native';
import type { ChatEvent } from '#app/chat';
import { type BadgeRegistry, ChatLine, type ChatLineHost, ChatLineHostContext } from '#app/chat-lines';
import { CoreText } from '#app/components';
import { mixedLines, sampleBadges } from '../app/chat-lines/testing/sample-lines';
import { createTestGraphQLClient } from '../test/kit/graphql';
import { compare } from './harness';

const LINES = 150;

const { client } = createTestGraphQLClient();
const intl = createIntl({ locale: 'en' });
const nothing = () => {};
const badges: BadgeRegistry = sampleBadges;
const host: ChatLineHost = {
  channelId: '1',
  channelLogin: 'orla',
  channelPrimaryColorHex: 'FF69B4',
  isCurrentUserModerator: false,
  openMessageMenu: nothing,
};

/** Draws the rows on the page and takes them away again. */
function draw(rows: ReactNode): string {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  flushSync(() =>
    root.render(
      <ApolloProvider client={client}>
        <RawIntlProvider value={intl}>
          <ChatLineHostContext value={host}>{rows}</ChatLineHostContext>
        </RawIntlProvider>
      </ApolloProvider>,
    ),
  );
  const text = place.textContent ?? '';
  root.unmount();
  place.remove();
  return text;
}

// Made anew for each drawing: a line keeps what its text was cut into.
const drawLines = () =>
  draw(
    mixedLines(LINES).map((line) => (
      <ChatLine
        key={line.id}
        line={line}
        badgeRegistry={badges}
        currentUserLogin="viewer"
        onPressUsername={nothing}
        onPressEmote={nothing}
      />
    )),
  );

const nameOf = (line: ChatEvent) => ('displayName' in line ? line.displayName : '');
const textOf = (line: ChatEvent) =>
  'body' in line ? line.body : 'just subscribed at Tier 1, for three months!';

const drawTexts = (drawText: (line: ChatEvent) => ReactNode) => () =>
  draw(
    mixedLines(LINES).map((line) => (
      <View key={line.id} style={{ paddingHorizontal: 12, paddingVertical: 3 }}>
        {drawText(line)}
      </View>
    )),
  );

if (!drawLines().includes('Welcome everybody!')) throw new Error('The lines were not drawn');

const ratio = await compare({
  name: `${LINES} mixed lines, against a time, a name and a text each`,
  ours: drawLines,
  baseline: drawTexts((line) => (
    <CoreText>
      <CoreText type="caption" color="alt-2">
        21:05
      </CoreText>{' '}
      <CoreText bold>{nameOf(line)}</CoreText>: {textOf(line)}
    </CoreText>
  )),
  rounds: 15,
});
await compare({
  name: '  the same, against one unformatted text each',
  ours: drawLines,
  baseline: drawTexts((line) => <CoreText>{`21:05 ${nameOf(line)}: ${textOf(line)}`}</CoreText>),
  rounds: 15,
});
if (ratio > 2.5) process.exitCode = 1;
