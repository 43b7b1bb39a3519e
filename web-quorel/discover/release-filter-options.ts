/** How AniList sorts anime, and in what state of release it says a media is. */
export const ANIME_FORMAT_OPTIONS = [
    { value: "TV", label: "TV" },
    { value: "MOVIE", label: "Movie" },
    { value: "ONA", label: "ONA" },
    { value: "OVA", label: "OVA" },
    { value: "TV_SHORT", label: "TV Short" },
    { value: "SPECIAL", label: "Special" },
]

export const STATUS_OPTIONS = [
    { value: "FINISHED", label: "Finished" },
    { value: "RELEASING", label: "Releasing" },
    { value: "NOT_YET_RELEASED", label: "Upcoming" },
    { value: "HIATUS", label: "Hiatus" },
    { value: "CANCELLED", label: "Cancelled" },
]

/** In upper case, each is AniList's key. */
export const SEASONS = ["Winter", "Spring", "Summer", "Fall"]
