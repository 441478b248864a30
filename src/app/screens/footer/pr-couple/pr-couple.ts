import { Component, input } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CardConfig, CardData } from '../footer-card';

/** Draws one card of the footer. */
@Component({
  selector: 'pr-couple',
  imports: [SvgUse],
  templateUrl: './pr-couple.html',
  styleUrl: './pr-couple.scss',
})
export class PrCouple {
  readonly config = input.required<CardConfig>();
  readonly data = input.required<CardData>();
}
