/*
 * Makes the captcha available to the templates of importing modules.
 */
import { NgModule } from '@angular/core';
import { CaptchaComponent } from '@app/ui-kit/captcha/captcha.component';

@NgModule({ imports: [CaptchaComponent], exports: [CaptchaComponent] })
export class CaptchaModule {}
