/*
 * Lays out the icons exported by the component library in a grid, found by export name, so a new
 * export appears without a change here.
 */
import { View } from 'react-native';
import * as components from '#app/components';
import type { Specimens } from '../specimen';

/**
 * IconGift passes the pattern; IconButton would pass too and is excluded by name. At 12.5% width,
 * eight icons fill a row.
 */
const icons = Object.entries(components).filter(
  ([name]) => /^Icon[A-Z]/.test(name) && name !== 'IconButton',
) as [string, components.IconComponent][];

export default {
  Icons: () => (
    <components.Layout background="backgroundBase" padding="s0100" borderRadius="large">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        {icons.map(([name, Icon]) => (
          <View key={name} style={{ width: '12.5%', alignItems: 'center', paddingVertical: 8 }}>
            <Icon size={24} testID={name} />
          </View>
        ))}
      </View>
    </components.Layout>
  ),
} satisfies Specimens;
