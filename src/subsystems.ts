/**
 * What the subsystems add to the second script: the frames of their pages, and the operations that any screen's markup may call.
 * A file of its own, since what a glob finds runs before all other imports of its file, and these build on the engines.
 */
import.meta.glob(["./*/pages.ts", "./*/*/pages.ts", "./**/*.shared.ts"], { eager: true });
