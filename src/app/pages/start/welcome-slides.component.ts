import { Component, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

const SLIDES = [
  {
    picture: 'assets/new/app_login.svg',
    heading: 'Welcome to Mobile Banking,',
    text: 'Manage your finances on the go with our mobile banking app.',
  },
  {
    picture: 'assets/new/app_login_2.svg',
    heading: 'Secure Transactions',
    comma: ',',
    text: 'Experience secure and fast transactions at your fingertips.',
  },
  {
    picture: 'assets/new/app_login_3.svg',
    heading: '24/7 Support,',
    text: 'Get support anytime, anywhere, with our 24/7 customer service.',
  },
];

/** What greets a phone that is to be registered. */
@Component({
  selector: 'welcome-slides',
  imports: [TranslatePipe],
  templateUrl: './welcome-slides.component.html',
  styleUrl: './welcome-slides.component.scss',
})
export class WelcomeSlidesComponent {
  /** The customer has seen enough: "SKIP", or "Next" on the last slide. */
  readonly register = output();

  protected readonly SLIDES = SLIDES;
  protected readonly index = signal(0);
  /** The first slide has its picture: time for the others'. */
  protected readonly drawn = signal(false);
  /** A slide that "Next" has called is still on its way. */
  protected isSliding = false;

  protected slideNext(slides: HTMLElement): void {
    if (this.index() === SLIDES.length - 1) return this.register.emit();
    this.index.update((index) => index + 1); // at once: the slide takes a while to come
    this.isSliding = true;
    slides.scrollTo({ left: this.index() * slides.clientWidth, behavior: 'smooth' });
  }

  protected sliderChanges(slides: HTMLElement): void {
    const index = Math.round(slides.scrollLeft / slides.clientWidth);
    if (this.isSliding && index !== this.index()) return;
    this.isSliding = false;
    this.index.set(index);
  }
}
