/** The subject of an anime's or manga's pictures. */
export type Motif =
    | "sea"
    | "deep"
    | "city"
    | "rain"
    | "train"
    | "forest"
    | "mountain"
    | "snow"
    | "stars"
    | "space"
    | "sky"
    | "flowers"
    | "desert"
    | "castle"
    | "shrine"
    | "street"
    | "room"
    | "books"
    | "kitchen"
    | "stage"
    | "sport"
    | "machine"
    | "ink"
    | "clock"
    | "letter"
    | "umbrella"
    | "lantern"
    | "cat"
    | "fox"
    | "moon"
    | "pattern"

/**
 * A building block for titles, as the same phrase in English, in Latin transcription and in
 * Japanese script. The motif says which subject a picture should show if this word decides it.
 */
export interface Word {
    english: string
    romaji: string
    native: string
    motif: Motif
}

/**
 * Parses a table with one word per line and the columns English, romaji, native and motif. A row's
 * own motif wins over `motifOfRow`, and a row with neither gets "pattern". With `undefined` as the
 * first argument, "Sea | Umi | 海" becomes a word with the motif "pattern", while "Fox | Kitsune |
 * 狐 | fox" keeps "fox".
 */
function words(motifOfRow: Motif | undefined, rows: string): Word[] {
    return rows
        .trim()
        .split("\n")
        .map((row) => {
            // The separator includes its spaces, so "a|b" would stay one column. Trimming removes
            // the indentation of the table. Absent text columns become empty strings instead of
            // causing an error.
            const [english = "", romaji = "", native = "", motif] = row.trim().split(" | ")
            // The cast hides the tables from the type checker, so a new row must spell its motif
            // exactly as in `Motif`. A misspelt one would compile and be passed on as it is.
            return { english, romaji, native, motif: (motif ?? motifOfRow ?? "pattern") as Motif }
        })
}

/**
 * Persons, animals and other beings, in the singular and without an article. Each row names its
 * motif, and several may share one: the dragon, the demon king and the princess all lead to a
 * castle.
 */
export const PEOPLE = words(
    undefined,
    `
    Lamplighter | Tentōfu | 点灯夫 | lantern
    Ferryman | Watashimori | 渡し守 | sea
    Clockmaker | Tokei Shokunin | 時計職人 | clock
    Librarian | Shisho | 司書 | books
    Beekeeper | Yōhōka | 養蜂家 | flowers
    Postman | Yūbin'ya | 郵便屋 | letter
    Mapmaker | Chizushi | 地図師 | mountain
    Piano Tuner | Chōritsushi | 調律師 | stage
    Firework Maker | Hanabishi | 花火師 | street
    Apprentice Witch | Minarai Majo | 見習い魔女 | moon
    Baker | Pan'ya | パン屋 | kitchen
    Tailor | Shitateya | 仕立屋 | street
    Stationmaster | Ekichō | 駅長 | train
    Ghost | Yūrei | 幽霊 | room
    Fox | Kitsune | 狐 | fox
    Cat | Neko | 猫 | cat
    Dragon | Ryū | 竜 | castle
    Whale | Kujira | 鯨 | deep
    Demon King | Maō | 魔王 | castle
    Princess | Ōjo | 王女 | castle
    Knight | Kishi | 騎士 | mountain
    Detective | Tantei | 探偵 | city
    Astronomer | Tenmongakusha | 天文学者 | stars
    Gardener | Niwashi | 庭師 | flowers
    Umbrella Mender | Kasanaoshi | 傘直し | umbrella
    Diver | Sensuishi | 潜水士 | deep
    Goalkeeper | Gōrukīpā | ゴールキーパー | sport
    Pilot | Hikōshi | 飛行士 | sky
    Swordsmith | Katanakaji | 刀鍛冶 | ink
    Herbalist | Yakusōshi | 薬草師 | forest
    Translator | Hon'yakuka | 翻訳家 | room
    Astronaut | Uchūhikōshi | 宇宙飛行士 | space
    Puppeteer | Ningyōtsukai | 人形遣い | stage
    Robot | Robotto | ロボット | machine
    Taxi Driver | Takushī Untenshu | タクシー運転手 | city
    Shrine Maiden | Miko | 巫女 | shrine
`,
)

