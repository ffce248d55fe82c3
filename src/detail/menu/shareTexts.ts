export function titleShare(title: string, url: string) {
  const subject = `${title.trim()} en Mirvela`;
  return { message: `${subject} ${url}`, subject, url };
}

/** A season or an episode; `label` is "T2" or "2X05", and leads the link to it. */
export function partShare(title: string, label: string, name: string, address: string) {
  const subject = `${title.trim()} | ${label} - ${name.trim()} en Mirvela`;
  const link = `${address}#${label}`;
  return { message: `${subject} #Mirvela ${link}`, subject, link };
}
