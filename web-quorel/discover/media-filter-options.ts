/** Options for filtering and sorting AniList media. Except for the media type, `value` is AniList's key. */

export const MEDIA_TYPE_OPTIONS = [
    { value: "anime", label: "Anime" },
    { value: "manga", label: "Manga" },
]

/**
 * Orders that suit both media types. Each key ends in `_DESC`, which puts the latest or highest
 * first.
 */
const SORTING_OPTIONS = [
    { value: "TRENDING_DESC", label: "Trending" },
    { value: "START_DATE_DESC", label: "Release date" },
    { value: "SCORE_DESC", label: "Highest score" },
    { value: "POPULARITY_DESC", label: "Most popular" },
]

/**
 * The order specific to the type comes last, after the shared ones. The spread copies the array
 * but not the options, so both lists hold the same shared objects.
 */
export const ANIME_SORTING_OPTIONS = [...SORTING_OPTIONS, { value: "EPISODES_DESC", label: "Number of episodes" }]

export const MANGA_SORTING_OPTIONS = [...SORTING_OPTIONS, { value: "CHAPTERS_DESC", label: "Number of chapters" }]

/**
 * Leaves out `MUSIC`, for which the statistics do have a label.
 */
export const ANIME_FORMAT_OPTIONS = [
    { value: "TV", label: "TV" },
    { value: "MOVIE", label: "Movie" },
    { value: "ONA", label: "ONA" },
    { value: "OVA", label: "OVA" },
    { value: "TV_SHORT", label: "TV Short" },
    { value: "SPECIAL", label: "Special" },
]

/**
 * Shares no key with the anime formats, so a chosen format can't carry over when the media type
 * changes.
 */
export const MANGA_FORMAT_OPTIONS = [
    { value: "MANGA", label: "Manga" },
    { value: "ONE_SHOT", label: "One Shot" },
]

/**
 * Release status of the media itself, not to be confused with a status in the user's list such as
 * `CURRENT`.
 */
export const STATUS_OPTIONS = [
    { value: "FINISHED", label: "Finished" },
    { value: "RELEASING", label: "Releasing" },
    { value: "NOT_YET_RELEASED", label: "Upcoming" },
    { value: "HIATUS", label: "Hiatus" },
    { value: "CANCELLED", label: "Cancelled" },
]

/** AniList's keys for the seasons are these names in upper case. */
export const SEASONS = ["Winter", "Spring", "Summer", "Fall"]

/**
 * Plain strings without a separate label, so the spelling must stay exactly AniList's, as in
 * "Sci-Fi".
 */
export const GENRES = [
    "Action",
    "Adventure",
    "Comedy",
    "Drama",
    "Ecchi",
    "Fantasy",
    "Horror",
    "Mahou Shoujo",
    "Mecha",
    "Music",
    "Mystery",
    "Psychological",
    "Romance",
    "Sci-Fi",
    "Slice of Life",
    "Sports",
    "Supernatural",
    "Thriller",
]

/**
 * The keys are two-letter ISO 3166-1 country codes in upper case.
 */
export const COUNTRY_OPTIONS = [
    { value: "JP", label: "Japan" },
    { value: "KR", label: "South Korea" },
    { value: "CN", label: "China" },
    { value: "TW", label: "Taiwan" },
]
