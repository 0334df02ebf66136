import { NgTemplateOutlet } from '@angular/common';
import { HttpClient } from '@angular/common/http';
import { afterNextRender, Component, inject, Injector, OnInit, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { arrowForwardOutline, calendarOutline, paperPlaneOutline } from 'ionicons/icons';
import { catchError, map, of, timer } from 'rxjs';
import { askDate } from '../../../controls/date-picker/ask-date';
import { DateTimePickerControlComponent } from '../../../controls/date-picker/date-time-picker-control.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action } from '../../../core/action';
import { LoadingService } from '../../../core/loading.service';
import { Page } from '../../../core/page';
import { application } from '../../../device/application';
import { platform } from '../../../device/platform';
import {
  answerTo,
  ChatInputField,
  ChatMenuOption,
  ChatMessageRecord,
  FALLBACK,
  optionNamed,
  scriptOf,
  WELCOME,
  WrittenEntry,
} from './chat-script';

const jsonUrl = 'assets/data/chat.json';
/** Milliseconds for which the bot seems to type. */
const TYPING = 2000;

/** A chat with a bot that answers from a script. It asks the bank nothing. */
@Component({
  selector: 'page-chat-app',
  imports: [
    DateTimePickerControlComponent,
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    NgTemplateOutlet,
    PageFrameComponent,
  ],
  providers: [LoadingService],
  templateUrl: './chat-app.page.html',
  styleUrl: './chat-app.page.scss',
})
export class ChatAppPage extends Page implements OnInit {
  private readonly http = inject(HttpClient);
  private readonly injector = inject(Injector);
  private readonly pick = inject(Pick);
  private readonly frame = viewChild.required(PageFrameComponent);
  private chatDataAll: ChatMessageRecord[] = [];

  protected readonly chatMessages = signal([WELCOME]);
  protected readonly isTyping = signal(false);
  protected readonly message = signal('');
  protected readonly icons = { arrowForwardOutline, calendarOutline, paperPlaneOutline };

  ngOnInit(): void {
    this.getChatData();
  }

  /** Without a script everything gets the fallback answer. */
  private getChatData(): void {
    this.http
      .get<WrittenEntry[]>(jsonUrl)
      .pipe(
        map(scriptOf),
        catchError(() => of([])),
      )
      .subscribe((script) => (this.chatDataAll = script));
  }

  protected newMesage(option: ChatMenuOption): void {
    if (!this.isTyping()) this.say(option.menu, answerTo(this.chatDataAll, option));
  }

  protected sendMessage(): void {
    const text = this.message();
    if (this.isTyping() || !text) return;
    const option = optionNamed(this.chatDataAll, text);
    if (option) this.message.set(''); // what was not understood stays, to be corrected
    this.say(text, option ? answerTo(this.chatDataAll, option) : FALLBACK);
  }

  protected menu(): void {
    this.message.set('Menu');
    this.sendMessage();
  }

  protected openLink(address: string): void {
    application.openAddress(address);
  }

  protected readonly selectDatePicker = action(async ({ inputLabel, inputType }: ChatInputField) => {
    const day = await (platform.isAndroid() ? this.pick.day() : askDate(this));
    if (day && ['From Date', 'To Date'].includes(inputLabel)) inputType.set(day);
  });

  private say(message: string, answer: ChatMessageRecord): void {
    this.add({ isLeft: false, message });
    this.isTyping.set(true);
    timer(TYPING)
      .pipe(takeUntilDestroyed(this.life))
      .subscribe(() => {
        this.isTyping.set(false);
        this.add(answer);
      });
  }

  private add(bubble: ChatMessageRecord): void {
    this.chatMessages.update((bubbles) => [...bubbles, bubble]);
    afterNextRender(() => this.frame().toEnd(), { injector: this.injector });
  }
}
