/*
 * Makes the connection error message available to pages that import it.
 */
import { NgModule } from '@angular/core';
import { SemConexaoComponent } from '@app/ui-kit/sem-conexao/sem-conexao.component';

@NgModule({ imports: [SemConexaoComponent], exports: [SemConexaoComponent] })
export class SemConexaoModule {}
