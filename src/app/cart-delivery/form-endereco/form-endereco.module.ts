/*
 * Bundles the address screen, its placeholder and the bare fields, so that a module importing this
 * one can use all three in its templates.
 */
import { NgModule } from '@angular/core';
import { EnderecoPorVirComponent } from '@app/cart-delivery/form-endereco/endereco-por-vir.component';
import { EnderecoComponent } from '@app/cart-delivery/form-endereco/endereco.component';
import { FormEnderecoComponent } from '@app/cart-delivery/form-endereco/form-endereco.component';

const widgets = [EnderecoComponent, EnderecoPorVirComponent, FormEnderecoComponent];

@NgModule({ imports: widgets, exports: widgets })
export class FormEnderecoModule {}
