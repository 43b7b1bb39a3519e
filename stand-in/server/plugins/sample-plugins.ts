import { curiousGull } from "./curious-gull/curious-gull"
import { harbourBell } from "./harbour-bell"
import { oldClock } from "./old-clock"
import { patternBook } from "./pattern-book/pattern-book"
import type { SamplePlugin } from "./plugin"
import { posterWall } from "./poster-wall"
import { quietEvening } from "./quiet-evening"
import { rainyDayPicker } from "./rainy-day-picker"
import { seasonPostcards } from "./season-postcards"
import { subtitleNotebook } from "./subtitle-notebook"
import { watchDiary } from "./watch-diary/watch-diary"

export const SAMPLE_PLUGINS: SamplePlugin[] = [
    harbourBell,
    watchDiary,
    rainyDayPicker,
    oldClock,
    posterWall,
    seasonPostcards,
    subtitleNotebook,
    quietEvening,
    patternBook,
    curiousGull,
]
