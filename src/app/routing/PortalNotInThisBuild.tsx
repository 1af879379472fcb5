import { View } from '@/ui/View';

/** Stands in for the staff portals, which builds of their own contain. */
export const PortalNotInThisBuild = () => <View style={{ flex: 1 }} />;