/**
 * The Japanese forms already contain whatever links them to a following noun, such as "na", "no"
 * or a verb ending. "Okubyō na" and "Neko" can be put side by side as "Okubyō na Neko", 臆病な猫. The
 * rows have no motif, so they all get "pattern"; a more telling one has to come from the noun.
 */
export const ADJECTIVES = words(
    undefined,
    `
    Timid | Okubyō na | 臆病な
    Last | Saigo no | 最後の
    Sleepless | Nemuranai | 眠らない
    Forgetful | Wasureppoi | 忘れっぽい
    Silent | Mukuchi na | 無口な
    Runaway | Iede Shita | 家出した
    Midnight | Mayonaka no | 真夜中の
    Nameless | Na mo Naki | 名もなき
    Honest | Shōjiki na | 正直な
    Wandering | Sasurai no | さすらいの
    Retired | Intai Shita | 引退した
    Invisible | Mienai | 見えない
    Cursed | Norowareta | 呪われた
    Little | Chiisana | 小さな
    Borrowed | Karimono no | 借り物の
    Unlucky | Tsuitenai | ついてない
    Second-Best | Nibanme no | 二番目の
`,
)

/** Verb phrases for titles such as "The Lamplighter Never Sleeps". In pictures, Japanese titles may be split at "_". */
export const HABITS = words(
    undefined,
    `
    Never Sleeps | wa Nemuranai | は_眠らない
    Can't Swim | wa Oyogenai | は_泳げない
    Is Always Late | wa Itsumo Chikoku Suru | は_いつも遅刻する
    Never Lies on Sundays | wa Nichiyōbi ni Uso o Tsukanai | は_日曜日に嘘をつかない
    Wants a Day Off | wa Yasumi ga Hoshii | は_休みが欲しい
    Won't Say Goodbye | wa Sayonara o Iwanai | は_さよならを言わない
    Dreams of Snow | wa Yuki no Yume o Miru | は_雪の夢を見る
    Hates Mondays | wa Getsuyōbi ga Kirai | は_月曜日が嫌い
    Has a Secret | ni wa Himitsu ga Aru | には_秘密がある
    Laughs Last | wa Saigo ni Warau | は_最後に笑う
    Is No Longer Here | wa Mō Inai | は_もういない
    Is Learning to Cook | wa Ryōri o Naratte Iru | は_料理を習っている
    Waits for Spring | wa Haru o Matsu | は_春を待つ
    Forgot My Name | wa Watashi no Namae o Wasureta | は_私の名前を忘れた
    Lives Next Door | wa Tonari ni Sunde Iru | は_隣に住んでいる
    Counts the Stars | wa Hoshi o Kazoeru | は_星を数える
    Fell in Love Again | wa Mata Koi o Shita | は_また恋をした
`,
)

/**
 * The English names include their article where they need one, in lower case for use within a
 * title: "the Last Station", but "Cloud Valley". Code that adds another article would double it.
 * The Japanese columns have nothing comparable. Each row has its own motif.
 */
export const PLACES = words(
    undefined,
    `
    the Rainy Quarter | Ame no Machi | 雨の街 | rain
    the Last Station | Shūchakueki | 終着駅 | train
    Cloud Valley | Kumo no Tani | 雲の谷 | sky
    the Far Side of the Moon | Tsuki no Uragawa | 月の裏側 | space
    the Glass Forest | Garasu no Mori | 硝子の森 | forest
    Lantern Street | Chōchin-dōri | 提灯通り | street
    the Frozen Lake | Kōtta Mizuumi | 凍った湖 | snow
    the Sunken Capital | Shizunda Miyako | 沈んだ都 | deep
    the Rooftop Garden | Okujō Teien | 屋上庭園 | flowers
    the Old Observatory | Furui Tenmondai | 古い天文台 | stars
    the Salt Desert | Shio no Sabaku | 塩の砂漠 | desert
    the Thousand Steps | Sendanzaka | 千段坂 | shrine
    the Northern Border | Kita no Kokkyō | 北の国境 | mountain
    the Seagull Harbour | Kamome no Minato | 鴎の港 | sea
    Windmill Hill | Fūsha no Oka | 風車の丘 | sky
    the Castle without a Lord | Aruji Naki Shiro | 主なき城 | castle
    Platform Zero | Zerobansen | 零番線 | train
    the Night Market | Yoichi | 夜市 | street
    Whale Cove | Kujira no Irie | 鯨の入江 | deep
    the Sixth Floor | Rokkai | 六階 | city
    the Underground Library | Chika Toshokan | 地下図書館 | books
    the Snowbound Inn | Yuki no Yado | 雪の宿 | snow
    the Rusted Giant | Sabita Kyojin | 錆びた巨人 | machine
    the End of Summer | Natsu no Hate | 夏の果て | sky
`,
)

