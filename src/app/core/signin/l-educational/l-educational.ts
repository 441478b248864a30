/*
 * Lets the user pick a saved school to sign in to, or remove one after a question. Picking hands
 * the record to LoginService, which ends a sign-in under way and then changes the view.
 */
import { Component, inject } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { EducationalRecord, EducationalsService } from '../educationals-service';
import { LoginService } from '../login-service';

/** The schools that were saved on this device. */
@Component({
  selector: 'l-educational',
  imports: [I18nPipe, SvgUse],
  templateUrl: './l-educational.html',
  styleUrl: './l-educational.scss',
})
export class LEducational {
  private readonly _loginService = inject(LoginService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  protected readonly educationalsService = inject(EducationalsService);
  protected opening: EducationalRecord | null = null;

  protected async select(record: EducationalRecord): Promise<void> {
    // A second tap on the same school is ignored, while a tap on another one is taken.
    if (this.opening === record) return;
    this.opening = record;
    await this._loginService.switchToSelectedEducationalState(record);
    // If B is tapped while A is still being selected, A finishes here with B in the field, and B
    // keeps its mark.
    if (this.opening === record) this.opening = null;
  }

  protected async remove(record: EducationalRecord): Promise<void> {
    const isAgreed = await this._modalDefaultService.confirm({
      title: 'ACTION_WORD.REMOVE',
      message: 'LOGIN.CONFIRM_SCHOOL_REMOVAL',
      params: { NAME: `${record.name}, ${record.username}` },
      deletes: true,
    });
    if (!isAgreed) return;
    void this.educationalsService.removeEducational(record);
    // With no school left there is nothing to list, so the page turns to adding one.
    if (this.educationalsService.educationals.length) return;
    this._loginService.setAddSchoolState();
    this.educationalsService.deselectEducational();
  }
}
