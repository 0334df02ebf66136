import { platform } from './platform';

interface TextMessage {
  from: string;
  text: string;
}

const SHOWN_FOR = 12_000;

/** Shows the texts that the bank sends to the phone that this browser plays, and hands them on. */
export function receive(hand: (text: string) => void): void {
  const banners = placeForBanners();
  let stream: EventSource | undefined;
  // A browser allows six connections to one address, so only the tab in front has one. Texts wait at the bank.
  const follow = () => {
    stream?.close();
    stream = document.hidden
      ? undefined
      : new EventSource(`phone/sms?device=${encodeURIComponent(platform.phoneName())}`);
    stream?.addEventListener('message', ({ data }) => {
      const message = JSON.parse(data as string) as TextMessage;
      banners.prepend(bannerOf(message));
      hand(message.text);
    });
  };
  document.addEventListener('visibilitychange', follow);
  follow();
}

/** Above the application, and there before the first text: only then is it read out. */
function placeForBanners() {
  const place = document.createElement('div');
  place.role = 'status';
  place.ariaLabel = 'Text messages';
  place.className = 'sms-banners';
  const style = document.createElement('style');
  style.textContent = STYLE;
  document.body.append(style, place);
  return place;
}

function bannerOf({ from, text }: TextMessage) {
  const banner = document.createElement('button');
  const sender = document.createElement('strong');
  sender.textContent = from;
  banner.append(sender, text);
  banner.onmousedown = (event) => event.preventDefault(); // the field being filled keeps the focus
  banner.onclick = () => banner.remove();

  const close = () => (banner.matches(':hover') ? later() : banner.remove()); // not while somebody reads it
  const later = () => setTimeout(close, SHOWN_FOR);
  later();
  const code = /\b\d{4,6}\b/.exec(text)?.[0];
  if (code) removeOnceEntered(banner, code);
  return banner;
}

/** A code that has been entered is not needed any more, and its text would cover the result. */
function removeOnceEntered(banner: HTMLElement, code: string): void {
  const watching = new AbortController();
  let typed = '';
  const look = (event: Event) => {
    const key = event instanceof KeyboardEvent ? event.key : (event.target as Element).closest('button')?.textContent;
    if (key && /^\d$/.test(key.trim())) typed += key.trim();
    // What was pasted, or filled in by the played phone, stands only in the fields.
    const filled = [...document.querySelectorAll('input')].map(({ value }) => value).join('');
    if (typed.includes(code) || filled.includes(code)) banner.remove();
    if (!banner.isConnected) watching.abort();
  };
  for (const type of ['keydown', 'click', 'input'])
    document.addEventListener(type, look, { capture: true, signal: watching.signal });
}

const STYLE = `
  .sms-banners {
    position: fixed;
    z-index: 100000;
    top: 8px;
    left: 50%;
    width: min(100vw - 16px, 414px);
    transform: translateX(-50%);
  }
  .sms-banners button {
    display: block;
    width: 100%;
    margin-bottom: 8px;
    padding: 12px 16px;
    border: 1px solid var(--rule, #dce1e6);
    border-radius: 16px;
    background: var(--surface, #fff);
    box-shadow: 0 3px 10px #141c2647;
    color: var(--ink, #1d2733);
    font: inherit;
    font-size: 15px;
    line-height: 1.35;
    text-align: start;
    overflow-wrap: anywhere;
    cursor: pointer;
    animation: sms-banner 150ms ease-out;
  }
  .sms-banners strong {
    display: block;
    font-weight: 550;
    color: var(--ink-soft, #55616e);
  }
  @keyframes sms-banner {
    from {
      transform: translateY(-100%);
    }
  }
  @media (prefers-reduced-motion: reduce) {
    .sms-banners button {
      animation: none;
    }
  }
`;
