import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { defaultDataConstants } from '../../../core/constants';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { EstablishmentService } from '../../../core/session/establishment-service';
import { sameId } from '../../../core/utilities/same-id';
import { schoolWordKey } from '../../services/own-names';
import { PersonalDataService, PersonalDetails } from '../../services/personal-data-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { personalFacts } from './personal-facts';

/** A person's details in ruled lines. */
@Component({
  selector: 'l-student-info',
  imports: [CleanHtml, ColonPipe, I18nPipe, SvgUse, UiEmpty],
  templateUrl: './l-student-info.html',
  styleUrl: './l-student-info.scss',
})
export class LStudentInfo {
  private readonly _establishmentService = inject(EstablishmentService);
  private readonly _languageService = inject(LanguageService);
  protected readonly personalDataService = inject(PersonalDataService);
  protected readonly noDataString = defaultDataConstants.noDataString;

  readonly data = input<PersonalDetails | null>();
  /** Bars stand for what is still to come. */
  readonly isLoading = input(false, { transform: booleanAttribute });
  protected readonly facts = computed(() => {
    const details = this.data();
    if (!details) return [];
    const gender = this._languageService.translate(schoolWordKey(details.gender));
    return personalFacts({ ...details, gender }, (id) => this._formGroupName(id));
  });

  private _formGroupName(id: string): string {
    const groups = this._establishmentService.establishment?.form_groups;
    return groups?.find((group) => sameId(group.id, id))?.name ?? this.noDataString;
  }
}
