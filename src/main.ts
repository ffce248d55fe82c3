/** The first script: all that the first screen needs. The other screens follow in `screens.ts` as soon as it stands. */
import "./ui/tokens.css";
