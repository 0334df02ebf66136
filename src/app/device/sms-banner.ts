import { platform } from './platform';

interface TextMessage {
  from: string;
  text: string;
}

/** Shows the texts that the bank sends to the phone that this browser plays, and hands them on. */
export function receive(hand: (text: string) => void): void {
  let stream: EventSource | undefined;
  // A browser allows six connections to one address, so only the tab in front has one. Texts wait at the bank.
  const follow = () => {
    stream?.close();
    stream = document.hidden
      ? undefined
      : new EventSource(`phone/sms?device=${encodeURIComponent(platform.phoneName())}`);
    if (stream)
      stream.onmessage = ({ data }) => {
        const message = JSON.parse(data as string) as TextMessage;
        show(message);
        hand(message.text);
      };
  };
  document.addEventListener('visibilitychange', follow);
  follow();
}

function show({ from, text }: TextMessage) {
  const banner = document.createElement('button');
  banner.textContent = `${from}: ${text}`;
  banner.onclick = () => banner.remove();
  document.body.append(banner);
  setTimeout(() => banner.remove(), 12_000);
}
