/**
 * For requests of which only the newest counts:
 * `const isLatest = requests.start(); await …; if (!isLatest()) return;`
 */
export function createLatest() {
  let newest = 0;
  const watch = () => {
    const own = newest;
    return () => own === newest;
  };
  return {
    /** Overtakes whatever is under way; without a request of its own, this cancels it. */
    start() {
      newest++;
      return watch();
    },
    /** The same check for a part of what is already under way. */
    watch,
  };
}
