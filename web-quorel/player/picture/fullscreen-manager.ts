import { TypedEventTarget } from "../logic/typed-event-target"

export interface FullscreenManagerEvents {
    enterattempt: { method: "enter" }
    exitattempt: { method: "exit" }
    fullscreenchanged: { isFullscreen: boolean }
    destroyed: undefined
}

export declare class FullscreenManager extends TypedEventTarget<FullscreenManagerEvents> {
    constructor(onFullscreenChange: (isFullscreen: boolean) => void)
    readonly isFullscreen: boolean
    setContainer(element: HTMLElement): void
    setVideoElement(element: HTMLVideoElement): void
    toggleFullscreen(): Promise<void>
    exitFullscreen(): Promise<void>
    enterFullscreen(): Promise<void>
    destroy(): void
}
