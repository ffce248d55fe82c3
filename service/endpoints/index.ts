/** Every file of endpoints declares its own when it loads. */
import "./account.ts";
import "./device.ts";
import "./explore.ts";
import "./marks.ts";
import "./ratings.ts";
import "./sources.ts";
import "./titles.ts";
