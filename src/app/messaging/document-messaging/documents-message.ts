import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';

/** The sheet around both steps of a message about documents. */
@Component({
  selector: 'documents-message',
  imports: [PageFrame, UIView, UiPageContainer],
  template: '<page-frame><ui-page-container><ui-view /></ui-page-container></page-frame>',
})
export class DocumentsMessage {}
