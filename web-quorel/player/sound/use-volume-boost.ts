import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"

const log = createLogger("VIDEO CORE VOLUME BOOST")

/** Time constant in seconds for volume changes, so that they don't cause an audible click. */
const GLIDE = 0.02

interface SoundGraph {
    source: MediaElementAudioSourceNode
    gain: GainNode
    /** Reduces clipping of the amplified audio. */
    limiter: DynamicsCompressorNode
}

let pageContext: AudioContext | undefined

/**
 * Audio graphs of all boosted videos. A video element can be connected to a graph only once, and is audible only
 * through that graph from then on.
 */
const graphs = new WeakMap<HTMLVideoElement, SoundGraph>()

/** Graphs that are currently connected. While there are none, the audio context is suspended. */
const connectedGraphs = new Set<SoundGraph>()

/** Amplifies the audio beyond the video element's maximum volume. */
export function useVolumeBoost(video: HTMLVideoElement | null, factor: number): void {
    useEffect(() => {
        const graph = video && (factor > 1 ? routeThroughGraph(video) : graphs.get(video))
        if (!graph) return
        connect(graph, factor)
        return () => {
            for (const node of [graph.source, graph.gain, graph.limiter]) node.disconnect()
            connectedGraphs.delete(graph)
            // Don't suspend the audio context yet: if only the factor has changed, the graph is reconnected
            // immediately.
            queueMicrotask(restSound)
        }
    }, [video, factor])

    useEffect(() => {
        if (!video) return
        // Browsers block audio until the user interacts with the page.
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

function routeThroughGraph(video: HTMLVideoElement): SoundGraph | undefined {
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

/** Suspends the audio context if it isn't needed, because a running one keeps the audio device awake. */
function restSound(): void {
    if (connectedGraphs.size === 0 && pageContext?.state === "running") pageContext.suspend().catch(() => {})
}
