import { choose } from './chooser';
import { platform } from './platform';

export interface GoogleAccount {
  name: string;
  email: string;
}

/** The Google accounts of the phone. */
export const googleAccount = {
  /** Lets the customer choose one. Only its name and address are taken; nobody stays signed in. Fails when left. */
  async choose(clientId: string): Promise<GoogleAccount> {
    if (!platform.isPhone()) {
      const chosen = await choose('Choose an account', PLAYED, ({ name, email }) => [name, email]);
      if (!chosen) throw new Error('No account was chosen.');
      return chosen;
    }
    const { SocialLogin } = await import('@capgo/capacitor-social-login');
    await SocialLogin.initialize({ google: { webClientId: clientId } });
    const { result } = await SocialLogin.login({ provider: 'google', options: {} });
    void SocialLogin.logout({ provider: 'google' }).catch(() => undefined);
    if (!('profile' in result)) throw new Error('The account came without its name.');
    return { name: result.profile.name ?? '', email: result.profile.email ?? '' };
  },
};

const PLAYED: GoogleAccount[] = [
  { name: 'Nikhil Joshi', email: 'nikhil.joshi@example.com' },
  { name: 'Joshi Family', email: 'joshi.family@example.com' },
];
