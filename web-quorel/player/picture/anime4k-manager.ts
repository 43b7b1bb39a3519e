import { TypedEventTarget } from "../logic/typed-event-target"

export interface Anime4KManagerOptions {
    videoElement: HTMLVideoElement
    /** Tells the user why the upscaling ended. */
    onFallback?: (message: string) => void
    onOptionChanged?: (option: string) => void
}

export interface Anime4KManagerEvents {
    optionchanged: { newOption: string }
    canvascreated: { canvas: HTMLCanvasElement }
    canvasresized: { width: number; height: number }
    destroyed: undefined
    error: { message: string }
}

export interface Anime4KStats {
    currentOption: string
    frameDropCount: number
    totalFrameDrops: number
    currentFps: number
    targetFrameTime: number
    lastFrameTime: number
}

export interface Anime4KSituation {
    isMiniPlayer: boolean
    isPip: boolean
    seeking: boolean
}

export declare class Anime4KManager extends TypedEventTarget<Anime4KManagerEvents> {
    constructor(options: Anime4KManagerOptions)
    readonly canvas: HTMLCanvasElement | null
    getStats(): Anime4KStats
    getCurrentOption(): string
    captureFrame(): Promise<Blob | undefined>
    updateCanvasSize(): void
    resize(width: number, height: number): void
    registerOnCanvasCreated(callback: (canvas: HTMLCanvasElement) => void): void
    registerOnCanvasCreatedOnce(callback: (canvas: HTMLCanvasElement) => void): void
    setOption(option: string, situation?: Anime4KSituation): Promise<void>
    destroy(): void
}
