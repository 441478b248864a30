import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';

/** The frame around the list of clubs, the choice of who may book one, or a register. */
@Component({ selector: 'clubs', imports: [PageFrame, UIView], template: '<page-frame><ui-view /></page-frame>' })
export class Clubs {}
