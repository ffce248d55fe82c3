import { actions } from "../../ui/actions";

const members = {
  editButtons(_field: HTMLElement | string): void {},
  hideEditButtons(): void {},
};

type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
