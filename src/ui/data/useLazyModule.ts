import { useLoad } from './useLoad';

/**
 * Code that is loaded on first use: `useLazyModule(() => import('./ZoomStage'))`.
 * In a browser the download can fail; then `failed` is true and `retry` tries again.
 */
export function useLazyModule<Module>(
  load: () => Promise<Module>,
  { key, enabled = true }: { key?: string; enabled?: boolean } = {},
) {
  const { data, loading, reload } = useLoad(
    () =>
      load().then(
        (module) => ({ key, module }),
        () => ({ key, module: undefined }),
      ),
    [key],
    undefined,
    { enabled, refreshOnReturn: false },
  );
  const settled = data?.key === key ? data : undefined;
  return {
    module: settled?.module,
    failed: !loading && settled !== undefined && settled.module === undefined,
    retry: reload,
  };
}
