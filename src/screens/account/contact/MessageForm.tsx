import { StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Card } from '@/ui/layout/Card';

import type { ContactForm } from './useContactForm';
import { Notice } from '../kit/blocks';
import { accountStyles } from '../kit/styles';

export function MessageForm({ form }: { form: ContactForm }) {
  const { success } = useTheme();
  const shared = useStyles(accountStyles);
  if (form.sent) {
    return (
      <Notice
        icon={{ set: 'material', name: 'check-decagram', color: success }}
        title="Message sent"
        text="Thank you for reaching out. Our team will get back to you shortly."
      />
    );
  }
  const { ref, value, onChangeText } = form.field('message');
  return (
    <Card style={shared.form}>
      <FormLock busy={form.busy}>
        <Field
          {...form.field('name')}
          icon="person-outline"
          placeholder="Your name"
          autoCapitalize="words"
        />
        <Field
          {...form.field('email')}
          icon="mail-outline"
          placeholder="Email address"
          keyboardType="email-address"
        />
        <Field
          {...form.field('phone')}
          icon="call-outline"
          placeholder="Phone (optional)"
          keyboardType="phone-pad"
        />
        <Field
          ref={ref}
          value={value}
          onChangeText={onChangeText}
          placeholder="How can we help?"
          multiline
          autoCorrect
          autoCapitalize="sentences"
          style={styles.message}
        />
      </FormLock>
      <FormMessage text={form.error} />
      <GradientButton
        title={form.busy ? 'Sending…' : 'Send Message'}
        loading={form.busy}
        onPress={form.submit}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ message: { minHeight: 116, paddingVertical: 12 } });
