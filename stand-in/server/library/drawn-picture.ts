/*
 * Draws covers, banners and episode pictures for a work, and faces for a number, and returns them
 * as text. Each picture has its own seeded generator, so the same input gives the same picture
 * again. The title's motif picks the scene, and the scene limits the palettes. A sheet and the
 * functions that draw on it take their numbers from one generator in turn, so an added or removed
 * draw changes what is drawn after it.
 */
import type { CatalogueWork } from "./catalogue"
import { letterCover, type Room } from "./lettering"
import { PALETTES, type Palette, type Tone } from "./palettes"
import { person, portraitScene } from "./portrait"
import { drawPoster } from "./poster"
import { Random, seedOf } from "./random"
import { busStop, classroom, fireworks, greatTree, slopeToTheSea } from "./scenes/evenings"
import { inkWash, koiPond, speedLines, stainedGlass, umbrellasFromAbove, waves } from "./scenes/graphic"
import { milkyWay, overTheClouds, ringedPlanet, starTrails } from "./scenes/heavens"
import { bookshelves, kitchenCounter, stageLights, windowSeat } from "./scenes/indoors"
import {
    dunes,
    flowerField,
    hilltopSky,
    layeredValley,
    mountainPath,
    riceTerraces,
    snowyVillage,
    woodland,
} from "./scenes/land"
import { castleOnRock, cityNight, clockTower, nightShops, nightTrain, shrineSteps, sleepingGiant } from "./scenes/town"
import { floatingLanterns, harbourTown, moonOverWater, openSea, underTheSea, wetStreet } from "./scenes/water"
import { Sheet } from "./sheet"
import type { Motif } from "./title-words"

export type PictureKind = "cover" | "banner" | "episode"

type Style = "scene" | "poster" | "portrait"

type Scene = (sheet: Sheet, palette: Palette) => void

/**
 * Listing a scene twice doubles its chance: `sport` gets `speedLines` two times in three. No list
 * may be empty, because a scene is picked from it.
 */
const SCENES: Record<Motif, Scene[]> = {
    sea: [openSea, harbourTown, slopeToTheSea, moonOverWater],
    deep: [underTheSea],
    city: [cityNight, nightTrain, wetStreet],
    rain: [wetStreet, umbrellasFromAbove, busStop],
    train: [nightTrain, busStop],
    forest: [woodland, greatTree],
    mountain: [mountainPath, layeredValley],
    snow: [snowyVillage],
    stars: [starTrails, milkyWay],
    space: [ringedPlanet],
    sky: [hilltopSky, overTheClouds, riceTerraces],
    flowers: [flowerField, greatTree],
    desert: [dunes],
    castle: [castleOnRock, mountainPath, overTheClouds],
    shrine: [shrineSteps],
    street: [nightShops, fireworks, kitchenCounter],
    room: [windowSeat, classroom],
    books: [bookshelves, windowSeat],
    kitchen: [kitchenCounter],
    stage: [stageLights],
    sport: [speedLines, speedLines, slopeToTheSea],
    machine: [sleepingGiant, clockTower],
    ink: [inkWash, greatTree],
    clock: [clockTower, classroom],
    letter: [overTheClouds, layeredValley, busStop],
    umbrella: [umbrellasFromAbove, wetStreet],
    lantern: [floatingLanterns, nightShops, fireworks],
    cat: [windowSeat, cityNight],
    fox: [woodland, snowyVillage, shrineSteps],
    moon: [moonOverWater, greatTree],
    pattern: [koiPond, waves, stainedGlass, stainedGlass],
}

/**
 * Settings for episodes that don't use the work's own scene. Portraits hold two of the 13 places.
 */
const EVERYDAY: Scene[] = [
    windowSeat,
    cityNight,
    openSea,
    nightTrain,
    hilltopSky,
    wetStreet,
    layeredValley,
    nightShops,
    slopeToTheSea,
    busStop,
    classroom,
    portraitScene,
    portraitScene,
]

/** Suitable color tones for scenes that don't look right in every tone. */
const TONES = new Map<Scene, Tone[]>([
    [floatingLanterns, ["night"]],
    [busStop, ["night", "dusk"]],
    [fireworks, ["night"]],
    [slopeToTheSea, ["day", "pastel", "dusk"]],
    [classroom, ["day", "pastel", "dusk"]],
    [starTrails, ["night"]],
    [milkyWay, ["night"]],
    [ringedPlanet, ["night", "dusk"]],
    [wetStreet, ["night", "dusk"]],
    [nightShops, ["night", "dusk"]],
    [cityNight, ["night", "dusk", "pastel"]],
    [stageLights, ["night", "dusk"]],
    [moonOverWater, ["night", "dusk"]],
    [castleOnRock, ["night", "dusk", "pastel"]],
    [bookshelves, ["night", "dusk", "day"]],
    [hilltopSky, ["day", "pastel"]],
    [inkWash, ["print"]],
    [waves, ["print", "pastel", "day"]],
    [snowyVillage, ["night", "day", "pastel"]],
    [underTheSea, ["night", "day"]],
    [flowerField, ["day", "pastel", "dusk"]],
    [speedLines, ["day", "dusk", "print", "pastel"]],
    [harbourTown, ["night", "dusk"]],
])

