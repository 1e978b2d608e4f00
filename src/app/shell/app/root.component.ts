import { Component } from '@angular/core';

@Component({ selector: 'qor-root', template: 'ok' })
export class RootComponent {}
