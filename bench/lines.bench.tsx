import { noop } from '#app/platform';
import './dom';
import { ApolloProvider } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { createIntl, RawIntlProvider } from 'react-intl';
import { View } from 'react-native';
import { type ChatEvent, rawTextOf } from '#app/chat';
import { type BadgeRegistry, ChatLine, type ChatLineHost, ChatLineHostContext } from '#app/chat-lines';
import { CoreText } from '#app/components';
import { mixedLines, sampleBadges } from '../app/chat-lines/testing/sample-lines';
import { createTestGraphQLClient } from '../test/kit/graphql';
import { compare } from './harness';

const LINES = 150;

const { client } = createTestGraphQLClient();
const intl = createIntl({ locale: 'en' });
const badges: BadgeRegistry = sampleBadges;
const host: ChatLineHost = {
  channelId: '1',
  channelLogin: 'orla',
  channelPrimaryColorHex: 'FF69B4',
  isCurrentUserModerator: false,
  openMessageMenu: noop,
};

/** Renders the rows, then unmounts them. */
function renderRows(rows: ReactNode): string {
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

// New lines for each render, because a line caches its segments.
const renderLines = () =>
  renderRows(
    mixedLines(LINES).map((line) => (
      <ChatLine
        key={line.id}
        line={line}
        badgeRegistry={badges}
        currentUserLogin="viewer"
        onPressUsername={noop}
        onPressEmote={noop}
      />
    )),
  );

const nameOf = (line: ChatEvent) => ('displayName' in line ? line.displayName : '');
const textOf = (line: ChatEvent) =>
  'body' in line ? rawTextOf(line.body) : 'just subscribed at Tier 1, for three months!';

const renderTexts = (renderText: (line: ChatEvent) => ReactNode) => () =>
  renderRows(
    mixedLines(LINES).map((line) => (
      <View key={line.id} style={{ paddingHorizontal: 12, paddingVertical: 3 }}>
        {renderText(line)}
      </View>
    )),
  );

if (!renderLines().includes('Welcome everybody!')) throw new Error('The lines were not rendered');

const ratio = await compare({
  name: `${LINES} mixed lines, against a time, a name and a text each`,
  ours: renderLines,
  baseline: renderTexts((line) => (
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
  ours: renderLines,
  baseline: renderTexts((line) => <CoreText>{`21:05 ${nameOf(line)}: ${textOf(line)}`}</CoreText>),
  rounds: 15,
});
if (ratio > 2.5) process.exitCode = 1;
