/*
 * Turns a panel's Markdown into native texts, images and views. PanelDescription parses the source
 * and hands the tokens to renderBlocks, which calls itself for quotes and list items and leaves
 * inline content to renderSpans. A single link handler is passed down through these functions, so
 * the allow rule and the press callback live in one place. Paragraphs are split into runs first,
 * so that an image becomes a sibling of the text around it.
 */
import type { MarkedToken, Tokens } from 'marked';
import { Fragment, type ReactNode, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  CoreInteractive,
  CoreLink,
  CoreText,
  type CoreTextProps,
  MAX_FONT_SIZE_MULTIPLIER,
  spacing,
  useTheme,
} from '#app/components';
import { noop } from '#app/platform';
import { isAllowedProfilePanelURL, openProfilePanelURL } from './link-rule';
import { builtIn, decodeEntities, type ParagraphRun, parseMarkdown, plainTextOf, runsOf } from './markdown';
import { PanelImage } from './panel-image';

/** Returns the press handler for a link's target, or undefined if the link is refused. */
type LinkHandler = (href: string | undefined) => (() => void) | undefined;

/**
 * The Fragment carries the key, so a callback may return a bare string or null.
 */
const renderEach = <Item,>(items: readonly Item[], render: (item: Item, index: number) => ReactNode) =>
  items.map((item, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a parsed text never reorders
    <Fragment key={index}>{render(item, index)}</Fragment>
  ));

/**
 * Inline formatting nests, as in bold within italics, so this and renderSpan call each other until
 * a token has only words left.
 */
const renderSpans = (tokens: MarkedToken[], handlerOf: LinkHandler): ReactNode =>
  renderEach(tokens, (token) => renderSpan(token, handlerOf));

/** A block of text. Channels write codes and addresses that viewers copy. */
const BlockText = (props: CoreTextProps) => <CoreText muted selectable {...props} />;

function renderSpan(token: MarkedToken, handlerOf: LinkHandler): ReactNode {
  switch (token.type) {
    case 'strong':
      return <CoreText bold>{renderSpans(builtIn(token.tokens), handlerOf)}</CoreText>;
    case 'em':
      return <CoreText italic>{renderSpans(builtIn(token.tokens), handlerOf)}</CoreText>;
    case 'del':
      return (
        <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={styles.struck}>
          {renderSpans(builtIn(token.tokens), handlerOf)}
        </Text>
      );
    // A link's own formatting is flattened: `[*a* b](…)` shows as "a b" in bold. Without a
    // handler, the same words appear as ordinary text.
    case 'link': {
      const onPress = handlerOf(token.href);
      if (!onPress) return plainTextOf(token);
      return (
        <CoreText bold>
          {/* Holding a link selects its text, and mustn't open it as well. */}
          <CoreLink onPress={onPress} onLongPress={noop}>
            {plainTextOf(token)}
          </CoreLink>
        </CoreText>
      );
    }
    // Plain words, line breaks and inline code end here. So does an image that runsOf can't lift
    // out, such as one inside bold text, which then shows as its alternative text.
    default:
      return plainTextOf(token);
  }
}

function renderRun(run: ParagraphRun, handlerOf: LinkHandler): ReactNode {
  if (run.kind === 'text') return <BlockText>{renderSpans(run.tokens, handlerOf)}</BlockText>;
  // The lexer leaves character references in the address, so `?a=1&amp;b=2` must become `?a=1&b=2`
  // before it is loaded. The link's address needs no such step here, because the handler decodes
  // it.
  const image = <PanelImage src={decodeEntities(run.image.href)} alt={run.image.text} />;
  const onPress = handlerOf(run.href);
  if (!onPress) return image;
  return (
    <CoreInteractive accessibilityRole="link" onPress={onPress}>
      {image}
    </CoreInteractive>
  );
}

/**
 * A task item shows its box even in a numbered list. Other numbered items count from the list's
 * own start: with a start of 3, the item at index 2 shows "5.". Each item's content goes back
 * through renderBlocks, which is how lists nest.
 */
