import { Component, ElementRef, Injector, OnInit, afterNextRender, computed, inject, input } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { PermissionService } from '../../../../core/session/permission-service';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { AddressItem, CollectionLookups } from '../../../services/data-collection-records';
import { DataCollectionService } from '../../../services/data-collection-service';
import { LookupSelect } from '../../editors/lookup-select';
import { ADDRESS_TEXTS, addressChoice, addressTexts } from '../../rules/addresses';
import { lookupList } from '../../rules/lookups';

const CAPTIONS: Record<(typeof ADDRESS_TEXTS)[number], string> = {
  apartment: 'ADDRESS.APARTMENT',
  house_name: 'ADDRESS.HOUSE_NAME',
  house_number: 'ADDRESS.HOUSE_NUMBER',
  street: 'ADDRESS.STREET',
  district: 'ADDRESS.DISTRICT',
  town: 'ADDRESS.TOWN',
  county: 'ADDRESS.COUNTY',
  post_code: 'ADDRESS.POSTCODE',
};

/** Finds an address by its postcode, or takes one by hand: as one more address, or as the new home. */
@Component({
  selector: 'f-add-address',
  imports: [BInputContainer, BLoader, BSelect, Busy, CancelDialog, I18nPipe, LookupSelect, WithFloatLabel],
  templateUrl: './f-add-address.html',
  styles: '.modal__body { grid-template-columns: minmax(0, 1fr) } b-loader { justify-self: center }',
})
export class FAddAddress implements OnInit {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _injector = inject(Injector);
  private readonly _isComplete = injectFormCheck();
  private readonly _languageService = inject(LanguageService);
  private readonly _modalHandle = inject(ModalHandle);
  protected readonly mayMoveOthers = inject(PermissionService).hasCapability('data_collection.move_cohabitees');

  readonly lookups = input.required<CollectionLookups>();
  /** Those that a new address may take; null for a move. */
  readonly locations = input.required<string[] | null>();
  readonly addAddress = input.required<(address: AddressItem) => void>();

  protected readonly texts = ADDRESS_TEXTS;
  protected readonly captions = CAPTIONS;
  protected readonly addressChoice = addressChoice;
  protected readonly countries = computed(() => lookupList(this.lookups(), 'address_country'));
  protected readonly occupants = [
    { name: this._languageService.translate('DATA_COLLECTION.MOVE_THIS_OCCUPANT'), value: false },
    { name: this._languageService.translate('DATA_COLLECTION.ALL_OCCUPANTS_MOVED'), value: true },
  ];
  protected readonly finding = new Action('load');

  protected step: 'postcode' | 'byHand' | 'choice' = 'byHand';
  protected readonly query = { post_code: '', house_name_number: '' };
  protected found: AddressItem[] = [];
  protected chosen: AddressItem | null = null;
  protected readonly typed = addressTexts();
  protected location: string | null = null;
  protected whoMoves: { value: boolean } | null = null;

  ngOnInit(): void {
    const { address_validate_available, address_country_default_id } = this.lookups();
    if (address_validate_available) this.step = 'postcode';
    if (address_country_default_id != null) this.typed.country_id = address_country_default_id;
  }

  /** A town or a postcode is enough. */
  protected isRequired(name: string): boolean {
    return (name === 'town' && !this.typed.post_code) || (name === 'post_code' && !this.typed.town);
  }

  protected submit(form: HTMLFormElement): void {
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    if (this.step === 'postcode') this._goToNextStep();
    else this._createAddress();
  }

  private _goToNextStep(): void {
    void this.finding.run(() => this._dataCollectionService.getDataCollectionAddressValidate(this.query), {
      done: (addresses) => {
        if (this._modalHandle.isClosed) return;
        this.found = addresses;
        this.step = addresses.length ? 'choice' : 'byHand';
        afterNextRender(() => this._element.querySelector<HTMLElement>('input, select')?.focus(), {
          injector: this._injector,
        });
      },
    });
  }

  private _createAddress(): void {
    const rest = this.locations() ? { type: this.location! } : { move_cohabitees: this.whoMoves?.value ?? false };
    this.addAddress()({ ...(this.chosen ?? this.typed), ...rest });
    this._modalHandle.close();
  }
}