/**
 * First halves of compound words, capitalized because they begin the word. They carry the motif,
 * since the second halves have none. Romaji isn't unique here: tide and salt are both "Shio" and
 * differ only in their native form, 潮 and 塩, so it can't serve as a key.
 */
export const COMPOUND_HEADS = words(
    undefined,
    `
    Ash | Hai | 灰 | desert
    Moon | Tsuki | 月 | moon
    Snow | Yuki | 雪 | snow
    Tide | Shio | 潮 | sea
    Ink | Sumi | 墨 | ink
    Mist | Kiri | 霧 | forest
    Silver | Gin | 銀 | pattern
    Glass | Garasu | 硝子 | pattern
    Shadow | Kage | 影 | ink
    Star | Hoshi | 星 | stars
    Iron | Tetsu | 鉄 | machine
    Night | Yoru | 夜 | city
    Rain | Ame | 雨 | rain
    Sky | Sora | 空 | sky
    Salt | Shio | 塩 | mountain
`,
)

/**
 * Second halves of compound words, in lower case in both Latin columns so that they can be
 * attached directly: "Moon" and "bell" make "Moonbell", and 月 and 鈴 make 月鈴. Without a motif
 * column they are all "pattern", so a picture that suits the word has to follow the first half.
 */
export const COMPOUND_TAILS = words(
    undefined,
    `
    bell | suzu | 鈴
    wood | mori | 森
    bridge | hashi | 橋
    thread | ito | 糸
    garden | niwa | 庭
    rust | sabi | 錆
    feather | hane | 羽
    song | uta | 歌
    lamp | akari | 灯
    whale | kujira | 鯨
    sail | ho | 帆
    thorn | ibara | 茨
    mirror | kagami | 鏡
    spindle | tsumu | 錘
`,
)

/** English words that Japanese titles use as loanwords. */
export const LOAN_ADJECTIVES = words(
    undefined,
    `
    Velvet | Velvet | ベルベット | stage
    Paper | Paper | ペーパー | letter
    Copper | Copper | カッパー | machine
    Static | Static | スタティック | city
    Analog | Analog | アナログ | room
    Quartz | Quartz | クォーツ | pattern
    Lunar | Lunar | ルナ | moon
    Neon | Neon | ネオン | city
    Cobalt | Cobalt | コバルト | sea
    Ivory | Ivory | アイボリー | castle
    Sleepy | Sleepy | スリーピー | cat
    Ultraviolet | Ultraviolet | ウルトラバイオレット | flowers
    Hollow | Hollow | ホロウ | forest
    Marble | Marble | マーブル | pattern
    Turbo | Turbo | ターボ | sport
`,
)

/**
 * Like the loan adjectives, these repeat the English spelling as romaji, and only the native
 * column differs, in katakana. A pair such as "Velvet" and "Engine" thus looks the same in both
 * Latin forms. The nouns have no motif; the adjectives do.
 */
export const LOAN_NOUNS = words(
    undefined,
    `
    Engine | Engine | エンジン
    Parade | Parade | パレード
    Circuit | Circuit | サーキット
    Horizon | Horizon | ホライズン
    Lullaby | Lullaby | ララバイ
    Compass | Compass | コンパス
    Orbit | Orbit | オービット
    Frequency | Frequency | フリークエンシー
    Meridian | Meridian | メリディアン
    Carnival | Carnival | カーニバル
    Waltz | Waltz | ワルツ
    Protocol | Protocol | プロトコル
    Telescope | Telescope | テレスコープ
    Weekend | Weekend | ウィークエンド
    Apartment | Apartment | アパートメント
`,
)

