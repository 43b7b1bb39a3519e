/*
 * Makes up synopses from sentence templates. `writeSynopsis` draws one cast of names, then an
 * opening that suits the kind of title, a few turns and sometimes a closing, and fills the same
 * cast into each sentence so that the names agree. The story depends on the generator that the
 * caller passes, whereas the source and the note depend only on the English title. Editing a list
 * can therefore change the texts of existing titles.
 */
import { Random, seedOf } from "./random"
import type { Title, TitleKind } from "./titles"

/** First names of the characters. */
export const HEROES = [
    "Mio",
    "Haruka",
    "Ren",
    "Sora",
    "Tsubaki",
    "Kaito",
    "Nagisa",
    "Yuzu",
    "Itsuki",
    "Fumi",
    "Ritsu",
    "Asahi",
    "Chihiro",
    "Emi",
    "Jin",
    "Kohaku",
    "Minato",
    "Noa",
    "Shiori",
    "Tōma",
]
/**
 * A name must also read well before "High", which two of the club openings add to it.
 */
const TOWNS = [
    "Shiomizaka",
    "Hoshigaura",
    "Kazemachi",
    "Kirisaka",
    "Kamomedai",
    "Yūnagi",
    "Tsukimigaoka",
    "Amagasa",
    "Orimori",
    "Toumachi",
]

/**
 * The names within one synopsis. Hero and friend are different people, because they are the first
 * two of a shuffled list without duplicates.
 */
interface Cast {
    hero: string
    friend: string
    town: string
}

/**
 * A sentence that takes what it needs from the cast, possibly nothing. Any name can land in either
 * role, so the templates avoid "he" and "she".
 */
type Line = (cast: Cast) => string

/**
 * The first sentence of a synopsis, by kind of title. The record type makes the compiler demand a
 * list for each kind. An opening can't refer back to anything, and many leave out the friend or
 * the town.
 */
const OPENINGS: Record<TitleKind, Line[]> = {
    tale: [
        ({ hero, town }) =>
            `${hero} returns to ${town} to sell a house, and stays to find out who has been watering the plants.`,
        ({ hero, town }) =>
            `Nobody in ${town} has asked ${hero} a question for six years. Then a stranger steps off the ferry and asks for the time.`,
        ({ hero, friend }) =>
            `When ${hero} was eight, ${friend} promised to explain everything one day. One day turns out to be a Thursday.`,
        ({ hero, town }) =>
            `The old workshop at the end of ${town} opens only when it rains, and ${hero} has just been given the key.`,
        ({ hero }) => `${hero} has one month to finish what took three generations to leave undone.`,
    ],
    comedy: [
        ({ hero, friend }) =>
            `${hero} answers an advertisement for "light work, quiet house". It is neither, and ${friend} wrote the advertisement.`,
        ({ hero, town }) => `${town} has one famous resident, and ${hero} has just backed into them with a bicycle.`,
        ({ hero }) =>
            `There are eleven rules in the house that ${hero} moves into. By dinner only two of them are unbroken.`,
        ({ hero, friend }) =>
            `${hero} is very good at one thing. ${friend} is very good at everything else, and will not let it go.`,
    ],
    journey: [
        ({ hero, town }) =>
            `On no map is there a road from ${town} to the place where ${hero} was born. ${hero} sets out anyway, with a borrowed coat.`,
        ({ hero, friend }) =>
            `A postcard arrives without a stamp. ${hero} recognises the handwriting; ${friend} recognises the island.`,
        ({ hero }) =>
            `They say that whoever arrives there forgets what they came for. ${hero} has written it on both hands.`,
        ({ hero, friend }) =>
            `${hero} can read the wind and ${friend} can read the timetable. Between them they have never once been on time.`,
    ],
    club: [
        ({ town }) =>
            `With two members and a leaking roof, the smallest club at ${town} High has until the end of term to find a third.`,
        ({ hero, friend }) =>
            `${hero} joined for the free tea. ${friend} joined to win. The form has already been handed in.`,
        ({ hero, town }) =>
            `Every club at ${town} High has a legend. This one has a lawsuit, a trophy that isn't theirs, and ${hero}.`,
    ],
    action: [
        ({ hero, town }) => `The night the lights went out over ${town}, ${hero} was the only one looking up.`,
        ({ hero, friend }) => `${hero} hunts what others would rather not name. ${friend} used to be one of them.`,
        ({ hero }) =>
            `Seven houses hold the city together, and each has lost an heir in the same week. ${hero} was hired by all seven.`,
        ({ hero, friend }) =>
            `A machine that nobody built speaks with ${friend}'s voice. ${hero} has nine days to answer it.`,
    ],
    isekai: [
        ({ hero }) => `${hero} died at a desk and woke up with a better one.`,
        ({ hero }) => `The goddess offered ${hero} three gifts. Two were out of stock.`,
        ({ town }) =>
            `An ordinary employee from ${town} is summoned to a kingdom in peril, and turns out to be the only one who reads contracts.`,
        ({ hero }) => `All that ${hero} ever wanted was a small house, a warm stove and no prophecy.`,
    ],
}

