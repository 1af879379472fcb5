import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Announcement } from './announce';
import { Text } from '../Text';

interface LiveMessageProps {
  /** Tells two messages with the same text apart. */
  id?: number;
  text?: string;
}

/**
 * Announces each new message of an open conversation; renders nothing visible. The list itself
 * can't be the live region: it would read out old rows while it scrolls.
 */
export function LiveMessage({ id, text = '' }: LiveMessageProps) {
  const [firstId] = useState(id);
  const [hasNews, setHasNews] = useState(false);
  if (!hasNews && id !== firstId) setHasNews(true);
  const message = hasNews ? text : '';
  return (
    <>
      <Text role="status" style={styles.hidden}>
        <Text key={id} translate={false}>
          {message}
        </Text>
      </Text>
      <Announcement key={id} translate={false}>
        {message}
      </Announcement>
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
