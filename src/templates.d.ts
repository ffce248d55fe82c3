/**
 * Lets a template file be imported with the type Template.
 */
declare module "*.hbs" {
  const template: import("./app/templates/templates").Template;
  export default template;
}
