import { useEffect, useState } from "react"
import type { Anime4KManager, Anime4KStats } from "../../picture/anime4k-manager"
import { addToHistory } from "./fps-history"

const PERIOD = 1000

/** Reads the upscaler's statistics every second. */
export function useAnime4kSamples(manager: Anime4KManager | null) {
    const [stats, setStats] = useState<Anime4KStats>()
    const [history, setHistory] = useState<number[]>([])

    useEffect(() => {
        if (!manager) return
        const ask = () => {
            const next = manager.getStats()
            setStats(next)
            setHistory((values) => addToHistory(values, next.currentFps))
        }
        ask()
        const timer = setInterval(ask, PERIOD)
        return () => {
            clearInterval(timer)
            setStats(undefined)
            setHistory([])
        }
    }, [manager])

    return { stats, history }
}
