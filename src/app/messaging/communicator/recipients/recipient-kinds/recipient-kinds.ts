import { NgTemplateOutlet } from '@angular/common';
import { Component, OnInit, inject, input, output, viewChild } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ClickOutside } from '../../../../ui/layout/click-outside';
import { DeviceService } from '../../../../ui/layout/device-service';
import { CommunicatorDataService } from '../../../services/communicator-data-service';
import { RecipientButton } from '../../../services/recipient-buttons';
import { AdminUserGroup } from '../../../services/recipient-records';
import { RecipientsData } from '../../../services/recipients-data';

/** The buttons that put each kind of people among the candidates. */
@Component({
  selector: 'recipient-kinds',
  imports: [Busy, ClickOutside, I18nPipe, NgTemplateOutlet, SvgUse],
  templateUrl: './recipient-kinds.html',
  styleUrl: './recipient-kinds.scss',
})
export class RecipientKinds implements OnInit {
  private readonly _choice = inject(CommunicatorDataService).choice;
  private readonly _deviceService = inject(DeviceService);
  private readonly _groupList = viewChild(ClickOutside);

  readonly data = input.required<RecipientsData>();
  /** The user wants to type addresses, whose lines may be out of view. */
  readonly typing = output<void>();

  /** A button that was set beforehand lists its people now, or its groups. */
  ngOnInit(): void {
    for (const button of this.data().recipientsButtons) {
      if (!button.isClicked || button.isFilled) continue;
      if (button.key === 'groups') setTimeout(() => this._groupList()?.toggle());
      else this._choice.applyButton(button).catch(reportFault);
    }
  }

  /** How many it has listed, and in brackets how many of them will get the message. */
  protected countOf(button: RecipientButton): string {
    if (!button.isClicked || this._deviceService.isMobileScreen()) return '';
    const listed = this.data().withRole(button.recipientType);
    const chosen = listed.filter((recipient) => this.data().getRecipientState(recipient) === 'checked');
    return listed.length ? `${listed.length} (${chosen.length})` : '';
  }

  protected toggle(button: RecipientButton): void {
    this._choice.toggleButton(button).catch(reportFault);
    if (button.key === 'custom' && button.isClicked) this.typing.emit();
  }

  /** The box shows what is ticked, and not what the press has made of it. */
  protected onUserGroupClick(box: HTMLInputElement, group: AdminUserGroup, button: RecipientButton): void {
    box.checked = !!group.isSelected;
    this._choice.toggleUserGroup(group, button).catch(reportFault);
  }
}
