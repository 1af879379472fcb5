/*
 * Checks that a failed write in `completeOnboarding` reaches its caller, by making the next
 * `setItem` reject once.
 */
import { expect, it, vi } from 'vitest';

import { keyValue } from '@/platform/store';

import { completeOnboarding } from './onboarding';

it('rejects when the completion cannot be stored, so that the screen stays', async () => {
  vi.spyOn(keyValue, 'setItem').mockRejectedValueOnce(new Error('The disk is full.'));
  await expect(completeOnboarding()).rejects.toThrow('The disk is full.');
});
