/*
 * Adds a `defaultValues` action that takes two records and does nothing.
 */
import { actions } from "./actions";

const members = {
  defaultValues(_values: Record<string, unknown>, _options: Record<string, unknown>): void {},
};

export type DefaultValues = typeof members;
Object.assign(actions, members);
