/** A user as the service names him wherever he did something. */
export interface UserRef {
  id: number;
  name: string;
  avatar: string;
}
