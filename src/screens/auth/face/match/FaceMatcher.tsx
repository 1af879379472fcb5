/*
 * Runs the comparison inside a web page and reports a single yes or no. The page first announces
 * that it is ready, gets the two images, and answers with the faces it measured; `showSamePerson`
 * then decides.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { asList, asRecord } from '@/net/reading';
import type { HtmlFrameHandle } from '@/ui/media/frameTypes';
import { HtmlFrame } from '@/ui/media/HtmlFrame';
import { View } from '@/ui/View';

import { readFaces, showSamePerson } from './faces';
import { requestFaces } from './matchPage';

export { matchPage } from './matchPage';

interface FaceMatcherProps {
  page: string;
  images: [string, string];
  /** False, too, when an image shows no face or anything fails. */
  onResult: (isSamePerson: boolean) => void;
}

/** A hidden web view that compares the faces in two images, once. */
export function FaceMatcher({ page, images, onResult }: FaceMatcherProps) {
  const frame = useRef<HtmlFrameHandle>(null);
  // Every failure path ends here, so an error can never count as a match.
  const refuse = () => onResult(false);
  const handleMessage = (text: string) => {
    // A message with `ready` starts the request; one without it is taken as the answer, with one
    // list of faces per image.
    const { ready, faces } = asRecord(JSON.parse(text));
    if (ready) requestFaces((message) => frame.current?.post(message), images).catch(refuse);
    else onResult(showSamePerson(asList(faces, readFaces)));
  };
  return (
    <View aria-hidden style={styles.hidden}>
      <HtmlFrame
        ref={frame}
        html={page}
        title="Face verification"
        onMessage={handleMessage}
        onError={refuse}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, opacity: 0, pointerEvents: 'none' },
});