/**
 * Complete statements in the style of very long light novel titles. The Japanese ones are whole
 * sentences that end in a polite past form, without a full stop, so they can stand alone or be
 * followed by another sentence. The motif follows the most drawable thing in the premise: buying a
 * lighthouse leads to "sea", rebirth as a bookshelf to "books". These are by far the longest
 * entries, which matters wherever titles have to fit.
 */
export const PREMISES = words(
    undefined,
    `
    I Became the Demon King's Accountant | Maō no Keiri-gakari ni Narimashita | 魔王の経理係になりました | castle
    I Opened a Bathhouse in Another World | Isekai de Sentō o Hirakimashita | 異世界で銭湯を開きました | street
    Exiled from the Party, I Bought a Lighthouse | Tsuihō Sarete Tōdai o Kaimashita | 追放されて灯台を買いました | sea
    I Missed the Last Train and Was Picked Up by a Dragon | Shūden o Nogashitara Ryū ni Hirowaremashita | 終電を逃したら竜に拾われました | train
    I Was Reborn as the Villainess's Cat | Akuyaku Reijō no Kaineko ni Tensei Shimashita | 悪役令嬢の飼い猫に転生しました | cat
    I Pawned the Holy Sword | Seiken o Shichiya ni Iremashita | 聖剣を質屋に入れました | street
    I Moved to the Seventh Floor of a Dungeon | Danjon no Nanakai ni Hikkoshimashita | ダンジョンの七階に引っ越しました | room
    I Have to Teach the Ice Duke How to Knit | Kōri no Kōshaku ni Amimono o Oshieru Koto ni Narimashita | 氷の公爵に編み物を教えることになりました | snow
    The Ghost at the Next Desk and I Are Running the School Festival | Tonari no Seki no Yūrei to Bunkasai no Jikkō Iin ni Narimashita | 隣の席の幽霊と文化祭の実行委員になりました | stage
    I Was Reborn as a Bookshelf in the Royal Library | Ōritsu Toshokan no Hondana ni Tensei Shimashita | 王立図書館の本棚に転生しました | books
    My Engagement Was Broken Off, and I Took Up Beekeeping | Kon'yaku Haki Sareta node Yōhō o Hajimemashita | 婚約破棄されたので養蜂を始めました | flowers
    I Was Sent to the Land of Dragons for Getting the Weather Forecast Wrong | Tenki Yohō o Hazushita Tsumi de Ryū no Kuni ni Okuraremashita | 天気予報を外した罪で竜の国に送られました | sky
    I Agreed to Look After the Sage's Tower | Kenja no Tō no Kanrinin o Hikiukemashita | 賢者の塔の管理人を引き受けました | stars
    I Started Delivering Mail in a Labyrinth | Meikyū de Yūbin Haitatsu o Hajimemashita | 迷宮で郵便配達を始めました | letter
    It Was My Bicycle That Got Summoned to Another World | Isekai ni Shōkan Sareta no wa Watashi no Jitensha deshita | 異世界に召喚されたのは私の自転車でした | mountain
    I Accidentally Woke a Witch Who Had Slept for a Hundred Years | Hyakunen Nemutte Ita Majo o Okoshite Shimaimashita | 百年眠っていた魔女を起こしてしまいました | forest
    I Inherited a Noodle Stand at the Bottom of the Sea | Kaitei no Ramen'ya o Sōzoku Shimashita | 海底のラーメン屋を相続しました | deep
    I Was Hired as the Moon's Night Watchman | Tsuki no Yakei ni Yatowaremashita | 月の夜警に雇われました | moon
`,
)

/**
 * Second halves for the long premises. The English rows start with a lower-case "and" or "but", so
 * they only work as a continuation: "I Pawned the Holy Sword" can go on with "but Tuesdays Are My
 * Day Off". The Japanese rows are sentences of their own without such a conjunction, so the two
 * languages need different joints. There is no motif, as the premise has one.
 */
