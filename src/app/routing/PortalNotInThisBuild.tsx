import { View } from '@/ui/View';

/** Placeholder for the staff portals, which ship in separate builds. */
export const PortalNotInThisBuild = () => <View style={{ flex: 1 }} />;
