/*
 * Picks a weather and a matching remark for a day, by seeding a random generator with the text of
 * the local date, so the time of day has no influence.
 */
import { Random, seedOf } from "../library/random"

/**
 * The pick depends on this list as well as on the date.
 */
const WEATHERS = [
    { name: "Rain", remark: "Rain since the afternoon, and the gutters singing." },
    { name: "Drizzle", remark: "Too little rain for an umbrella, too much without one." },
    { name: "Fog", remark: "Fog. The ferry felt its way in by the bell." },
    { name: "Clear", remark: "Clear, with every light of the far shore to be counted." },
    { name: "Wind", remark: "Wind from the other valley. The shutters wanted to come in." },
    { name: "Snow", remark: "Snow, and for once nobody on the street." },
    { name: "Warm", remark: "Warm enough to leave the window open and hear the neighbours' television." },
] as const

/** Always returns the same weather for the same day. */
export const weatherOn = (day: Date) => new Random(seedOf(day.toDateString())).pick(WEATHERS)