function renderList({ items, ordered, start }: Tokens.List, handlerOf: LinkHandler): ReactNode {
  return (
    <View role="list" style={styles.list}>
      {renderEach(items, (item, index) => (
        <View role="listitem" style={styles.row}>
          <CoreText muted>
            {item.task ? (item.checked ? '☑' : '☐') : ordered ? `${Number(start) + index}.` : '•'}
          </CoreText>
          <View style={styles.cell}>{renderBlocks(builtIn(item.tokens), handlerOf)}</View>
        </View>
      ))}
    </View>
  );
}

/**
 * Cells share their row's width equally, so columns line up without measuring as long as each row
 * has as many cells as the header. The lexer sees to that by padding or cutting the rows.
 */
function renderTable({ header, rows }: Tokens.Table, handlerOf: LinkHandler): ReactNode {
  return renderEach([header, ...rows], (cells) => (
    <View style={styles.row}>
      {renderEach(cells, (cell) => (
        <View style={styles.cell}>
          <BlockText bold={cell.header} textAlign={cell.align ?? undefined}>
            {renderSpans(builtIn(cell.tokens), handlerOf)}
          </BlockText>
        </View>
      ))}
    </View>
  ));
}

/**
 * A component and not a branch of renderBlock, because the theme comes from a hook and renderBlock
 * is called in loops and conditions.
 */
function Rule() {
  return <View style={[styles.rule, { backgroundColor: useTheme().colors.borderBase }]} />;
}

const renderBlocks = (tokens: MarkedToken[], handlerOf: LinkHandler): ReactNode =>
  renderEach(tokens, (token) => renderBlock(token, handlerOf));

function renderBlock(token: MarkedToken, handlerOf: LinkHandler): ReactNode {
  switch (token.type) {
    // The words of a tight list item arrive as a block-level text token, which is laid out just
    // like a paragraph.
    case 'paragraph':
    case 'text':
      return renderEach(runsOf(builtIn(token.tokens)), (run) => renderRun(run, handlerOf));
    case 'heading':
      return (
        <BlockText bold type={token.depth <= 2 ? 'title' : 'body'} accessibilityRole="header">
          {renderSpans(builtIn(token.tokens), handlerOf)}
        </BlockText>
      );
    case 'blockquote':
      return <View style={styles.quote}>{renderBlocks(builtIn(token.tokens), handlerOf)}</View>;
    case 'list':
      return renderList(token, handlerOf);
    case 'table':
      return renderTable(token, handlerOf);
    case 'hr':
      return <Rule />;
    // The fallback token of parseMarkdown, which holds the whole source, is drawn here too.
    // Trimming the end removes the line break that would leave an empty line.
    case 'code':
    case 'html':
      return <BlockText>{token.text.trimEnd()}</BlockText>;
    default:
      return null;
  }
}

interface PanelDescriptionProps {
  description: string;
  /** Called before an allowed link opens. */
  onLinkPress(): void;
}

/** A panel's Markdown. HTML shows as it was typed, and a refused link as plain text. */
export function PanelDescription({ description, onLinkPress }: PanelDescriptionProps) {
  // Only a new text is parsed again. The handler below is rebuilt on each render, so it calls the
  // latest onLinkPress.
  const tokens = useMemo(() => parseMarkdown(description), [description]);
  const handlerOf: LinkHandler = (href = '') => {
    // Decoding comes before the check, so that the address checked is the one opened: `&#47;` has
    // already become `/` when the rule reads it.
    const url = decodeEntities(href);
    if (!isAllowedProfilePanelURL(url)) return undefined;
    return () => {
      onLinkPress();
      openProfilePanelURL(url);
    };
  };
  return <View style={styles.blocks}>{renderBlocks(tokens, handlerOf)}</View>;
}

const styles = StyleSheet.create({
  blocks: { gap: spacing.s0100 },
  quote: { gap: spacing.s0100, paddingStart: spacing.s0150 },
  list: { gap: spacing.s0050 },
  row: { flexDirection: 'row', gap: spacing.s0100 },
  cell: { flex: 1, gap: spacing.s0050 },
  rule: { height: StyleSheet.hairlineWidth },
  struck: { textDecorationLine: 'line-through' },
});
