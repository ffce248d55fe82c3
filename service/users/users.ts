import type { UserSession } from "../../src/app/types.ts";
import type { UserRef } from "../../src/community/records.ts";
import { avatarImage } from "../pictures/images.ts";
import { DAY } from "../server/clock.ts";
import type { State } from "../server/state.ts";
import { emptyLibrary, type Library, makeLibrary } from "./library.ts";

interface Account {
  id: number;
  name: string;
  login: string;
  /** Unread notifications. */
  notifications?: number;
  /** Registered today: has no collection yet and sees the onboarding. */
  isNew?: boolean;
  /** Shows his profile, titles, lists, comments and statistics to his friends only. */
  isPrivate?: boolean;
  /** Has marked thousands of titles. */
  isKeen?: boolean;
}

/** Who can log in; the password is the login name. */
const accounts: Account[] = [
  { id: 7, name: "Julia Marcos", login: "demo", notifications: 3 },
  { id: 2, name: "Marina Soler", login: "admin" },
  { id: 50, name: "Hugo Sáez", login: "debug" },
  { id: 11, name: "Nerea Luque", login: "nerea" },
  { id: 12, name: "Teo Barral", login: "teo" },
  { id: 13, name: "Ximena Roa", login: "ximena" },
  { id: 14, name: "Óscar Quintela", login: "oscar" },
  { id: 15, name: "Lola Ferrán", login: "lola" },
  { id: 16, name: "Bruno Salas", login: "bruno" },
  { id: 17, name: "Aitana Roig", login: "aitana" },
  { id: 18, name: "Samir Haddad", login: "samir", isPrivate: true },
  { id: 19, name: "Carmen Otero", login: "carmen" },
  { id: 20, name: "Clara Nieto", login: "nuevo", isNew: true },
  { id: 21, name: "Elvira Montes", login: "elvira", isKeen: true },
  { id: 22, name: "Gael O'Hara", login: "ohara" },
];

/** A user with everything that is his alone. */
export class User implements UserRef {
  readonly id: number;
  readonly login: string;
  readonly sessionId: string;
  readonly registered: number;
  readonly isPrivate: boolean;
  name: string;
  email: string;
  password: string;
  avatar: string;
  onboardingShown: boolean;
  notifications: number;
  isSignedOut = false;
  /** His own order of on-demand sites; sites that are missing follow in the service's order. */
  siteOrder: number[] = [];
  readonly hiddenSites = new Set<number>();
  /** Sites whose news he does not want. */
  readonly silentSites = new Set<number>();
  readonly hiddenChannels = new Set<number>();
  private ownLibrary?: Library;

  constructor(
    private readonly account: Account,
    private readonly state: State,
  ) {
    const { id, name, login, notifications = 0, isNew = false } = account;
    this.id = id;
    this.name = name;
    this.login = login;
    this.isPrivate = account.isPrivate ?? false;
    this.password = login;
    this.email = `${login}@mirvela.example`;
    this.avatar = avatarImage(id);
    this.notifications = notifications;
    this.sessionId = sessionOf(id);
    this.onboardingShown = !isNew;
    this.registered = isNew ? state.clock.now() : state.clock.today - (900 + id * 17) * DAY;
  }

  /** Made when it is first asked for. */
  get library(): Library {
    const { isNew, isKeen } = this.account;
    this.ownLibrary ??= isNew ? emptyLibrary() : makeLibrary(this.id, this.state.catalogue, isKeen);
    return this.ownLibrary;
  }

  /** Whoever has registered today has no part in the sample comments and lists, whenever those are made. */
  get isNew(): boolean {
    return Boolean(this.account.isNew);
  }

  get ref(): UserRef {
    return { id: this.id, name: this.name, avatar: this.avatar };
  }
}

/** The same in every run, so that a restart of the service signs nobody out. */
const sessionOf = (id: number): string => (id * 2654435761).toString(16).padStart(32, "5e55104");

export class Users {
  readonly all: User[];

  constructor(private readonly state: State) {
    this.all = accounts.map((account) => new User(account, state));
  }

  add(account: Account): User {
    const user = new User(account, this.state);
    this.all.push(user);
    return user;
  }

  withId(id: number): User | undefined {
    return this.all.find((user) => user.id === id);
  }

  withLogin(login: string): User | undefined {
    return this.all.find((user) => user.login === login.trim().toLowerCase());
  }

  withSession(session: string): User | undefined {
    return session ? this.all.find((user) => user.sessionId === session && !user.isSignedOut) : undefined;
  }

  signIn(user: User): UserSession & { onboardingShown: boolean } {
    user.isSignedOut = false;
    const { id, sessionId, name, email, avatar, onboardingShown } = user;
    const registrationDate = this.state.clock.date(user.registered);
    return { id, sessionId, name, email, avatar, dateOffset: 0, registrationDate, onboardingShown };
  }
}
