/*
 * Bundles the tag components, so that a consumer needs only one import.
 */
import { NgModule } from '@angular/core';
import { TagCollectionGroupComponent } from '@app/catalogue/presentation/tag/tag-collection-group.component';
import { TagCollectionComponent } from '@app/catalogue/presentation/tag/tag-collection.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';

const widgets = [TagComponent, TagCollectionComponent, TagCollectionGroupComponent];

/**
 * Angular lets a module export a standalone component only if it also imports it.
 */
@NgModule({ imports: widgets, exports: widgets })
export class TagModule {}
