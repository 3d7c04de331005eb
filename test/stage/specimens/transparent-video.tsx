import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '#app/components';
import { TransparentVideo } from '#app/components/transparent-video';
import { Row, type Specimens } from '../specimen';

const SQUARE = { width: 110, height: 110 };
const ORBIT = { uri: '/test/stage/art/orbit.webm', width: 240, height: 480 };
const BROKEN = { ...ORBIT, uri: 'data:video/webm;base64,AAAA' };
const STILL = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 6 6"><circle cx="3" cy="3" r="1" fill="#ffc83d"/></svg>',
)}`;

function Clips() {
  const [paused, setPaused] = useState(true);
  return (
    <Row>
      <View style={{ backgroundColor: '#0a6e62', borderRadius: 12 }}>
        <TransparentVideo source={{ webm: ORBIT }} loop paused={paused} style={SQUARE} testID="clip" />
      </View>
      <TransparentVideo source={{ webm: BROKEN, fallbackImage: STILL }} style={SQUARE} testID="broken-clip" />
      {/* The key makes it another button, which takes a press at once. */}
      <Button key={String(paused)} onPress={() => setPaused(!paused)}>
        {paused ? 'Play' : 'Pause'}
      </Button>
    </Row>
  );
}

export default { TransparentVideo: Clips } satisfies Specimens;