/**
 * A turn can follow any opening, and two turns can meet in either order, so none may rely on the
 * kind of title or on another turn. The friend may be mentioned here for the first time.
 */
const TURNS: Line[] = [
    ({ friend }) => `It would all be simpler if ${friend} were not hiding a suitcase under the stairs.`,
    ({ hero, friend }) =>
        `Slowly, over tea that neither of them likes, ${hero} and ${friend} begin to tell each other the truth.`,
    ({ town }) => `But something beneath ${town} has started to keep count.`,
    ({ friend }) => `Then ${friend} disappears, leaving a pair of wet shoes and a perfectly tidy room.`,
    () => "The answer lies somewhere between a lost photograph and a very old song.",
    ({ hero }) => `Each night ${hero} gets a little closer, and each morning the door is in a different place.`,
    ({ friend }) => `Helped by ${friend}, two strays and a radio that only picks up yesterday, the search begins.`,
    () => "What starts as a favour becomes a season that none of them will forget.",
    ({ hero }) => `The rules are simple, says everyone who has never had to follow them. ${hero} writes new ones.`,
    ({ friend }) => `${friend} calls it fate. The landlord calls it three months overdue.`,
]

/**
 * The last sentence of the story, if there is one. It has to fit after any turn.
 */
const CLOSINGS: Line[] = [
    () => "There is still time, if the snow holds off.",
    () => "Some doors only open from the side that you are leaving.",
    ({ hero }) => `And ${hero} still has to be up at six.`,
    () => "A story about small kindnesses and the long way home.",
    () => "Not everyone who was counted will be there at the end.",
    ({ town }) => `By the last day of summer, ${town} will have one secret fewer.`,
    () => "The cat knew all along.",
    ({ hero, friend }) => `Whatever happens, ${hero} has promised ${friend} to be back before the tide.`,
]

const PUBLISHERS = ["Kamome Press", "Paper Lantern Books", "North Platform", "Late Train Comics"]
const NOTES = [
    "The first episode was shown at a festival a month early.",
    "An extra scene follows the credits of the last episode.",
]

/** Returns a description like those on AniList, with markup and a note about its source. */
export function writeSynopsis(title: Title, random: Random): string {
    // The list has far more than two names, so the empty defaults only satisfy the types.
    const [hero = "", friend = ""] = random.shuffled(HEROES)
    const cast = { hero, friend, town: random.pick(TOWNS) }
    // Cutting a shuffled copy, instead of picking repeatedly, ensures that the same turn doesn't
    // occur twice in a story.
    const lines = [random.pick(OPENINGS[title.kind]), ...random.shuffled(TURNS).slice(0, random.integer(1, 2))]
    if (random.chance(0.6)) lines.push(random.pick(CLOSINGS))
    const story = lines.map((line) => line(cast)).join(" ")
    // A generator of its own, seeded with the title, gives a title the same source and note each
    // time, no matter which generator wrote the story or how many numbers it has used.
    const ofTitle = new Random(seedOf(title.english))
    const paragraphs = [story, `(Source: ${ofTitle.pick(PUBLISHERS)})`]
    // Has to stay after the choice of the publisher, since both use the same sequence. About three
    // in ten titles get a note.
    if (ofTitle.chance(0.3)) paragraphs.push(`<i>Note: ${ofTitle.pick(NOTES)}</i>`)
    // The result is markup, in which only the <br> tags separate the paragraphs; the line break
    // after them just keeps the raw text readable.
    return paragraphs.join("<br><br>\n")
}
