/*
 * Reads the brand from the config, where an empty app name falls back to the branding's name, then
 * to "Proforma".
 */
import { useConfig } from '@/context/app';

export interface Brand {
  brand: string;
  logo: string;
}

export function useBrand(): Brand {
  const { app, branding } = useConfig().config;
  return { brand: app.app_name || branding.name || 'Proforma', logo: branding.logo };
}
