import { useLazyModule } from '@/ui/data/useLazyModule';
import { FeedbackState } from '@/ui/feedback/FeedbackState';

export interface BizAccountMenuProps {
  onLanguage?: () => unknown;
  onAppearance?: () => unknown;
  onLogout?: () => unknown;
  /** Shows "Switch to ERP app". */
  canSwitchApp?: boolean;
}

/**
 * The account tab's menu for trade customers, with its own side margins; empty unless `bizMenuOn`.
 * It loads its code on first use, so that the area's index stays light.
 */
export function BizAccountMenu(props: BizAccountMenuProps) {
  const { module, failed, retry } = useLazyModule(() => import('./AccountMenu'));
  if (failed) return <FeedbackState error title="Could not load this" onRetry={retry} />;
  return module ? <module.AccountMenu {...props} /> : null;
}
