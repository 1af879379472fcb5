const OTHERS = CSS.supports('selector(::-moz-focus-inner)') ? /::?-(ms|webkit)-/ : /::?-(ms|moz)-/;

/**
 * The toolkit offers each browser the rules of all of them, and a refused one costs a tenth of a
 * second at the start of a large script, for the trace of the failure. This refuses them for free.
 */
export function refuseOtherBrowsersRules() {
  const { insertRule } = CSSStyleSheet.prototype;
  CSSStyleSheet.prototype.insertRule = function (rule, index) {
    // No Error: its trace is what takes the time.
    if (OTHERS.test(rule)) throw 'another browser’s rule';
    return insertRule.call(this, rule, index);
  };
}
