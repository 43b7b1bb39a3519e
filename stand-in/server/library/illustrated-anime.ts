/*
 * Holds a fixed set of anime as plain data, each with the state it has in a user's list. The only
 * code that runs is `title`, which is called once per entry while the module loads and expands
 * compact arguments into a `Title`. Times are stored as a number of seasons relative to the
 * present rather than as dates, so the entries don't age, and whoever reads them has to derive the
 * dates. Importers share one array and its objects, so a change made to an entry in one place
 * shows up everywhere.
 */
import type { ListEntry } from "./media-records"
import type { Title } from "./titles"

/** An anime with hand-made pictures, which are stored in the folder `pictures`. */
export interface IllustratedAnime {
    /**
     * Short identifier in lower case, different for each entry. Two entries with the same key
     * couldn't be told apart by it, so check the existing ones before adding another.
     */
    key: string
    /**
     * Built with the `title` helper, which splits the native title into phrases. The kind and the
     * motif travel inside the title rather than as fields of the anime.
     */
    title: Title
    /**
     * Total number of episodes, which is also the upper limit for `list.progress`. The entries
     * range from 1 for "tide" to 26 for "cinder". When this number changes for a completed anime,
     * its progress has to change as well.
     */
    episodes: number
    /**
     * Two or three genres per entry, in alphabetical order.
     */
    genres: string[]
    /**
     * Written as a hash sign and six hex digits in every entry. Keep to this form instead of short
     * or named colors, so that the values stay interchangeable.
     */
    color: string
    description: string
    /** Number of seasons since the anime started. Negative if it hasn't started yet. */
    seasonsAgo: number
    /**
     * Picked from `ListEntry`, so a renamed status or field there becomes a type error here. The
     * compiler can't check how the values fit together, though. Planned entries have a progress
     * and a score of 0, completed ones have a progress equal to `episodes`, and current or paused
     * ones lie in between, such as "serve" with 14 of 24. Scores other than 0 run from 60 to 95. A
     * score of 0 also occurs for "library" and "moon", which have been started but have no rating
     * yet.
     */
    list: Pick<ListEntry, "status" | "progress" | "score">
}

/**
 * Splits the native title at underscores, which mark where it may be broken into lines and don't
 * appear in the result. "灯台守の_最後の冬" becomes the two phrases "灯台守の" and "最後の冬", while "星村の凧" has no
 * underscore and stays a single phrase. Punctuation in front of an underscore is kept, so
 * "シグナル・_レイン" yields "シグナル・" and "レイン". To get the full native title back, join the phrases
 * without a separator. An underscore at the start or the end would create an empty phrase.
 */
function title(english: string, romaji: string, native: string, kind: Title["kind"], motif: Title["motif"]): Title {
    return { english, romaji, phrases: native.split("_"), kind, motif }
}

/**
 * The entries are grouped roughly by list status, and together they cover the cases that a list
 * can show: barely started, nearly finished ("kites" with 11 of 12), paused, completed, a single
 * episode, and a very long title. "orbit" is the only one that hasn't started yet, with -1 for
 * `seasonsAgo`, which is why it has to be planned with no progress. When adding an entry, choose
 * status, progress and season together so that nobody has watched episodes of an anime that lies
 * in the future.
 */
