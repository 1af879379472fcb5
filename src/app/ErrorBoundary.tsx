/*
 * Shows an error screen in place of its children once one of them throws while rendering. React
 * first calls getDerivedStateFromError to switch the view, then componentDidCatch to send the
 * report, and recover clears the error and mounts the children afresh. Errors thrown in event
 * handlers or timers don't pass through here.
 */
import { Component, Fragment, type ErrorInfo, type ReactNode } from 'react';

import { reportError } from '@/diagnostics/errors';
import { getAppearanceTheme } from '@/theme/build';

import { ErrorScreen } from './ErrorScreen';

interface State {
  /**
   * Null means that the children are shown.
   */
  error: unknown;
  retryCount: number;
}

/** Catches a render error in any screen, reports it and offers a retry. */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  state: State = { error: null, retryCount: 0 };

  static getDerivedStateFromError(error: unknown) {
    // A thrown null or undefined would read as no error, so it is replaced. React merges this
    // result, which keeps retryCount.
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

  // The new key remounts the whole tree, so the state that caused the error is gone.
  recover = () => this.setState(({ retryCount }) => ({ error: null, retryCount: retryCount + 1 }));

  render() {
    const { error, retryCount } = this.state;
    if (!error) return <Fragment key={retryCount}>{this.props.children}</Fragment>;
    // A plain function call, since a class component can't use hooks.
    const theme = getAppearanceTheme();
    return (
      <ErrorScreen
        theme={theme}
        icon="warning-outline"
        iconColor={theme.warn}
        title="Something went wrong"
        message="This screen could not be displayed. Try again to return to the app."
        action="Try again"
        onAction={this.recover}
        link="Back to start"
      />
    );
  }
}
