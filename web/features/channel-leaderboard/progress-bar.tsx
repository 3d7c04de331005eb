import { LayoutBox, type Length } from '#web/core-ui/layout';
import { ProgressBarComponent } from '#web/core-ui/notices';
import { colorToken, type StyleWithVariables } from '#web/core-ui/theme';
import { usePageStore } from '#web/platform';

interface LeaderboardProgressBarProps {
  currentContributions: number;
  targetContributions: number;
  /** The bar's colour in CSS; the brand's by default. */
  accentColor?: string | null;
  height: Length;
}

/** A goal's bar. Its leading end stands out from the page: lighter in the dark theme, darker in the light one. */
export function LeaderboardProgressBar(props: LeaderboardProgressBarProps) {
  const { currentContributions, targetContributions, accentColor, height } = props;
  const tint = usePageStore(({ theme }) => (theme === 'dark' ? '255 255 255' : '0 0 0'));
  const color = accentColor || colorToken('color-fill-brand');
  const fill: StyleWithVariables = {
    '--color-background-progress-status': `linear-gradient(to right, transparent 40%, rgb(${tint} / 30%)) ${color}`,
  };
  const share = targetContributions > 0 ? Math.min(1, currentContributions / targetContributions) : 0;
  return (
    <LayoutBox display="flex" alignItems="center" fullWidth fullHeight padding={{ y: 0.5 }}>
      <LayoutBox flexGrow={1} background="base" borderRadius="medium" style={fill}>
        <ProgressBarComponent value={share * 100} height={height} borderRadius="rounded" />
      </LayoutBox>
    </LayoutBox>
  );
}