export const ILLUSTRATED_ANIME: IllustratedAnime[] = [
    {
        key: "lighthouse",
        title: title(
            "The Lighthouse Keeper’s Last Winter",
            "Tōdaimori no Saigo no Fuyu",
            "灯台守の_最後の冬",
            "tale",
            "sea",
        ),
        episodes: 13,
        genres: ["Drama", "Mystery", "Supernatural"],
        color: "#2f7f8a",
        description:
            "The lighthouse at Cape Sarue has been dark for eleven years. When Sora rows out to relight it before the last ferry of the season, she finds the keeper still awake, still counting ships that never arrived. As the sea begins to freeze, she has thirteen nights to learn what he has been waiting for.",
        seasonsAgo: 0,
        list: { status: "CURRENT", progress: 6, score: 90 },
    },
    {
        key: "rain",
        title: title("Signal/Rain/Signal", "Shigunaru Rein", "シグナル・_レイン", "action", "rain"),
        episodes: 12,
        genres: ["Action", "Psychological", "Sci-Fi"],
        color: "#d0506f",
        description:
            "In a district where it has rained since the telegraph office closed, Rin delivers messages that nobody admits to sending. Then one arrives addressed to her, dated tomorrow. The only other person who can read it is the stranger who keeps borrowing her umbrella.",
        seasonsAgo: 0,
        list: { status: "CURRENT", progress: 4, score: 85 },
    },
    {
        key: "library",
        title: title(
            "I Became the Library’s Only Cat, and Now Seven Dragons Want to Return Their Overdue Books",
            "Toshokan no Neko ni Natta Watashi ni Ryū-tachi ga Entaibon no Henkyaku o Motomete Kuru",
            "図書館の猫になった私に_竜たちが延滞本の返却を_求めてくる",
            "isekai",
            "books",
        ),
        episodes: 12,
        genres: ["Comedy", "Fantasy", "Slice of Life"],
        color: "#c58a3c",
        description:
            "Reborn as the only cat of the royal library, former office worker Hana intends to sleep for at least one lifetime. Unfortunately cats are also responsible for overdue loans, and the first borrower in line has wings, three centuries of late fees and a very good excuse.",
        seasonsAgo: 0,
        list: { status: "CURRENT", progress: 1, score: 0 },
    },
    {
        key: "kites",
        title: title("Kites over Hoshimura", "Hoshimura no Tako", "星村の凧", "tale", "sky"),
        episodes: 12,
        genres: ["Adventure", "Drama", "Slice of Life"],
        color: "#49a6df",
        description:
            "Every summer the children of Hoshimura fly one kite for each person who has left the village. This year there are more kites than children. Natsuki, who is about to leave herself, sets out to learn who keeps tying the strings.",
        seasonsAgo: 1,
        list: { status: "CURRENT", progress: 11, score: 80 },
    },
    {
        key: "moon",
        title: title("Paper Moon Cartography", "Kamitsuki no Chizu", "紙月_の地図", "journey", "moon"),
        episodes: 24,
        genres: ["Adventure", "Fantasy"],
        color: "#8a4b9a",
        description:
            "The moon is made of paper, and somebody has begun to fold it. Two apprentice mapmakers sail out with a ruler, a bone folder and food for nine days. It is not enough food.",
        seasonsAgo: 2,
        list: { status: "CURRENT", progress: 3, score: 0 },
    },
    {
        key: "bus",
        title: title("Night Bus North", "Yakō Basu Aomori-yuki", "夜行バス_青森ゆき", "journey", "city"),
        episodes: 11,
        genres: ["Drama", "Mystery"],
        color: "#f6a15b",
        description:
            "Nine passengers board the last night bus to Aomori, and ten get off. Each episode follows one of them back through the same eleven hours. The driver remembers every face but one.",
        seasonsAgo: 4,
        list: { status: "CURRENT", progress: 5, score: 70 },
    },
    {
        key: "orbit",
        title: title("Orbital Laundry", "Kidō Sentakuten", "軌道_洗濯店", "comedy", "space"),
        episodes: 12,
        genres: ["Comedy", "Sci-Fi", "Slice of Life"],
        color: "#2f8fc4",
        description:
            "Four hundred kilometres up, somebody has to wash the uniforms. Mio inherits the last laundry in low orbit together with a broken dryer, a debt and a line of customers who never say where they got the stains.",
        seasonsAgo: -1,
        list: { status: "PLANNING", progress: 0, score: 0 },
    },
    {
        key: "tide",
        title: title("Tide Table", "Shiomihyō", "潮見表", "tale", "sea"),
        episodes: 1,
        genres: ["Drama", "Romance"],
        color: "#e6533f",
        description:
            "A ferryman's daughter and a surveyor meet on a sandbar that exists for forty minutes a day. They have one summer, or about sixty hours.",
        seasonsAgo: 5,
        list: { status: "PLANNING", progress: 0, score: 0 },
    },
    {
        key: "glass",
        title: title("Glasshouse 9", "Daikyū Onshitsu", "第九温室", "action", "flowers"),
        episodes: 24,
        genres: ["Mystery", "Sci-Fi", "Thriller"],
        color: "#1f7a5c",
        description:
            "Eight greenhouses feed the colony. The ninth is on no plan, and something in it has started to bloom. Botanist Aoi has a key, a cough and no memory of ever having been inside.",
        seasonsAgo: 9,
        list: { status: "PLANNING", progress: 0, score: 0 },
    },
    {
        key: "court",
        title: title("Hollow Court", "Utsuro no Kyūtei", "空ろの宮廷", "action", "shrine"),
        episodes: 25,
        genres: ["Drama", "Fantasy", "Supernatural"],
        color: "#2f6a4d",
        description:
            "The emperor has been dead for a year and only the court's food taster knows. To keep the borders quiet she signs his letters, wears his mask and falls out of favour with herself.",
        seasonsAgo: 8,
        list: { status: "PLANNING", progress: 0, score: 0 },
    },
    {
        key: "umbrella",
        title: title("Umbrella Weather", "Kasabiyori", "傘日和", "comedy", "umbrella"),
        episodes: 12,
        genres: ["Romance", "Slice of Life"],
        color: "#5c7285",
        description:
            "Kasumi repairs umbrellas in an arcade that is going to be torn down in spring. People bring her broken ribs, bent handles and, sooner or later, what happened on the day that it rained.",
        seasonsAgo: 10,
        list: { status: "PLANNING", progress: 0, score: 0 },
    },
    {
        key: "gears",
        title: title("The Quiet Machinist", "Shizuka na Kikaikō", "静かな_機械工", "action", "machine"),
        episodes: 12,
        genres: ["Drama", "Sci-Fi"],
        color: "#a86a38",
        description:
            "Every machine in the city hums the same note, except those that Yuu has repaired. The guild wants to know why. So do the machines.",
        seasonsAgo: 7,
        list: { status: "COMPLETED", progress: 12, score: 75 },
    },
    {
        key: "cinder",
        title: title("Salt & Cinder", "Shio to Moegara", "塩と燼", "action", "mountain"),
        episodes: 26,
        genres: ["Action", "Adventure", "Fantasy"],
        color: "#c8391f",
        description:
            "The mountain burns once in a lifetime, and whoever stands on it then may ask one question. Tsubame has carried hers for nine hundred miles. She is not the only one climbing.",
        seasonsAgo: 6,
        list: { status: "COMPLETED", progress: 26, score: 95 },
    },
    {
        key: "ink",
        title: title("Inkbound", "Bokubaku", "墨縛", "action", "ink"),
        episodes: 12,
        genres: ["Action", "Historical", "Supernatural"],
        color: "#b3271e",
        description:
            "A swordsman who cannot die is written into a scroll one brushstroke at a time. His calligrapher has run out of red.",
        seasonsAgo: 3,
        list: { status: "COMPLETED", progress: 12, score: 60 },
    },
    {
        key: "serve",
        title: title("Second Serve!", "Sekando Sābu!", "セカンド_サーブ！", "club", "sport"),
        episodes: 24,
        genres: ["Comedy", "Drama", "Sports"],
        color: "#ff7a2e",
        description:
            "Double faults cost Akari the prefectural final, her ranking and the use of her right wrist. Three years later she picks up the racket again, with the left. Her first opponent is eleven and shows no mercy.",
        seasonsAgo: 1,
        list: { status: "PAUSED", progress: 14, score: 75 },
    },
    {
        key: "petals",
        title: title("Petals for the Engine", "Kikansha ni Hana o", "機関車に_花を", "tale", "train"),
        episodes: 12,
        genres: ["Drama", "Historical", "Slice of Life"],
        color: "#f28fa5",
        description:
            "The last steam engine on the valley line runs on coal, timetables and the pride of one stoker. When the line is sold, its passengers begin to pay their fares in flowers.",
        seasonsAgo: 14,
        list: { status: "COMPLETED", progress: 12, score: 80 },
    },
]
