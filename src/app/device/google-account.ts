import { choose } from './chooser';
import { platform } from './platform';

export interface GoogleAccount {
  name: string;
  email: string;
}

/** The part that we use of the plug-in "SocialLogin". */
interface SignIn {
  initialize(options: { google: { webClientId: string } }): Promise<void>;
  login(options: { provider: 'google'; options: object }): Promise<{
    result: { profile: { name: string | null; email: string | null } };
  }>;
  logout(options: { provider: 'google' }): Promise<void>;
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
    const { registerPlugin } = await import('@capacitor/core');
    const signIn = registerPlugin<SignIn>('SocialLogin');
    await signIn.initialize({ google: { webClientId: clientId } });
    const { result } = await signIn.login({ provider: 'google', options: {} });
    void signIn.logout({ provider: 'google' }).catch(() => undefined);
    return { name: result.profile.name ?? '', email: result.profile.email ?? '' };
  },
};

const PLAYED: GoogleAccount[] = [
  { name: 'Nikhil Joshi', email: 'nikhil.joshi@example.com' },
  { name: 'Joshi Family', email: 'joshi.family@example.com' },
];
