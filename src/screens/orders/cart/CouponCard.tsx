import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { useCart } from '@/context/shopping/cart';
import { asNumber, asRecord, firstFilled } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { TextLink } from '@/ui/buttons/TextLink';
import { Field } from '@/ui/forms/Field';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { GREEN, RUST } from '../status';
import { useLegible } from '../useLegible';

export function CouponCard() {
  const { coupon, subtotal, setCoupon, removeCoupon } = useCart();
  const { money } = useCurrency();
  const legible = useLegible();
  const [input, setInput] = useState(coupon?.code ?? '');
  const [message, setMessage] = useState('');
  const [applied, setApplied] = useState(!!coupon);
  const text = applied && !coupon ? 'Your cart has changed. Apply the coupon again.' : message;

  async function applyCoupon() {
    setMessage('');
    setApplied(false);
    const code = input.trim();
    if (!code) return;
    const response = await api.coupon(code, subtotal);
    const offered =
      firstFilled(response, 'discount', 'discount_amount') ?? asRecord(response.coupon).discount;
    const discount = response.success ? asNumber(offered) : 0;
    if (discount > 0) {
      setCoupon({ code, discount, subtotal });
      setApplied(true);
      setMessage(`Applied — you saved ${money(Math.min(discount, subtotal))}`);
    } else {
      removeCoupon();
      setMessage(messageOf(response, 'Invalid coupon'));
    }
  }

  function remove() {
    removeCoupon();
    setInput('');
    setMessage('');
    setApplied(false);
  }

  return (
    <View style={styles.section}>
      <Field
        icon="pricetag-outline"
        placeholder="Have a coupon code?"
        autoCapitalize="characters"
        value={input}
        onChangeText={setInput}
        right={
          <View style={styles.button}>
            <TextLink title={coupon ? 'Remove' : 'Apply'} onPress={coupon ? remove : applyCoupon} />
          </View>
        }
      />
      {text ? (
        <Text role="alert" variant="label" style={{ color: legible(coupon ? GREEN : RUST) }}>
          {text}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 6 },
  button: { minWidth: 60, marginVertical: -8 },
});
