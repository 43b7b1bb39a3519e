/*
 * Makes up episode titles and summaries from fixed lists, with all choices taken from the caller's
 * generator, so the same seed gives the same episodes.
 */
import type { Random } from "./random"

/**
 * Titles end at a bar or a line break, since some contain commas. A bar at the end of a line would
 * add an empty title, and indentation would become part of one.
 */
const TITLES =
    `The Lamp Goes Out|A Key without a Door|Three Cups of Tea|The Wrong Umbrella|What the Stationmaster Saw|Rain Check|Second Helpings
Everyone Lies about the Weather|A Letter, Unopened|The Cat Votes No|Low Tide|Practice Makes Trouble|Someone Else's Birthday|The Long Corridor
Half a Map|Nobody Waters the Cactus|The Day the Bells Were Late|Paper Boats|Homework for Ghosts|An Apology in Four Parts|North by Guesswork
The Understudy|Bread and Gravity|Lost Property|The Last Bus but One|Quiet, Please|Static|Two Moons Too Many|The Price of Candles|Borrowed Shoes
A Very Small Dragon|The Other Staircase|Fireworks, Indoors|Summer Cold|The Man Who Sold Shadows|Thin Ice|Return to Sender|Good Neighbours
The Name on the Bench|All the Clocks at Once|Salt|Snow Day|Where the River Turns|The Tenth Passenger|An Empty Seat|Overtime
How to Fold a Crane|The Festival Committee|Tomorrow's Newspaper|A Song without a Chorus|Before the Tide|The Way Home|Welcome Back`.split(
        /[|\n]/,
    )

/**
 * Replace about one title in twenty, to show long and Japanese text among the short ones.
 */
const LONG_TITLES = [
    "One Hundred and Ninety-Nine Steps, and the Step That Was Not There Yesterday",
    "In Which Everybody Agrees, and It Goes Wrong All the Same",
    "海図にない島",
    "雨宿りの電信局、それと傘を返しに来た人",
    "The Things We Said at the Vending Machine at Two in the Morning",
]

const SUMMARIES = [
    "The search leads to a room that was locked from the inside. Someone has left the kettle on.",
    "A day off, at last. It lasts until the second cup of tea.",
    "An old promise is remembered by the wrong person.",
    "The bridge is closed, the boat is full and the festival begins at seven.",
    "Everybody keeps a secret badly. One of them keeps it well.",
    "The storm arrives early, and so does a guest.",
    "A photograph turns up in which there is one person too many.",
    "Nothing happens all day, and then everything does.",
    "The letter is read aloud, all but the last line.",
    "They miss the train by a minute and win an afternoon.",
]

/** Returns titles and summaries for `count` episodes. Long shows repeat titles. */
export function writeEpisodes(count: number, random: Random): { title: string; summary: string }[] {
    // One shuffle serves the whole show, so short titles don't repeat within the first 53
    // episodes; episode 54 starts again with the first. The shuffle and the draws for each episode
    // don't depend on `count`, so a higher count only adds episodes at the end. Summaries are
    // drawn separately and can repeat at once.
    const titles = random.shuffled(TITLES)
    return Array.from({ length: count }, (_, index) => ({
        title: random.chance(0.05) ? random.pick(LONG_TITLES) : (titles[index % titles.length] ?? ""),
        summary: random.pick(SUMMARIES),
    }))
}