export const CONSEQUENCES = words(
    undefined,
    `
    and the Heroes Won't Hand In Their Receipts | Yūsha-tachi ga Ryōshūsho o Dashite Kuremasen | 勇者たちが領収書を出してくれません
    but the Cat Gets All the Credit | Tegara wa Zenbu Neko no Mono desu | 手柄は全部猫のものです
    but I'd Still Like to Leave Work on Time | Teiji de Kaeritai desu | 定時で帰りたいです
    and for Some Reason the King Drops By Every Morning | Naze ka Ō-sama ga Maiasa Kimasu | なぜか王様が毎朝来ます
    but Nobody Will Take Off Their Shoes | Dare mo Kutsu o Nuide Kuremasen | 誰も靴を脱いでくれません
    and the Rent Keeps Going Up | Yachin ga Agaritsuzukete Imasu | 家賃が上がり続けています
    but I Have No Plans to Save the World | Sekai o Sukuu Yotei wa Arimasen | 世界を救う予定はありません
    and I Still Haven't Told My Mother | Haha ni wa Mada Iete Imasen | 母にはまだ言えていません
    but Finals Are Tomorrow | Ashita wa Kimatsu Shiken desu | 明日は期末試験です
    and the Dragons Won't Stop Asking Me for Love Advice | Ryū-tachi no Ren'ai Sōdan ga Owarimasen | 竜たちの恋愛相談が終わりません
    and It's Nicer Than I Expected | Omotta yori Kaiteki desu | 思ったより快適です
    and a Bill Has Arrived from My Old World | Moto no Sekai kara Seikyūsho ga Todokimashita | 元の世界から請求書が届きました
    and Now I Have Five Apprentices | Deshi ga Gonin ni Fuemashita | 弟子が五人に増えました
    but Tuesdays Are My Day Off | Kayōbi wa Teikyūbi desu | 火曜日は定休日です
`,
)

/**
 * Subjects for the deeds below, in the plural. Japanese doesn't mark the plural, so "Whales" here
 * and "Whale" among the people are both "Kujira", 鯨. Trains, clocks and letters count too, since
 * anything that can be said to sleep or sing will do.
 */
export const CREATURES = words(
    undefined,
    `
    Stars | Hoshi | 星 | stars
    Whales | Kujira | 鯨 | deep
    Clocks | Tokei | 時計 | clock
    Dragons | Ryū | 竜 | castle
    Trains | Ressha | 列車 | train
    Shadows | Kage | 影 | forest
    Letters | Tegami | 手紙 | letter
    Seabirds | Umidori | 海鳥 | sea
    Foxes | Kitsune | 狐 | fox
    Lanterns | Chōchin | 提灯 | lantern
    Umbrellas | Kasa | 傘 | umbrella
    Robots | Robotto | ロボット | machine
`,
)

/**
 * The English verbs agree with a plural subject, as in "Trains Sleep", and would be wrong after a
 * singular one. The Japanese verbs are in the plain form, which can end a sentence or stand
 * unchanged before a noun: 眠る and 森 make 眠る森, a forest that sleeps.
 */
export const DEEDS = words(
    undefined,
    `
    Sleep | Nemuru | 眠る
    Come Home | Kaeru | 帰る
    Are Born | Umareru | 生まれる
    Sing | Utau | 歌う
    Gather | Atsumaru | 集まる
    Lose Their Way | Mayou | 迷う
    Disappear | Kieru | 消える
`,
)

/**
 * Plain nouns for landscapes, in contrast to the named places above: they are singular and have no
 * article, so a title has to supply one in English. They have no motif either and fall back to
 * "pattern".
 */
export const GROUNDS = words(
    undefined,
    `
    Sea | Umi | 海
    Town | Machi | 町
    Forest | Mori | 森
    Station | Eki | 駅
    Hill | Oka | 丘
    Valley | Tani | 谷
    Island | Shima | 島
`,
)

/**
 * Single objects, each with a lower-case "the" that belongs to the entry, so that it can follow
 * other words in a title. The motif shows where such a thing would be found if it isn't a subject
 * itself: the wind chime and the old radio lead to a room, the lighthouse to the sea.
 */
