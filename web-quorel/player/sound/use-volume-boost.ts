import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"

const log = createLogger("VIDEO CORE VOLUME BOOST")

/** Seconds; the change can't be heard as a click. */
const GLIDE = 0.02

interface SoundGraph {
    source: MediaElementAudioSourceNode
    gain: GainNode
    /** Keeps what is made louder from clipping. */
    limiter: DynamicsCompressorNode
}

let pageContext: AudioContext | undefined

/** An element can be given to a graph only once, and from then on is heard only through it. */
const graphs = new WeakMap<HTMLVideoElement, SoundGraph>()

/** The graphs of the films that are heard now. Without any, the page's sound rests. */
const connectedGraphs = new Set<SoundGraph>()

/** Makes the film louder than its element can. One that was never boosted is left alone. */
export function useVolumeBoost(video: HTMLVideoElement | null, factor: number): void {
    useEffect(() => {
        const graph = video && (factor > 1 ? getGraph(video) : graphs.get(video))
        if (!graph) return
        connect(graph, factor)
        return () => {
            for (const node of [graph.source, graph.gain, graph.limiter]) node.disconnect()
            connectedGraphs.delete(graph)
            // Another factor connects it again at once.
            queueMicrotask(restSound)
        }
    }, [video, factor])

    useEffect(() => {
        if (!video) return
        // The browser keeps a page silent until the user does something.
        video.addEventListener("play", resumeSound)
        window.addEventListener("pointerdown", resumeSound)
        window.addEventListener("keydown", resumeSound)
        return () => {
            video.removeEventListener("play", resumeSound)
            window.removeEventListener("pointerdown", resumeSound)
            window.removeEventListener("keydown", resumeSound)
        }
    }, [video])
}

function getGraph(video: HTMLVideoElement): SoundGraph | undefined {
    const known = graphs.get(video)
    if (known) return known
    try {
        if (!pageContext || pageContext.state === "closed") pageContext = new AudioContext()
        const graph = {
            source: pageContext.createMediaElementSource(video),
            gain: pageContext.createGain(),
            limiter: new DynamicsCompressorNode(pageContext, {
                threshold: -1,
                knee: 0,
                ratio: 20,
                attack: 0.003,
                release: 0.25,
            }),
        }
        graphs.set(video, graph)
        log.info("Audio graph created")
        return graph
    } catch (error) {
        log.error("Failed to create audio graph", error)
    }
}

function connect(graph: SoundGraph, factor: number): void {
    const { source, gain, limiter } = graph
    const { context } = gain
    connectedGraphs.add(graph)
    source.connect(gain)
    if (factor > 1) gain.connect(limiter).connect(context.destination)
    else gain.connect(context.destination)
    gain.gain.setTargetAtTime(factor, context.currentTime, GLIDE)
    resumeSound()
}

function resumeSound(): void {
    if (connectedGraphs.size > 0 && pageContext?.state === "suspended") pageContext.resume().catch(() => {})
}

/** A context that runs keeps the sound device awake, even without a film. */
function restSound(): void {
    if (connectedGraphs.size === 0 && pageContext?.state === "running") pageContext.suspend().catch(() => {})
}
