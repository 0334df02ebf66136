import type { Context } from '../../core/context.ts';
import { lookUp } from '../../core/fields.ts';
import { malformed } from '../../core/refusals.ts';

/** A request of a path that carries many methods. */
export type MethodRequest = Record<string, unknown>;
export type Method<Reply> = (request: MethodRequest, context: Context) => Reply;

/** Carries out the method that this field of the request names. */
export const byMethod =
  <Table extends Record<string, Method<unknown>>>(field: string, methods: Table) =>
  (request: object, context: Context): ReturnType<Table[keyof Table]> => {
    const fields = request as MethodRequest;
    const method = lookUp(methods, String(fields[field])) ?? malformed(`${field} names no method.`);
    return method(fields, context) as ReturnType<Table[keyof Table]>;
  };
