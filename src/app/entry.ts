/*
 * Runs bootstrap first, then registers App as the root component.
 */
import { registerRootComponent } from 'expo';

import { App } from './App';
import { bootstrap } from './bootstrap';

bootstrap();
registerRootComponent(App);
