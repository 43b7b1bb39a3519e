import { element, fixedNumber, ID, realNumber } from "./matroska"
import type { Cluster, SampleVideo, SubtitleEvent } from "./sample-video"

export interface Chapter {
    /** Seconds. */
    start: number
    end: number
    text: string
}

const VIDEO_TRACK = 1
const NANOSECONDS = 1_000_000_000

/**
 * A Matroska file that repeats the sample video for the length of an episode. Most of its content is generated when it
 * is read.
 */
export class EpisodeFile {
    readonly size: number
    private readonly head: Buffer
    private readonly clusterCount: number
    private readonly offsets: number[] = [0]

    constructor(
        private readonly sample: SampleVideo,
        /** Seconds. */
        readonly duration: number,
        readonly chapters: Chapter[],
    ) {
        for (const { size } of sample.clusters) this.offsets.push((this.offsets.at(-1) ?? 0) + size)
        this.clusterCount = Math.ceil((duration * 1000 * sample.clusters.length) / sample.duration)
        this.head = this.writeHead()
        this.size = this.head.length + this.offsetOf(this.clusterCount)
    }

    /** Yields the bytes from `from` up to but not including `to`, in pieces. */
    *read(from = 0, to = this.size): Generator<Buffer> {
        if (from < this.head.length) yield this.head.subarray(from, to)
        for (let index = 0; index < this.clusterCount; index++) {
            const start = this.head.length + this.offsetOf(index)
            if (start >= to) return
            if (this.head.length + this.offsetOf(index + 1) <= from) continue
            yield this.writeCluster(index).subarray(Math.max(0, from - start), to - start)
        }
    }

    /** Returns the subtitles that end after `from` and begin before `to`, both in seconds. */
    subtitlesBetween(from: number, to: number): SubtitleEvent[] {
        const { subtitles, duration } = this.sample
        const first = Math.max(0, Math.floor((from * 1000) / duration))
        const loops = Array.from({ length: Math.ceil((to * 1000) / duration) - first }, (_, loop) => first + loop)
        return loops
            .flatMap((loop) => subtitles.map((event) => ({ ...event, startTime: event.startTime + loop * duration })))
            .filter(({ startTime, duration }) => startTime + duration > from * 1000 && startTime < to * 1000)
    }

    private offsetOf(index: number): number {
        const { length } = this.sample.clusters
        return Math.floor(index / length) * (this.offsets[length] ?? 0) + (this.offsets[index % length] ?? 0)
    }

    private timeOf(index: number): number {
        const { clusters, duration } = this.sample
        return Math.floor(index / clusters.length) * duration + (clusters[index % clusters.length]?.time ?? 0)
    }

    private writeCluster(index: number): Buffer {
        const { clusters } = this.sample
        const cluster = clusters[index % clusters.length] as Cluster
        return cluster.write(this.timeOf(index), Math.floor(index / clusters.length))
    }

    private writeHead(): Buffer {
        const content = (firstCluster: number) =>
            Buffer.concat([
                element(ID.Info, [
                    element(ID.TimestampScale, 1_000_000),
                    element(ID.Duration, realNumber(this.duration * 1000)),
                    element(ID.MuxingApp, "Tovarin stand-in"),
                    element(ID.WritingApp, "Tovarin stand-in"),
                ]),
                element(ID.Tracks, this.sample.tracksElement),
                element(ID.Chapters, [element(ID.EditionEntry, this.chapters.map(writeChapter))]),
                element(ID.Attachments, this.sample.attachmentsElement),
                element(ID.Cues, this.writeCues(firstCluster)),
            ])
        const { length } = content(0)
        const type = [element(ID.DocType, "matroska"), element(ID.DocTypeVersion, 4), element(ID.DocTypeReadVersion, 2)]
        // The segment's size includes the clusters, which are written separately.
        const segment = fixedNumber(length + this.offsetOf(this.clusterCount))
        segment[0] = 1
        return Buffer.concat([element(ID.EBML, type), Buffer.from("18538067", "hex"), segment, content(length)])
    }

    /** Returns the position of each cluster, so that players can seek without searching the file. */
    private writeCues(firstCluster: number): Buffer[] {
        return Array.from({ length: this.clusterCount }, (_, index) =>
            element(ID.CuePoint, [
                element(ID.CueTime, fixedNumber(this.timeOf(index))),
                element(ID.CueTrackPositions, [
                    element(ID.CueTrack, VIDEO_TRACK),
                    element(ID.CueClusterPosition, fixedNumber(firstCluster + this.offsetOf(index))),
                ]),
            ]),
        )
    }
}

function writeChapter({ start, end, text }: Chapter, index: number): Buffer {
    return element(ID.ChapterAtom, [
        element(ID.ChapterUID, index + 1),
        element(ID.ChapterTimeStart, start * NANOSECONDS),
        element(ID.ChapterTimeEnd, end * NANOSECONDS),
        element(ID.ChapterDisplay, [element(ID.ChapString, text)]),
    ])
}
