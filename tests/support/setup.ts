import { beforeAll } from "vitest";
import { shareDate } from "./calendar.ts";
import { forEveryPhone } from "./phone.ts";
import { reset } from "./service.ts";
import { steadyHand } from "./steadyHand.ts";

// No test depends on the machine's date or speed. Measurements go without this.
beforeAll(() => reset());
forEveryPhone.push(shareDate, steadyHand);
