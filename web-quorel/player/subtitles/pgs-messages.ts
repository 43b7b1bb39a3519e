import type { PgsEvent } from "./pgs-event"

/** Messages from the page to the worker that draws PGS subtitles. Times are in seconds. */
export type PgsWorkerMessage =
    | { type: "init"; payload: { canvas: OffscreenCanvas; debug?: boolean } }
    | { type: "addEvent"; payload: PgsEvent }
    | { type: "addEvents"; payload: PgsEvent[] }
    | {
          type: "render"
          payload: { currentTime: number; canvasWidth: number; canvasHeight: number; isPlaying: boolean }
      }
    | { type: "resize"; payload: { width: number; height: number } }
    | { type: "clear" }
    | { type: "setTimeOffset"; payload: { offset: number } }
    | { type: "setDebug"; payload: { debug?: boolean } }

/** Messages from the worker to the page. */
export type PgsWorkerReply =
    | { type: "debug"; payload: { message: string; data: unknown } }
    | { type: "error"; payload: { message: string; error: unknown } }
