/*
 * Builds invented anime titles in English, romaji and Japanese by pairing entries from word lists.
 * Each pattern expands its lists into full sets of titles through `combine`, which also attaches
 * the motif and kind. `dealTitles` expands the patterns once per generator, shuffles each result
 * into a pile and then draws from the piles in weighted rounds until they are empty. Randomness
 * comes only from the `Random` passed in.
 */
import type { Random } from "./random"
import {
    ADJECTIVES,
    CLUBS,
    COMPOUND_HEADS,
    COMPOUND_TAILS,
    CONSEQUENCES,
    COUNTED,
    CREATURES,
    DEEDS,
    GREETINGS,
    GROUNDS,
    HABITS,
    KEEPSAKES,
    LOAN_ADJECTIVES,
    LOAN_NOUNS,
    type Motif,
    PEOPLE,
    PLACES,
    PREMISES,
    SCHOOLS,
    type Word,
} from "./title-words"

export type TitleKind = "tale" | "comedy" | "journey" | "club" | "action" | "isekai"

export interface Title {
    english: string
    romaji: string
    /** The Japanese title, split where a line may break. */
    phrases: string[]
    motif: Motif
    kind: TitleKind
}

/**
 * Writes only the texts of a title. `combine` adds the motif and kind, so a pattern can't set them
 * here.
 */
type Join = (first: Word, second: Word) => Omit<Title, "motif" | "kind">

/**
 * Pairs every first word with every second one, so 3 people and 4 places give 12 titles. An empty
 * list gives none. `motifFrom` picks the word whose motif the title takes over.
 */
function combine(kind: TitleKind, firsts: Word[], seconds: Word[], motifFrom: "first" | "second", join: Join): Title[] {
    return firsts.flatMap((first) =>
        seconds.map((second) => ({
            ...join(first, second),
            motif: motifFrom === "first" ? first.motif : second.motif,
            kind,
        })),
    )
}

/**
 * Patterns for titles. `titles` returns all titles of a pattern, and `weight` determines how often the pattern is used.
 */
const PATTERNS: { weight: number; titles: () => Title[] }[] = [
    {
        weight: 4,
        // Japanese puts the place before the person, so the romaji and phrases reverse the English
        // order. The particle の stays with the place so that no line starts with it.
        titles: () =>
            combine("tale", PEOPLE, PLACES, "second", (person, place) => ({
                english: `The ${person.english} of ${place.english}`,
                romaji: `${place.romaji} no ${person.romaji}`,
                phrases: [`${place.native}の`, person.native],
            })),
    },
    {
        weight: 3,
        titles: () =>
            combine("tale", ADJECTIVES, PEOPLE, "second", (adjective, person) => ({
                english: `The ${adjective.english} ${person.english}`,
                romaji: `${adjective.romaji} ${person.romaji}`,
                phrases: [adjective.native, person.native],
            })),
    },
    {
        weight: 3,
        // An underscore in the native text marks a line break. Splitting happens after joining, so
        // the start of a habit stays on the person's line: "A" and "は_B" become "Aは" and "B".
        titles: () =>
            combine("comedy", PEOPLE, HABITS, "first", (person, habit) => ({
                english: `The ${person.english} ${habit.english}`,
                romaji: `${person.romaji} ${habit.romaji}`,
                phrases: `${person.native}${habit.native}`.split("_"),
            })),
    },
    {
        weight: 4,
        // A compound is a single phrase, so it offers no place for a line break.
        titles: () =>
            combine("action", COMPOUND_HEADS, COMPOUND_TAILS, "first", (head, tail) => ({
                english: `${head.english}${tail.english}`,
                romaji: `${head.romaji}${tail.romaji}`,
                phrases: [`${head.native}${tail.native}`],
            })),
    },
    {
        weight: 4,
        titles: () =>
            combine("action", LOAN_ADJECTIVES, LOAN_NOUNS, "first", (adjective, noun) => ({
                english: `${adjective.english} ${noun.english}`,
                romaji: `${adjective.romaji} ${noun.romaji}`,
                phrases: [`${adjective.native}・`, noun.native],
            })),
    },
    {
        weight: 3,
        titles: () =>
            combine("isekai", PREMISES, CONSEQUENCES, "first", (premise, consequence) => ({
                english: `${premise.english}, ${consequence.english}`,
                romaji: `${premise.romaji} ga, ${consequence.romaji}`,
                phrases: [`${premise.native}が、`, consequence.native],
            })),
    },
    {
        weight: 4,
        // `combine` takes only two lists, so it runs once per creature. The motif it takes from
        // the ground is temporary: the `map` afterwards replaces it with the creature's.
        titles: () =>
            CREATURES.flatMap((creature) =>
                combine("journey", GROUNDS, DEEDS, "first", (ground, deed) => ({
                    english: `The ${ground.english} Where ${creature.english} ${deed.english}`,
                    romaji: `${creature.romaji} ga ${deed.romaji} ${ground.romaji}`,
                    phrases: [`${creature.native}が`, `${deed.native}${ground.native}`],
                })).map((title) => ({ ...title, motif: creature.motif })),
            ),
    },
    {
        weight: 3,
        titles: () =>
            combine("tale", PEOPLE, KEEPSAKES, "second", (person, keepsake) => ({
                english: `The ${person.english} and ${keepsake.english}`,
                romaji: `${person.romaji} to ${keepsake.romaji}`,
                phrases: [`${person.native}と`, keepsake.native],
            })),
    },
    {
        weight: 2,
        titles: () =>
            combine("journey", COUNTED, PLACES, "first", (counted, place) => ({
                english: `The ${counted.english} of ${place.english}`,
                romaji: `${place.romaji} no ${counted.romaji}`,
                phrases: [`${place.native}の`, counted.native],
            })),
    },
    {
        weight: 2,
        titles: () =>
            combine("club", SCHOOLS, CLUBS, "second", (school, club) => ({
                english: `${school.english} High ${club.english}`,
                romaji: `${school.romaji} Kōkō ${club.romaji}`,
                phrases: [`${school.native}高校`, club.native],
            })),
    },
    {
        weight: 2,
        titles: () =>
            combine("comedy", GREETINGS, PEOPLE, "second", (greeting, person) => ({
                english: `${greeting.english}, ${person.english}`,
                romaji: `${greeting.romaji}, ${person.romaji}-san`,
                phrases: [`${greeting.native}、`, `${person.native}さん`],
            })),
    },
]

/** Yields more than 4,000 different titles, mixing the patterns. */
export function* dealTitles(random: Random): Generator<Title, void> {
    // `titles()` builds new arrays for each generator, so emptying the piles below leaves the
    // patterns intact for the next one.
    const piles = PATTERNS.map(({ weight, titles }) => ({ weight, titles: random.shuffled(titles()) }))
    // Repeats a reference to the same pile, not a copy, so all turns of a pattern draw from one
    // supply. The weights add up to 34 turns per round.
    const turns = piles.flatMap((pile) => Array<typeof pile>(pile.weight).fill(pile))
    while (piles.some(({ titles }) => titles.length > 0)) {
        // Every round contains each pile exactly `weight` times, so the proportions hold within a
        // round and only the order varies.
        for (const { titles } of random.shuffled(turns)) {
            const title = titles.pop()
            // A pile that has run out loses its turn, so later rounds yield fewer titles while the
            // larger piles are used up.
            if (title) yield title
        }
    }
}
