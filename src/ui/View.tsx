import { View as NativeView, type ViewProps as NativeViewProps } from 'react-native';

import { useCornerShape } from './displayPrefs';

export interface ViewProps extends NativeViewProps {
  ref?: React.Ref<NativeView>;
}

/** A `View` that applies the user's corner shape. */
export function View(props: ViewProps) {
  return <NativeView {...props} style={useCornerShape(props.style)} />;
}
