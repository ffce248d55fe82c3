export interface CrewPerson {
  id: number;
  name: string;
  image: string;
  /** The character or the task; may be empty. */
  as: string;
}

export interface CrewGroup {
  groupId: number;
  groupName: string;
  /** How many the group has; a title's answer may bring fewer. Seasons and episodes bring all, and no count. */
  allPersons?: number;
  persons: CrewPerson[];
}
