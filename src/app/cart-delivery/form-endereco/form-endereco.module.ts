import { NgModule } from '@angular/core';
import { EnderecoComponent } from '@app/cart-delivery/form-endereco/endereco.component';
import { FormEnderecoComponent } from '@app/cart-delivery/form-endereco/form-endereco.component';

const widgets = [EnderecoComponent, FormEnderecoComponent];

@NgModule({ imports: widgets, exports: widgets })
export class FormEnderecoModule {}
