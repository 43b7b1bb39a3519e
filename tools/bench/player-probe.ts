/** Runs after `PROBE` and records events of the player. */
export const PLAYER_PROBE = `
    window.WebSocket = class extends WebSocket {
        constructor(...options) {
            super(...options)
            this.addEventListener("message", ({ data }) => {
                const time = performance.now()
                const { type, payload } = JSON.parse(data)
                if ((type === "native-player" || type === "mpvcore") && payload.type === "watch") bench.watch = time
            })
        }
    }
    bench.play = (path) =>
        fetch("http://127.0.0.1:43211/api/v1/directstream/play/localfile", {
            method: "POST",
            headers: {
                "Content-Type": "application/json",
                "X-Tovarin-Client-Id": localStorage.getItem("tovarin-client-id"),
                "X-Tovarin-Client-Id-Proof": sessionStorage.getItem("tovarin-client-id-proof"),
            },
            body: JSON.stringify({ path }),
        }).then(({ ok }) => ok)
    addEventListener("loadstart", ({ target }) => {
        target.requestVideoFrameCallback?.(() => (bench.firstFrame = performance.now()))
    }, true)
    bench.awaitJump = () => {
        delete bench.jumpFrame
        delete bench.release
        const video = document.querySelector("video")
        const before = video.currentTime
        const look = (now, { mediaTime }) => {
            if (Math.abs(mediaTime - before) > 10) bench.jumpFrame = performance.now()
            else video.requestVideoFrameCallback(look)
        }
        video.requestVideoFrameCallback(look)
        addEventListener("pointerup", () => (bench.release = performance.now()), { capture: true, once: true })
    }
`
