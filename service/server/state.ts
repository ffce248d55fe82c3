import { Catalogue } from "../catalogue/catalogue.ts";
import { Relations } from "../users/relations.ts";
import { Scores } from "../users/scores.ts";
import { Users } from "../users/users.ts";
import { Clock } from "./clock.ts";

/** All that the service remembers until the process ends. */
export class State {
  readonly clock: Clock;
  readonly users: Users;
  readonly scores = new Scores();
  readonly relations: Relations;
  /** Seed of the latest random order. */
  shuffle = 0;
  private madeCatalogue?: Catalogue;

  /** `time`, in seconds since the epoch, is when the service believes to start. */
  constructor(time = Date.now() / 1000) {
    this.clock = new Clock(time);
    this.users = new Users(this);
    this.relations = new Relations(this.users);
  }

  /** Made when it is first asked for, so that the app's own server starts at once. */
  get catalogue(): Catalogue {
    this.madeCatalogue ??= new Catalogue(this.clock.today);
    return this.madeCatalogue;
  }
}

/** The running service; a reset gives it a new state. */
export interface Service {
  state: State;
}
