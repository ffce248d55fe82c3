import { expectTypeOf, test } from "vitest";
import type { get, set } from "../../../service/server/endpoint";
import type { TitleList } from "../../filters/lists/titleList";
import type { ask, askTogether } from "./ask";
import type { loadList } from "./pagedList";
import type { sendForm } from "./sendForm";

declare module "./endpoints" {
  interface Endpoints {
    test_note:
      | Get<"v1", { id: number }, { text: string }>
      | Get<"v2", Paging, string[], { answer: { pagination: { last: number }; total: number } }>
      | Put<"v1", { text: string; image?: Blob }, { saved: boolean }, { query: { id: number } }>;
  }
}

interface Doors {
  ask: typeof ask;
  askTogether: typeof askTogether;
  sendForm: typeof sendForm;
  loadList: typeof loadList;
  get: typeof get;
  set: typeof set;
}

/** Never run: the type check fails when it lets one of these slips through. */
function calls({ ask, askTogether, sendForm, loadList, get, set }: Doors): Pick<TitleList, "name" | "version"> {
  const note = { name: "test_note", version: "v1" } as const;
  const notes = { name: "test_note", version: "v2" } as const;
  ask({ ...note, params: { id: 1 }, done: ({ result }) => result.text });
  sendForm({ ...note, params: { text: "" }, vars: { getVars: { id: 1 } }, done: ({ result }) => result.saved });
  loadList({ ...notes, show: ({ total }) => total, pagination: ({ pagination }) => ({ results: pagination.last, next: 0 }) });
  askTogether({ parts: [{ page: "test_note", version: "v1", get: { id: 1 }, done: ({ result }) => result.text }] });
  set("test_note", "v1", (call) => ({ result: { saved: call.number("id") > 0 && Boolean(call.file("image")) } }));
  get("test_note", "v2", () => ({ result: [], pagination: { last: 0 }, total: 0 }));

  // @ts-expect-error name
  ask({ name: "test_nose", version: "v1" });
  // @ts-expect-error version
  ask({ name: "genres", version: "v2" });
  // @ts-expect-error no parameters
  ask(note);
  // @ts-expect-error a parameter too many
  ask({ ...note, params: { id: 1, other: 2 } });
  // @ts-expect-error parameters where there are none
  ask({ name: "genres", version: "v1", params: { id: 1 } });
  // @ts-expect-error the result of the other type
  ask({ ...note, params: { id: 1 }, done: ({ result }) => result.saved });
  // @ts-expect-error a set asked as a get
  ask({ name: "delete_fcm_token", version: "v1", params: { token: "" } });
  // @ts-expect-error the same with other variables
  ask({ name: "delete_fcm_token", version: "v1", params: { token: "" }, vars: { method: "POST" } });
  // @ts-expect-error a get sent as a set
  sendForm({ name: "genres", version: "v1" });
  // @ts-expect-error no query
  sendForm({ ...note, params: { text: "" } });
  // @ts-expect-error a pagination that the loader can't read
  loadList({ ...notes, show() {} });
  // @ts-expect-error a parameter in a batch
  askTogether({ parts: [{ page: "test_note", version: "v1", get: { di: 1 } }] });
  // @ts-expect-error the stand-in reads a parameter that isn't sent
  get("test_note", "v1", (call) => ({ result: { text: call.text("text") } }));
  // @ts-expect-error the stand-in's result
  get("test_note", "v1", () => ({ result: { text: 1 } }));
  // @ts-expect-error the stand-in's type
  set("genres", "v1", () => ({ result: [] }));
  // @ts-expect-error no list of titles
  return { name: "genres", version: "v1" };
}

test("calls are checked against the contract", () => {
  expectTypeOf(calls).toBeFunction();
});