export const KEEPSAKES = words(
    undefined,
    `
    the Telescope | Bōenkyō | 望遠鏡 | stars
    the Bicycle | Jitensha | 自転車 | sky
    the Red Umbrella | Akai Kasa | 赤い傘 | umbrella
    the Goldfish | Kingyo | 金魚 | pattern
    the Grandfather Clock | Hashiradokei | 柱時計 | clock
    the Steam Whistle | Kiteki | 汽笛 | train
    the Sunflower | Himawari | 向日葵 | flowers
    the Candle | Rōsoku | 蝋燭 | lantern
    the Wind Chime | Fūrin | 風鈴 | room
    the Paper Kite | Kamidako | 紙凧 | sky
    the Old Radio | Furui Rajio | 古いラジオ | room
    the Lighthouse | Tōdai | 灯台 | sea
`,
)

/**
 * Number and noun form one entry because the Japanese counter depends on what is counted: 七通 for
 * letters, 三本 for umbrellas, 十二枚 for tickets. Combining separate lists would produce wrong forms.
 * "Hundred Lanterns" needs an article or another word before it in English.
 */
export const COUNTED = words(
    undefined,
    `
    Seven Letters | Nanatsū no Tegami | 七通の手紙 | letter
    Three Umbrellas | Sanbon no Kasa | 三本の傘 | umbrella
    Nine Doors | Kokonotsu no Tobira | 九つの扉 | room
    Hundred Lanterns | Hyaku no Chōchin | 百の提灯 | lantern
    Twelve Tickets | Jūnimai no Kippu | 十二枚の切符 | train
    Four Lies | Yottsu no Uso | 四つの嘘 | pattern
    Eighty-Eight Stars | Hachijūhachi no Hoshi | 八十八の星 | stars
    Five Clocks | Itsutsu no Tokei | 五つの時計 | clock
`,
)

/**
 * Names only, without a word for "school". English and romaji are identical because proper names
 * aren't translated. Apart from Shirahama-Kita, they are also among the towns in the synopses, but
 * that is a separate list that has to be edited separately.
 */
export const SCHOOLS = words(
    undefined,
    `
    Shiomizaka | Shiomizaka | 汐見坂
    Hoshigaura | Hoshigaura | 星ヶ浦
    Kazemachi | Kazemachi | 風待
    Kamomedai | Kamomedai | 鴎台
    Kirisaka | Kirisaka | 霧坂
    Yūnagi | Yūnagi | 夕凪
    Shirahama-Kita | Shirahama-Kita | 白浜北
    Tsukimigaoka | Tsukimigaoka | 月見ヶ丘
`,
)

/**
 * The Japanese names already end in 部 or 研究会, and the English ones in "Club", "Team" or "Society",
 * so nothing has to be added. Each club has a motif, which may be shared: table tennis, swimming
 * and the relay team are all "sport".
 */
export const CLUBS = words(
    undefined,
    `
    Astronomy Club | Tenmonbu | 天文部 | stars
    Broadcasting Club | Hōsōbu | 放送部 | room
    Gardening Club | Engeibu | 園芸部 | flowers
    Table Tennis Club | Takkyūbu | 卓球部 | sport
    Swimming Club | Suieibu | 水泳部 | sport
    Ghost Story Club | Kaidanbu | 怪談部 | lantern
    Relay Team | Ekidenbu | 駅伝部 | sport
    Archery Club | Kyūdōbu | 弓道部 | ink
    Railway Society | Tetsudō Kenkyūkai | 鉄道研究会 | train
    Robot Club | Robottobu | ロボット部 | machine
    Light Music Club | Keiongakubu | 軽音楽部 | stage
    Cake Club | Kēkibu | ケーキ部 | kitchen
`,
)

/**
 * Everyday phrases that are complete in each language and need no grammar around them. They name
 * nothing that could be drawn, so they have no motif and get "pattern".
 */
export const GREETINGS = words(
    undefined,
    `
    Good Morning | Ohayō | おはよう
    Good Night | Oyasumi | おやすみ
    Welcome Home | Okaeri | おかえり
    Thank You | Arigatō | ありがとう
    See You Tomorrow | Mata Ashita | また明日
    One More Time | Mō Ichido | もう一度
`,
)
