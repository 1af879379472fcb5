import { Component, Fragment, type ErrorInfo, type ReactNode } from 'react';

import { reportError } from '@/diagnostics/errors';
import { getAppearanceTheme } from '@/theme/build';

import { ErrorScreen } from './ErrorScreen';

interface State {
  error: unknown;
  tries: number;
}

/** Turns a failure while drawing any page into a way back, and reports it. */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  state: State = { error: null, tries: 0 };

  static getDerivedStateFromError(error: unknown) {
    return { error: error ?? new Error('Unknown failure') };
  }

  componentDidCatch(error: unknown, info: ErrorInfo) {
    const { message, stack } = error instanceof Error ? error : new Error(String(error));
    reportError({
      source: 'render',
      message: `A screen could not be displayed: ${message.slice(0, 300)}`,
      stack: stack?.slice(0, 2000),
      extra: { componentStack: info.componentStack?.slice(0, 2000) },
      fatal: false,
    });
  }

  // Everything below is mounted afresh: a page that failed once is not asked to go on.
  recover = () => this.setState(({ tries }) => ({ error: null, tries: tries + 1 }));

  render() {
    const { error, tries } = this.state;
    if (!error) return <Fragment key={tries}>{this.props.children}</Fragment>;
    const theme = getAppearanceTheme();
    return (
      <ErrorScreen
        theme={theme}
        icon="warning-outline"
        iconColour={theme.warn}
        title="Something went wrong"
        message="This screen could not be displayed. Try again to return to the app."
        action="Try again"
        onAction={this.recover}
        link="Back to start"
      />
    );
  }
}