/** Scenes that fill the whole cover, so that the title needs its own background. */
const BUSY: Scene[] = [koiPond, umbrellasFromAbove, bookshelves, kitchenCounter, speedLines, stainedGlass]

/**
 * Widths of the sheets. The focus is a share of them: 480 * 0.5 = 240 for a cover.
 */
const SIZES: Record<PictureKind, number> = { cover: 480, banner: 1800, episode: 1280 }

export function drawPicture(work: CatalogueWork, kind: PictureKind, number = 0): string {
    // The number gives each episode its own picture, and the kind keeps a cover and a banner from
    // repeating the same draws.
    const random = new Random(seedOf(`${work.id}${kind}${number}`))
    const width = SIZES[kind]
    // A banner's focus lies right of the middle, from 1080 to 1332 of 1800, and an episode's
    // between about 461 and 819 of 1280. Both take a draw before the sheet gets the generator; a
    // cover takes none.
    const focus =
        width * (kind === "cover" ? 0.5 : kind === "banner" ? random.between(0.6, 0.74) : random.between(0.36, 0.64))
    const sheet = new Sheet(width, random, Math.round(focus))
    const { style, scene, palette } = designOf(work)
    // A banner shows the scene even if the cover is a poster or portrait, and then shares only the
    // palette with it. Episodes use neither the style nor the palette of the design.
    if (kind === "episode") drawEpisode(sheet, scene)
    else if (kind === "banner" || style === "scene") scene(sheet, palette)
    else if (style === "poster") drawPoster(sheet, palette, work.title.motif)
    else portraitScene(sheet, palette)
    // Comes after the picture, since the title is lettered on top of it.
    if (kind === "cover") letterCover(sheet, work, palette, roomFor(style, scene))
    return sheet.toString()
}

/**
 * The order of the checks matters: a portrait keeps its title at the bottom even if the design's
 * scene is `windowSeat`.
 */
function roomFor(style: Style, scene: Scene): Room {
    if (style === "portrait") return "bottom"
    if (style === "poster" || scene === windowSeat) return "top"
    return BUSY.includes(scene) ? "none" : "sides"
}

/** Returns the design that the cover and the banner share. */
function designOf({ title, id, illustrated }: CatalogueWork) {
    // The seed leaves out the kind of picture. That is why separate calls for the cover, the
    // banner and `pictureColor` agree.
    const random = new Random(seedOf(`${title.romaji}${id}`))
    const scene = random.pick(SCENES[title.motif])
    const share = random.next()
    // Without an illustration, 60% are scenes, 20% posters and 20% portraits. The share is drawn
    // for illustrated anime too, so the palette comes from the same draw either way.
    const style: Style = illustrated || share < 0.6 ? "scene" : share < 0.8 ? "poster" : "portrait"
    return { scene, style, palette: paletteFor(scene, random) }
}

function drawEpisode(sheet: Sheet, ownScene: Scene) {
    // About one episode in three shows the work's own scene, but with a newly drawn palette, so
    // its colors can differ from the cover's.
    const scene = sheet.random.chance(0.35) ? ownScene : sheet.random.pick(EVERYDAY)
    scene(sheet, paletteFor(scene, sheet.random))
}

function paletteFor(scene: Scene, random: Random): Palette {
    // These four leave out `print`, which a scene gets only through its entry in `TONES`.
    const tones = TONES.get(scene) ?? ["night", "dusk", "day", "pastel"]
    return random.pick(PALETTES.filter(({ tone }) => tones.includes(tone)))
}

export function pictureColor(work: CatalogueWork): string {
    return work.illustrated?.color ?? designOf(work).palette.far
}

/**
 * The number alone decides the face, and unlike scenes, faces can get a palette of any tone.
 */
export function drawFace(number: number): string {
    const random = new Random(number + 1)
    const palette = random.pick(PALETTES)
    const sheet = new Sheet(640, random)
    sheet.background([palette.far, palette.near])
    person(sheet, 320, 300, 480, palette)
    return sheet.toString()
}
