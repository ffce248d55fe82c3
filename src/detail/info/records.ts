/** A site about a title or an episode, shown by its logo. */
export interface Link {
  /** Of the database, for the links of a title. */
  name?: string;
  link: string;
  image: string;
}

/** A first showing in one country and language. All fields are texts for the reader. */
export interface AirDate {
  country: string;
  lang: string;
  text: string;
  nowDiff: string;
  type: string;
}
