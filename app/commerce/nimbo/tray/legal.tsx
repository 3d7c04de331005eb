import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text } from 'react-native';
import {
  CoreLink,
  defineMessages,
  fontFamily,
  fontSize,
  MAX_FONT_SIZE_MULTIPLIER,
  useTheme,
} from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints, links, noop } from '#app/platform';
import { openTermsOfSale } from '../../core';

const messages = defineMessages({
  renewal: {
    id: 'NimboLegal.renewal',
    defaultMessage:
      'Renews monthly until you cancel. See <benefits>benefits</benefits> and <terms>terms</terms>.',
  },
  renewalMonths: {
    id: 'NimboLegal.renewalMonths',
    defaultMessage:
      'Renews every {months, plural, one {month} other {# months}} until you cancel. See <benefits>benefits</benefits> and <terms>terms</terms>.',
  },
  consent: {
    id: 'NimboLegal.consent',
    defaultMessage:
      'By subscribing you accept our <terms>Terms of Sale</terms> and <privacy>Privacy Notice</privacy>.',
  },
  privacyTitle: { id: 'NimboLegal.privacyTitle', defaultMessage: 'Privacy Notice' },
});

type LinkKind = 'terms' | 'privacy' | 'benefits';

const styles = StyleSheet.create({
  link: { fontFamily: fontFamily.bodySemibold },
  paragraph: {
    fontFamily: fontFamily.bodyRegular,
    fontSize: fontSize.small,
    lineHeight: 16,
    textAlign: 'center',
  },
  tight: { lineHeight: 14 },
});

function LegalParagraph({ tighten, children }: { tighten: boolean; children: ReactNode }) {
  const color = useTheme().colors.textAlt2;
  return (
    <Text
      style={[styles.paragraph, tighten && styles.tight, { color }]}
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
    >
      {children}
    </Text>
  );
}

function LegalLink({
  kind,
  onTermsPress,
  children,
}: {
  kind: LinkKind;
  onTermsPress(): void;
  children: string;
}) {
  const intl = useIntl();
  function open() {
    const { site, help } = endpoints();
    if (kind === 'terms') {
      onTermsPress();
      openTermsOfSale(intl);
    } else if (kind === 'privacy') {
      openLegalLink(`${site}/p/legal/privacy-notice/`, intl.formatMessage(messages.privacyTitle));
    } else {
      links().openURL(`${help}/s/article/vexora-nimbo-guide#benefits`).catch(noop);
    }
  }
  return (
    // Without an underline, the weight sets a link apart for those who can't tell its colour.
    <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={styles.link}>
      <CoreLink underline={false} size={fontSize.small} onPress={open} testID={`nimbo-tray-legal-${kind}`}>
        {children}
      </CoreLink>
    </Text>
  );
}

interface NimboLegalProps {
  /** How long the plan runs before it renews. */
  months: number;
  tighten: boolean;
  onTermsPress(): void;
}

export function NimboLegal({ months, tighten, onTermsPress }: NimboLegalProps) {
  const { formatMessage } = useIntl();
  const link = (kind: LinkKind) => (chunks: ReactNode[]) => (
    <LegalLink key={kind} kind={kind} onTermsPress={onTermsPress}>
      {chunks.join('')}
    </LegalLink>
  );
  return (
    <>
      <LegalParagraph tighten={tighten}>
        {formatMessage(months > 1 ? messages.renewalMonths : messages.renewal, {
          months,
          benefits: link('benefits'),
          terms: link('terms'),
        })}
      </LegalParagraph>
      <LegalParagraph tighten={tighten}>
        {formatMessage(messages.consent, { terms: link('terms'), privacy: link('privacy') })}
      </LegalParagraph>
    </>
  );
}
