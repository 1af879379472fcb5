import { registerRootComponent } from 'expo';

import { App } from './App';
import { begin } from './begin';

begin();
registerRootComponent(App);
