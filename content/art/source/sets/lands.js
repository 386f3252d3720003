// Land for the lower edge of screens.
import * as lands from "../lib/lands.js";
import { Things } from "../lib/things.js";

/**
 * Makes five strips of land and two cogs and hands them to one set, each add awaited before the
 * next. The lands are added with whole set, the cogs without it; finish follows the last add.
 */
export default async function (job) {
    const set = new Things("lands", job);
    await set.add("village", lands.village(), { whole: true });
    await set.add("arena", lands.arena(), { whole: true });
    await set.add("arena-night", lands.arena({ night: true }), { whole: true });
    await set.add("camp", await lands.camp(), { whole: true });
    await set.add("works", lands.works(), { whole: true });
    await set.add("cog-gold", lands.cog({ colour: "#f4b048" }));
    await set.add("cog-violet", lands.cog({ colour: "#a894e8", teeth: 8, r: 61 }));
    await set.finish();
}
