import type {
  BankOtpRow,
  BankRow,
  CommonRequestParams,
  Listed,
  Path,
  ReplyOf,
  RequestOf,
  RowsResponse,
} from '#contract';
import type { Context } from './context.ts';

type Keys<R> = R extends unknown ? keyof R : never;

/** A request as it came in: any field may be missing or be anything, so the compiler asks for a check. */
export type Received<R> = { [K in Keys<R> | keyof CommonRequestParams]?: unknown };

export type Handler<P extends Path> = (
  request: Received<RequestOf<P>>,
  context: Context,
) => ReplyOf<P> | Promise<ReplyOf<P>>;

type AnyHandler = (request: Record<string, unknown>, context: Context) => unknown;

/** The path under which the application posts an operation. */
export const sentPath = (path: string): string =>
  (path.startsWith('/api/') ? path.replace('api', 'apiMB') : path.replace('auth', 'authMB')).trim();

/** Answers `GetTranOTPRequest` for one `Tran_Mode`. It checks the transaction PIN itself. */
type TranModeHandler = (
  request: Received<RequestOf<'/api/quandimore/GetTranOTPRequest'>>,
  context: Context,
) => BankOtpRow;

interface Operation {
  path: string;
  needsLogin: boolean;
  handler: AnyHandler;
}

/** The operations that this bank carries out, by the contract's paths. */
export class OperationTable {
  readonly #operations = new Map<string, Operation>();
  readonly #tranModes = new Map<string, TranModeHandler>();

  /** An operation for customers who are logged in. The server refuses everybody else before the handler runs. */
  on<P extends Path>(path: P, handler: Handler<P>): void {
    this.#add({ path, needsLogin: true, handler: handler as AnyHandler });
  }

  /** An operation that needs no login. Its handler must check by itself what the sender may see or do. */
  onBeforeLogin<P extends Path>(path: P, handler: Handler<P>): void {
    this.#add({ path, needsLogin: false, handler: handler as AnyHandler });
  }

  /** Many areas debit through `GetTranOTPRequest`; each registers its own `Tran_Mode` here. */
  onTranMode(mode: string, handler: TranModeHandler): void {
    if (this.#tranModes.has(mode)) throw new Error(`Tran_Mode ${mode} has two handlers`);
    this.#tranModes.set(mode, handler);
  }

  tranMode(mode: string): TranModeHandler | undefined {
    return this.#tranModes.get(mode);
  }

  find(sent: string): Operation | undefined {
    return this.#operations.get(sent.trim());
  }

  all(): Operation[] {
    return [...this.#operations.values()];
  }

  #add(operation: Operation): void {
    const sent = sentPath(operation.path);
    if (this.#operations.has(sent)) throw new Error(`${operation.path} has two handlers`);
    this.#operations.set(sent, operation);
  }
}

/** A reply that went well and says no more. */
export const done = { code: 1, msg: 'SUCCESS' };

/** A reply that went well, with its rows in `cursor1`. */
export const rows = <Row>(cursor1: Row[]): RowsResponse<Row> => ({ ...done, cursor1 });

/** Some services send a list of one as that one alone. */
export const oneOrMany = <T>(list: T[]): Listed<T> => (list.length === 1 ? list[0]! : list);

/** The row with which the core banking system says that all went well. */
export const approved = (message: string): BankRow => ({ RESPONSE_CODE: '00', RESPONSE_MESSAGE: message });
