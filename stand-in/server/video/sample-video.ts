import { element, elementsIn, fixedNumber, ID, readNumber } from "./matroska"

export interface SampleVideo {
    /** Milliseconds. */
    duration: number
    /** Raw content of the Matroska elements. */
    tracksElement: Buffer
    attachmentsElement: Buffer
    tracks: Track[]
    attachments: { filename: string; type: string; data: Buffer }[]
    clusters: Cluster[]
    subtitles: SubtitleEvent[]
}

export type Track = ReturnType<typeof readTrack>
export type Cluster = ReturnType<typeof readCluster>

/** A line of an ASS track, as the server sends it to VideoCore. */
export interface SubtitleEvent {
    trackNumber: number
    /** Milliseconds. */
    startTime: number
    duration: number
    text: string
    codecID: string
    extraData: { [field: string]: string }
}

/** Fields before the text in a block of an ASS track. */
const DIALOGUE_FIELDS = ["readOrder", "layer", "style", "name", "marginL", "marginR", "marginV", "effect"]

const TRACK_KINDS: { [type: number]: string } = { 1: "video", 2: "audio", 17: "subtitles" }

export function readSampleVideo(file: Buffer): SampleVideo {
    const segment = childrenOf(childrenOf(file).get(ID.Segment))
    const tracksElement = segment.get(ID.Tracks) as Buffer
    const attachmentsElement = segment.get(ID.Attachments) as Buffer
    const tracks = entriesOf(tracksElement, ID.TrackEntry).map(readTrack)
    const clusters = entriesOf(childrenOf(file).get(ID.Segment), ID.Cluster)
    return {
        duration: Math.round((childrenOf(segment.get(ID.Info)).get(ID.Duration)?.readDoubleBE() ?? 0) / 1000) * 1000,
        tracksElement,
        attachmentsElement,
        tracks,
        attachments: entriesOf(attachmentsElement, ID.AttachedFile).map(readAttachment),
        clusters: clusters.map((cluster) => readCluster(cluster, tracks)),
        subtitles: clusters.flatMap((cluster) => readSubtitles(cluster, tracks)),
    }
}

/**
 * Makes the file claim another codec for the first track that uses `codec`. Browsers ignore tracks whose codec they
 * can't decode, such as "A_AC3".
 */
export function renameCodec(file: Buffer, codec: string, name: string): Buffer {
    const renamed = Buffer.from(file)
    renamed.write(name.padEnd(codec.length, "\0"), renamed.indexOf(codec), "latin1")
    return renamed
}

/** Returns the first child element of each kind, by ID. */
function childrenOf(data: Buffer = Buffer.alloc(0)): Map<number, Buffer> {
    return new Map([...elementsIn(data)].reverse().map(({ id, data }) => [id, data]))
}

const entriesOf = (data: Buffer = Buffer.alloc(0), kind: number) =>
    [...elementsIn(data)].filter(({ id }) => id === kind).map(({ data }) => data)

function readTrack(data: Buffer) {
    const entry = childrenOf(data)
    // Strings may be padded with null characters.
    const text = (id: number) => entry.get(id)?.toString().replace(/\0+$/, "") ?? ""
    return {
        number: readNumber(entry.get(ID.TrackNumber)),
        kind: TRACK_KINDS[readNumber(entry.get(ID.TrackType))],
        name: text(ID.Name),
        language: text(ID.Language) || "eng",
        codecID: text(ID.CodecID),
        codecPrivate: text(ID.CodecPrivate),
        default: readNumber(entry.get(ID.FlagDefault), 1) === 1,
        forced: readNumber(entry.get(ID.FlagForced)) === 1,
    }
}

function readAttachment(data: Buffer) {
    const file = childrenOf(data)
    return {
        filename: String(file.get(ID.FileName)),
        type: String(file.get(ID.FileMediaType)),
        data: file.get(ID.FileData) as Buffer,
    }
}

const BLOCKS = [ID.SimpleBlock, ID.BlockGroup]
/** Length of a block's header in bytes. */
const BLOCK_HEAD = 4
/**
 * Added to the numbers of subtitle lines with each repetition of the sample, so that no number occurs twice in a track.
 * Higher than the number of lines in the sample.
 */
const LINES_A_ROUND = 1000

/**
 * Returns a cluster's time and size, and a function that writes the cluster. The size is the same in every repetition
 * of the sample.
 */
function readCluster(cluster: Buffer, tracks: Track[]) {
    const blocks = [...elementsIn(cluster)].filter(({ id }) => BLOCKS.includes(id))
    const write = (time: number, round: number) => {
        const written = blocks.map(({ id, data }) =>
            element(id, id === ID.BlockGroup && findSubtitleTrack(data, tracks) ? renumberLine(data, round) : data),
        )
        return element(ID.Cluster, [element(ID.Timestamp, fixedNumber(time)), ...written])
    }
    return { time: readNumber(childrenOf(cluster).get(ID.Timestamp)), size: write(0, 0).length, write }
}

/**
 * Gives a subtitle line a new number in each repetition, because libass ignores lines whose number it has already
 * received.
 */
function renumberLine(group: Buffer, round: number): Buffer[] {
    return [...elementsIn(group)].map(({ id, data }) => {
        if (id !== ID.Block) return element(id, data)
        const end = data.indexOf(",")
        const number = Number(data.toString("utf8", BLOCK_HEAD, end)) + round * LINES_A_ROUND
        const digits = Buffer.from(String(number).padStart(8, "0"))
        return element(id, [data.subarray(0, BLOCK_HEAD), digits, data.subarray(end)])
    })
}

function findSubtitleTrack(group: Buffer, tracks: Track[]): Track | undefined {
    const trackNumber = readNumber(childrenOf(group).get(ID.Block)?.subarray(0, 1)) - 0x80
    return tracks.find(({ number, kind }) => number === trackNumber && kind === "subtitles")
}

function readSubtitles(cluster: Buffer, tracks: Track[]): SubtitleEvent[] {
    const clusterTime = readNumber(childrenOf(cluster).get(ID.Timestamp))
    return entriesOf(cluster, ID.BlockGroup).flatMap((group) => {
        const track = findSubtitleTrack(group, tracks)
        if (!track) return []
        const parts = childrenOf(group)
        const block = parts.get(ID.Block) as Buffer
        const fields = block.toString("utf8", BLOCK_HEAD).split(",")
        const values = fields.splice(0, DIALOGUE_FIELDS.length)
        return {
            trackNumber: track.number,
            startTime: clusterTime + block.readInt16BE(1),
            duration: readNumber(parts.get(ID.BlockDuration)),
            text: fields.join(","),
            codecID: track.codecID,
            extraData: Object.fromEntries(DIALOGUE_FIELDS.map((field, index) => [field, values[index] ?? ""])),
        }
    })
}
