/*
 * Renders one piece of a quote request as an editable row. It holds no state: what it shows comes
 * from entries, and an edit goes back through onChange as a whole new QuoteEntries object in which
 * only this piece's quantity or comment differs. The form keeps that object and hands it to all
 * its rows, and enquiryOf later turns the same texts into the items that are sent.
 */
import { StyleSheet } from 'react-native';

import { pieceImages, pieceTitle, type PieceRecord } from '@/net/piece';
import { bizStyles } from '@/screens/business';
import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { Field } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { View } from '@/ui/View';

import { codeOf, MAX_COMMENT_LENGTH, type QuoteEntries } from './enquiry';

interface PieceRowProps {
  piece: PieceRecord;
  placeholder: string;
  theme: AppTheme;
  entries: QuoteEntries;
  onChange: (entries: QuoteEntries) => void;
}

/** A piece of the request, with its quantity and a comment. */
export function PieceRow({ piece, placeholder, theme, entries, onChange }: PieceRowProps) {
  const styles = stylesFor(theme, makeStyles);
  const { id } = piece;
  const { quantities, comments } = entries;
  const code = codeOf(piece);
  const setQuantity = (text: string) => {
    // Keeps digits only, so a pasted "1a2" becomes "12". A cleared field is stored as an empty
    // string, which the ?? below leaves alone, so the default 1 doesn't jump back while the
    // customer is typing. enquiryOf sends 1 for an empty text and for "0".
    const digits = text.replace(/\D/g, '');
    onChange({ ...entries, quantities: { ...quantities, [id]: digits } });
  };
  const setComment = (text: string) => {
    // Cut here as well as by the field's maxLength, so that the stored comment can't exceed the
    // length that enquiryOf sends.
    const comment = text.slice(0, MAX_COMMENT_LENGTH);
    onChange({ ...entries, comments: { ...comments, [id]: comment } });
  };
  return (
    <View style={styles.piece}>
      <HStack>
        <SafeImage
          uri={sizedImageUrl(pieceImages(piece)[0], bizStyles.thumb.width)}
          iconName="diamond-outline"
          label=""
          style={bizStyles.thumb}
        />
        <View style={styles.names}>
          <Text style={styles.title}>{pieceTitle(piece)}</Text>
          <Text translate={false} style={styles.code}>
            {code}
          </Text>
        </View>
        <Text style={styles.code}>Qty</Text>
        <TextInput
          accessibilityLabel={`Quantity for ${code || 'piece'}`}
          keyboardType="number-pad"
          selectTextOnFocus
          placeholder="1"
          placeholderTextColor={theme.faint}
          value={quantities[id] ?? '1'}
          onChangeText={setQuantity}
          style={[bizStyles.input, styles.quantity]}
        />
      </HStack>
      <Field
        theme={theme}
        autoCapitalize="sentences"
        maxLength={MAX_COMMENT_LENGTH}
        placeholder={placeholder}
        accessibilityLabel={`Comment for ${code || 'piece'}`}
        value={comments[id] ?? ''}
        onChangeText={setComment}
      />
    </View>
  );
}

/**
 * The minWidth of 0 lets the names shrink below their natural width, so that a long title wraps
 * instead of pushing the quantity field out of the row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    piece: {
      gap: 10,
      paddingVertical: 14,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: t.line,
    },
    names: { flex: 1, minWidth: 0, marginRight: 11 },
    title: { ...headingFont(t), color: t.ink, fontSize: 15, lineHeight: 21 },
    code: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
    quantity: {
      width: 54,
      marginLeft: 11,
      paddingHorizontal: 0,
      borderColor: t.line,
      color: t.ink,
      fontWeight: '700',
      textAlign: 'center',
    },
  });
