/** All that writing needs; it is fetched when a composer first gets the focus. */
import "./send";
import "./toolbar";
