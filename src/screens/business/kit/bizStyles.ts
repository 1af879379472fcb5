import { StyleSheet } from 'react-native';

/** Sizes and spacing of rows and inputs; add the theme's colours. The quote form uses them too. */
export const bizStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  /** A row's icon disc, title, subtitle and value. */
  rowIc: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    marginRight: 11,
  },
  rowT: { fontSize: 13.5, fontWeight: '800' },
  rowS: { fontSize: 11.5, marginTop: 2 },
  rowV: { fontSize: 13.5, fontWeight: '900', marginLeft: 8 },
  thumb: { width: 54, height: 54, borderRadius: 12, overflow: 'hidden', marginRight: 11 },
  input: { height: 48, borderWidth: 1, borderRadius: 10, paddingHorizontal: 12, fontSize: 14 },
  btn: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    minHeight: 48,
    borderRadius: 10,
    paddingHorizontal: 16,
  },
  btnT: { color: '#ffffff', fontSize: 13.5, fontWeight: '900' },
});
