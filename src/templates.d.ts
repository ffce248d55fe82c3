declare module "*.hbs" {
  const template: import("./app/templates").Template;
  export default template;
}
