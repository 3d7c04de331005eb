import { BottomSheet, type HostedSheetProps, type IconComponent, useDeferUntilClosed } from '#app/components';

export interface MediaCardOption {
  key: string;
  label: string;
  icon: IconComponent;
  /** Must also work after the card has unmounted, as the function of `useOpenSheet` does. */
  onPress(): void;
}

interface MediaCardOptionsSheetProps extends HostedSheetProps {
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
