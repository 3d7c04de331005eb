import type { ComponentType, ReactNode } from 'react';
import { darkTheme, type HostedSheetProps, lazyComponent, ThemeProvider, useTheme } from '#app/components';
import { useObstructCards } from './obstruction';

/** Gives controls over a video the opaque theme, in place of the translucent one. */
export function OpaqueTheme({ children }: { children?: ReactNode }) {
  const theme = useTheme();
  return <ThemeProvider theme={theme.name === 'overlay' ? darkTheme : theme}>{children}</ThemeProvider>;
}

/** A sheet that a card opens with `useOpenSheet`. Its code loads at the first opening, and the cards pause under it. */
export function cardSheet<Props extends HostedSheetProps>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const Sheet = lazyComponent(load);
  return function CardSheet(props: Props) {
    useObstructCards(props.visible);
    return <Sheet {...props} />;
  };
}
