import { BottomSheet, type IconComponent, useDeferUntilClosed, useOpenedOnce } from '#app/components';
import { ReportWizard } from '#app/portal/report';

export interface MediaCardOption {
  key: string;
  label: string;
  icon: IconComponent;
  onPress(): void;
}

interface MediaCardOptionsSheetProps {
  visible: boolean;
  onClose(): void;
  title: string;
  options: readonly MediaCardOption[];
  testID: string;
}

/** A card's menu. An option runs once the sheet has closed, since most open a sheet of their own. */
export function MediaCardOptionsSheet({ options, ...sheet }: MediaCardOptionsSheetProps) {
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: sheet.visible, onClose: sheet.onClose });
  return (
    <BottomSheet {...sheet} onClosed={onClosed}>
      {options.map(({ key, label, icon, onPress }) => (
        <BottomSheet.Item
          key={key}
          icon={icon}
          onPress={() => deferUntilClosed(onPress)}
          testID={`${sheet.testID}-${key}`}
        >
          {label}
        </BottomSheet.Item>
      ))}
    </BottomSheet>
  );
}

interface MediaCardReportWizardProps {
  visible: boolean;
  onClose(): void;
  channelId: string;
  channelDisplayName: string;
  report: { contentType: string; contentID?: string };
  onTargetBlocked?(): void;
}

/** A card's report wizard. Renders nothing until it is first opened. */
export function MediaCardReportWizard({ channelId, report, ...wizard }: MediaCardReportWizardProps) {
  return useOpenedOnce(wizard.visible) && <ReportWizard {...wizard} {...report} targetUserID={channelId} />;
}
